#include "screens/developer/TestScenes.h"

#include "app/world/FactoryBasedVariant.h"
#include "app/world/WorldAppearance.h"
#include "engine/object/Log.h"
#include "engine/platform/Files.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Format.h"
#include "engine/tween/Tween.h"
#include "model/values/ScriptableValue.h"
#include "utility/meshes/SimpleMeshDrawer.h"
#include "utility/runtime/DelayedActions.h"
#include "utility/runtime/FileUtils.h"

using engine::Scenes;

namespace TestScenes {

DESCRIBE(ProfilerStatistic) {
  type.Field<&ProfilerStatistic::container>("container");
  type.Field<&ProfilerStatistic::sampleInterval>("sampleInterval");
  type.Method<&ProfilerStatistic::Taptap>("Taptap");
}
DESCRIBE(TestFactoryVariants) {
  using Self = TestFactoryVariants;
  type.Method<&Self::Factory1>("Factory1");
  type.Method<&Self::Factory2>("Factory2");
  type.Method<&Self::Factory3>("Factory3");
  type.Method<&Self::Factory4>("Factory4");
  type.Method<&Self::Factory5>("Factory5");
  type.Field<&Self::offset>("offset");
  type.Field<&Self::factoryRange>("factoryRange");
  type.Method<&Self::SetVariant>("SetVariant");
  type.Method<&Self::ShowAll>("ShowAll");
  type.Method<&Self::BakeShadows>("BakeShadows");
}
DESCRIBE(TestSave) {
  type.Field<&TestSave::sources>("sources");
  type.Method<&TestSave::Save>("Save");
}
DESCRIBE(TestTween) {
  type.Field<&TestTween::tweenerCapacity>("tweenerCapacity");
  type.Field<&TestTween::sequenceCapacity>("sequenceCapacity");
  type.Method<&TestTween::Test>("Test");
  type.Method<&TestTween::KillAll>("KillAll");
}
DESCRIBE(DataCopier) {
  type.Field<&DataCopier::text>("text");
  type.Field<&DataCopier::force>("force");
}

void ProfilerStatistic::OnWake() { engine::Destroy(&Owner()); }
void ProfilerStatistic::Taptap() { container->SetActive(!container->ActiveSelf()); }

void TestFactoryVariants::SetVariant(std::int32_t i) {
  auto variants = Owner().GetAllInChildren<FactoryBasedVariant>();
  if (variants.empty()) variants = Scenes::Current().FindAll<FactoryBasedVariant>();
  for (FactoryBasedVariant* one : variants) one->SetVariant(i);
  auto* appearance = Owner().GetInChildren<WorldAppearance>();
  if (!appearance) appearance = Scenes::Current().FindFirst<WorldAppearance>();
  if (appearance) appearance->SetWallMaterial(i);
}

void TestFactoryVariants::BakeShadows() {
  for (auto* one : Scenes::Current().FindAll<ElbrinExtra::Shadows::SimpleMeshDrawer>()) one->Bake();
}

void TestSave::Save() {
  for (const SaveRequestSource source : sources) LifecycleHelper::RequestSave(source);
}

void TestTween::OnStart() {
  Extensions::Delay(*this, 4, [this] { Test(); });
}

void TestTween::Test() {
  KillAll();
  engine::Tweens::SetCapacity(tweenerCapacity, sequenceCapacity);
  Begin(250, 0.5f, 0);
}

void TestTween::KillAll() { engine::Tweens::StopAll(); }

void TestTween::Begin(float seconds, float less, std::int32_t counter) {
  if (seconds <= 0) return;
  engine::LogInfo(engine::Format("Tweening #{0} ({1}s) - Tween count ${2}", counter, seconds,
                                 engine::Tweens::CountPlaying()));
  const auto next = [=, this, hasBegun = false](float value) mutable {
    if (value > 0 && !std::exchange(hasBegun, true)) Begin(seconds - less, less, counter + 1);
  };
  engine::TweenNumber(0, seconds, seconds, next).Link(Owner());
}

void DataCopier::OnWake() {
  const std::string name = text ? text->Name() : "";
  engine::LogInfo(name);
  const auto path = FileUtils::GetDocumentPath(name);
  if (!text || (std::filesystem::exists(path) && !force)) return;
  engine::LogInfo("Copy to " + path.string());
  engine::WriteFile(path, text->Value());
}

}  // namespace TestScenes
