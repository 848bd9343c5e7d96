#pragma once
#include <vector>

#include "app/assets/AssetSelector.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class ConstructionSite;

/// What is seen of the site: a lot, then how the workshop is built, then the workshop.
class ConstructionSiteVisual : public engine::Component {
  DESCRIBED(ConstructionSiteVisual, engine::Component)

 public:
  enum State : std::int32_t { kNone = -1, kNotAvailable, kBuilding, kBuilt };
  std::vector<AssetSelector> models;  // templates, one for each state

  std::int32_t Index() const { return index_; }
  ConstructionSite* Data() const { return site_.Get(); }
  /// Where buildings stand; null until the site is built.
  engine::SceneObject* ConstructionLocator() const { return locator_.Get(); }
  void Setup(ConstructionSite* site);

  void OnDestroy() override { Setup(nullptr); }

 private:
  void Listen(bool listen);
  void Evaluate();
  engine::SceneObject* Show(State state);

  engine::Ref<ConstructionSite> site_;
  engine::Ref<engine::SceneObject> locator_;
  std::int32_t index_ = kNone;
};
