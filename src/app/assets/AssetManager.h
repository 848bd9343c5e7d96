#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "app/assets/AssetEntry.h"
#include "engine/content/Asset.h"

namespace engine {
class Sprite;
class Texture;
}  // namespace engine

namespace Zumo::AssetManager {

class AssetGroup;
class AssetVariants;

/// The catalogue of all that the game shows, in content/AssetManager.yaml. Each thing has an id. Groups of
/// things are loaded and released by their tags, and some ids lead to something else in each world.
class AssetManager : public engine::Asset {
  DESCRIBED(AssetManager, engine::Asset)

 public:
  /// The offered one, or else content/AssetManager.yaml. An empty one while there is no content.
  static AssetManager& Instance();
  /// For the instance, if there is none yet.
  static void Offer(engine::Ref<AssetManager> manager);

  /// The groups of one tag.
  struct LoadGroup {
    DESCRIBED(LoadGroup)

    std::string tag;
    std::vector<engine::Ref<AssetGroup>> groups;

    bool Loaded() const;
    void Load(std::function<void()> onComplete);
    void Release();

   private:
    struct Request {
      std::function<void()> onComplete;
      std::size_t missing;  // groups that have not answered yet
    };
    void AnswerRequests();
    std::vector<std::shared_ptr<Request>> waiting_;
  };

  engine::Ref<engine::Sprite> funnyFace, sadFace;  // for what is no sprite, and for what is missing
  engine::Sprite* FunnySprite() const { return funnyFace.Get(); }
  engine::Sprite* SadSprite() const { return sadFace.Get(); }
  engine::Texture* FunnyTexture() const;

  engine::Ref<AssetVariants> variants;
  std::vector<engine::Ref<AssetGroup>> groups;
  std::vector<LoadGroup> loadGroups;
  AssetVariants* Variants() const { return variants.Get(); }
  const std::vector<engine::Ref<AssetGroup>>& Groups() const { return groups; }
  const std::vector<LoadGroup>& LoadGroups() const { return loadGroups; }

  /// Null for an unknown id.
  AssetEntry* Find(std::string_view id) const;
  /// `onComplete` comes when all groups of the tag are there. With an unknown tag it never comes.
  void Load(std::string_view tag, std::function<void()> onComplete);
  /// At once, also what other tags share.
  void Release(std::string_view tag);

  /// Leads every id that has variants to that of a world. Selectors keep what they know until somebody
  /// invalidates them.
  void ApplyVariants(std::int32_t variantIndex);
  std::int32_t VariantIndex() const { return variantIndex_; }
  engine::Event<AssetManager*, std::int32_t> OnVariantChanged;

  /// Of all entries, then of all variants.
  std::vector<AssetAddress> Addresses() const;
  std::vector<AssetAddress> InvariantAddresses() const;

  /// For worlds, in their Check: reports tags that nothing has, and a list without any, since what waits for
  /// such a world waits for ever.
  static void CheckTags(const std::vector<std::string>& tags, const engine::ContentCheck& check);
  void Check(const engine::ContentCheck& check) const override;

 private:
  void Initialize();
  LoadGroup* FindTag(std::string_view tag);

  std::unordered_map<std::string, engine::Ref<AssetEntry>> entriesMap_;
  std::int32_t variantIndex_ = -1;
};

}  // namespace Zumo::AssetManager

using Zumo::AssetManager::AssetManager;
