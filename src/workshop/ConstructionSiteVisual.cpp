#include "workshop/ConstructionSiteVisual.h"

#include "engine/content/Instantiate.h"
#include "engine/object/Follow.h"
#include "engine/reflect/Describe.h"
#include "engine/render/ParticleSystem.h"
#include "ui/framework/Tag.h"
#include "utility/runtime/ObjectExtensions.h"
#include "workshop/ConstructionSite.h"
#include "workshop/ConstructionSiteView.h"

DESCRIBE(ConstructionSiteVisual) { type.Field<&ConstructionSiteVisual::models>("models"); }

void ConstructionSiteVisual::Setup(ConstructionSite* site) {
  Listen(false);
  locator_ = nullptr;
  site_ = site;
  index_ = kNone;
  Listen(true);
  if (site_) Evaluate();
}

void ConstructionSiteVisual::Listen(bool listen) {
  if (!site_) return;
  Follow<&ConstructionSiteVisual::Evaluate>(site_->OnCurrentStageChanged, this, listen);
  Follow<&ConstructionSiteVisual::Evaluate>(site_->OnStatusChanged, this, listen);
  Follow<&ConstructionSiteVisual::Evaluate>(site_->OnBuildConfirmed, this, listen);
}

void ConstructionSiteVisual::Evaluate() {
  const State state = site_->IsLastStageCompleted() ? kBuilt
                      : site_->IsAvailable()        ? kBuilding
                                                    : kNotAvailable;
  if (state == index_) return;
  const std::int32_t before = std::exchange(index_, state);
  engine::SceneObject* model = Show(state);
  if (!model) return;
  if (state == kBuilding) {
    if (auto* view = model->Get<ConstructionSiteView>()) view->Setup(site_.Get());
  } else if (state == kBuilt) {
    if (model->Get<Corvane::Tag>()) locator_ = model;
    auto* confetti = before == kBuilding ? model->GetInChildren<engine::ParticleSystem>() : nullptr;
    if (confetti) confetti->Play();
  }
}

engine::SceneObject* ConstructionSiteVisual::Show(State state) {
  ElbrinExtra::ObjectExtensions::ClearChildren(Owner());
  const auto index = static_cast<std::size_t>(state);
  const AssetEntry* entry = index < models.size() ? models[index].Entry() : nullptr;
  const auto* original = entry ? entry->GetRuntimeAsset<engine::SceneObject>() : nullptr;
  engine::SceneObject* model = original ? engine::Instantiate(*original, &Owner()) : nullptr;
  for (std::size_t i = 0; i < index && i < models.size(); ++i) {
    AssetEntry* earlier = models[i].Entry();
    if (earlier && earlier->addressable) earlier->Release();
  }
  return model;
}
