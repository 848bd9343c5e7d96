#include "model/idle/PrestigeBoost.h"

#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "engine/text/Format.h"
#include "services/persistence/PersistentDataHelper.h"
#include "ui/framework/T.h"

namespace Corvane::Idle {

DESCRIBE(PrestigeBoost::Prestige) {
  type.Field<&Prestige::cost>("cost");
  type.Field<&Prestige::reputationCost>("reputationCost");
  type.Field<&Prestige::multiplier>("multiplier");
  type.Field<&Prestige::icon>("icon");
  type.Field<&Prestige::iconSelector>("iconSelector");
  type.Field<&Prestige::_title>("_title");
  type.Field<&Prestige::_desc>("_desc");
  type.Property<&Prestige::title>("title");
  type.Property<&Prestige::desc>("desc");
}
DESCRIBE(PrestigeBoost) { type.Field<&PrestigeBoost::prestiges>("prestiges"); }

std::string PrestigeBoost::Prestige::title() const { return T::Say(_title); }
std::string PrestigeBoost::Prestige::desc() const { return T::Say(_desc); }

engine::Sprite* PrestigeBoost::Prestige::Icon() const {
  return AssetSelector::UseValue(iconSelector, icon.Get());
}

const PrestigeBoost::Prestige* PrestigeBoost::Get(int i) const {
  return i >= 0 && i <= MaxIndex() ? &prestiges[static_cast<std::size_t>(i)] : nullptr;
}

SecuredDouble PrestigeBoost::GetSelfMultiplier(const Prestige& prestige) const {
  for (std::size_t i = 1; i < prestiges.size(); ++i) {
    if (&prestiges[i] == &prestige) return prestige.multiplier / prestiges[i - 1].multiplier;
  }
  return prestige.multiplier;
}

std::string PrestigeRewarded::Rewarded::Key() const { return engine::Format("Rewarded_{0}", prestigeIndex); }
void PrestigeRewarded::Rewarded::SavePersistentData(PersistentData& data) {
  data.Set("goldenChest", goldenChest);
}
void PrestigeRewarded::Rewarded::LoadPersistentData(PersistentData& data) {
  goldenChest = data.Get<int>("goldenChest");
}

void PrestigeRewarded::Wakeup(Idle::World* world) {
  world_ = world;
  ResetRewardeds();
}

void PrestigeRewarded::ResetRewardeds() {
  rewardeds_.clear();
  for (int i = 0; table_ && i <= table_->MaxIndex(); ++i) rewardeds_.push_back(std::make_shared<Rewarded>(i));
}

PrestigeRewarded::Rewarded* PrestigeRewarded::GetRewarded(int prestigeIndex) const {
  for (const auto& rewarded : rewardeds_) {
    if (rewarded->prestigeIndex == prestigeIndex) return rewarded.get();
  }
  return nullptr;
}

void PrestigeRewarded::SavePersistentData(PersistentData& data) {
  PersistentDataHelper::SaveList(data, "Rewardeds", rewardeds_);
}
void PrestigeRewarded::LoadPersistentData(PersistentData& data) {
  PersistentDataHelper::LoadList(data, "Rewardeds", rewardeds_);
}

}  // namespace Corvane::Idle
