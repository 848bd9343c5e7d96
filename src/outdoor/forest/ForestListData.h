#pragma once
#include <vector>

#include "engine/object/Event.h"
#include "ui/framework/SubViewList.h"

class ForestData;

namespace Corvane {

class ForestUnlocker;
namespace Idle {
class World;
}

/// One forest in a list of all.
class ForestViewData : public engine::Object {
  DESCRIBED(ForestViewData, engine::Object)

 public:
  ForestViewData() = default;
  explicit ForestViewData(ForestData& data) : data_(&data) {}

  ForestData* Data() const { return data_.Get(); }
  /// Forests are bought in their order.
  bool PreviousForestUnlocked() const { return previousForestUnlocked_; }
  void SetPreviousForestUnlocked(bool unlocked);
  engine::Event<> OnUnlockChanged;

  std::shared_ptr<ForestUnlocker> Unlocker() const;
  /// All that could grow there.
  std::shared_ptr<ISubViewListData> TreeSpeciesList() const;
  /// Of the first tree, in seconds; 0 without any.
  float GrowDuration() const;

 private:
  engine::Ref<ForestData> data_;
  bool previousForestUnlocked_ = false;
};

}  // namespace Corvane

/// The forests of a world, in their order.
class ForestListData : public engine::Object, public Corvane::ISubViewListData {
  DESCRIBED(ForestListData, engine::Object, Corvane::ISubViewListData)

 public:
  ForestListData() = default;
  explicit ForestListData(Corvane::Idle::World& world);

  Corvane::Idle::World* World() const { return world_; }
  std::vector<ForestData*> ForestDatas() const;
  const std::vector<std::shared_ptr<Corvane::ForestViewData>>& ForestViewDatas() const { return forests_; }
  const ForestListData* ViewListDataReference() const { return this; }

  const engine::Type& ElementType() const override;
  std::int32_t Count() const override { return static_cast<std::int32_t>(forests_.size()); }
  engine::Value Get(std::int32_t i) const override { return forests_.at(static_cast<std::size_t>(i)); }

 private:
  Corvane::Idle::World* world_ = nullptr;  // an asset
  std::vector<std::shared_ptr<Corvane::ForestViewData>> forests_;
};
