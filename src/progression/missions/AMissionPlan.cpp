#include "progression/missions/AMissionPlan.h"

#include <boost/algorithm/string/replace.hpp>

#include "engine/canvas/SpriteSet.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "engine/text/Format.h"
#include "progression/missions/MissionManager.h"
#include "services/persistence/PersistentData.h"
#include "ui/framework/T.h"

DESCRIBE(AMissionPlan::DescExtra) { type.Field<&DescExtra::target>("target"); }
DESCRIBE(AMissionPlan::UEvents) {}
DESCRIBE(AMissionPlan) {
  type.Field<&AMissionPlan::id>("id");
  type.Field<&AMissionPlan::analyticsName>("analyticsName");
  type.Field<&AMissionPlan::icon>("icon");
  type.Field<&AMissionPlan::textSpriteAssetKey>("textSpriteAssetKey");
  type.Field<&AMissionPlan::textSpriteAssetSelector>("textSpriteAssetSelector");
  type.Field<&AMissionPlan::reward>("reward");
  type.Field<&AMissionPlan::description>("description");
  type.Field<&AMissionPlan::localeKey>("localeKey");
  type.Field<&AMissionPlan::extraDesc1>("extraDesc1");
  type.Field<&AMissionPlan::extraDesc2>("extraDesc2");
  type.Field<&AMissionPlan::events>("events");
}

std::string AMissionPlan::DescExtra::Desc() const {
  const engine::Value value = target.target ? target.Value() : engine::Value();
  return value.IsNothing() ? std::string() : value.ToString();
}

std::string AMissionPlan::ProcessDescription(const std::string& desc, const std::string& locale) {
  const auto translated = locale.empty() ? std::nullopt : T::_(locale);
  if (!translated) return desc;
  std::string text = *translated;
  int count = 0;
  for (std::size_t begin = desc.find('{'); begin != std::string::npos; begin = desc.find('{', begin + 1)) {
    const std::size_t end =
        desc.find_first_not_of("abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789_", begin + 1);
    if (end == std::string::npos || desc[end] != '}' || end == begin + 1) continue;
    const std::string name = desc.substr(begin, end + 1 - begin);
    text = boost::replace_all_copy(text, "{" + std::to_string(count++) + "}", name);
  }
  return text;
}

engine::SpriteSet* AMissionPlan::TextSpriteAsset() const {
  return AssetSelector::UseValue<engine::SpriteSet>(textSpriteAssetSelector, nullptr);
}

void AMissionPlan::AddMission() {
  if (manager_) manager_->AddMission(*this);
}

void AMissionPlan::OnFinishedOnce() {
  ++finishedCount_;
  ValueChanged(0, finishedCount_);
}

void AMissionPlan::Wakeup(MissionManager* manager) {
  manager_ = manager;
  finishedCount_ = 0;
}

void AMissionPlan::SavePersistentData(Corvane::PersistentData& data) {
  data.Set("FinishedCount", finishedCount_);
}
void AMissionPlan::LoadPersistentData(Corvane::PersistentData& data) {
  finishedCount_ = data.Get<int>("FinishedCount");
}
