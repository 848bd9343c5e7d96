/*
 * Makes labelled components and finds them again. Create and CreateHost spawn an object and go
 * through Add, as does Get when the object has none yet. The searches collect the components of
 * this type and keep those whose label matches exactly.
 */
#include "utility/runtime/DummyMono.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/Scenes.h"
#include "utility/runtime/ObjectUtils.h"

using namespace engine;

DESCRIBE(DummyMono) { type.Field<&DummyMono::label_>("label"); }

DummyMono* DummyMono::Create(std::string_view name, std::string_view label) {
  return Add(*Spawn(name), label);
}

DummyMono* DummyMono::CreateHost(std::string_view name, std::string_view label) {
  DummyMono* host = Create(name, label);
  Scenes::Current().KeepAcrossLoads(&host->Owner());
  return host;
}

DummyMono* DummyMono::Add(SceneObject& object, std::string_view label) {
  // The label is copied into the component's own string, so the caller's text need not outlive it.
  return object.Add<DummyMono>([label](DummyMono& made) { made.label_ = label; });
}

DummyMono* DummyMono::Get(SceneObject& object, std::string_view newLabel) {
  DummyMono* found = object.Get<DummyMono>();
  // One that is already there keeps its own label; `newLabel` is then ignored.
  return found ? found : Add(object, newLabel);
}

std::vector<DummyMono*> DummyMono::SearchAll(std::string_view label) {
  auto found = ElbrinExtra::ObjectUtils::GetSceneObjectsOfType<DummyMono>();
  std::erase_if(found, [label](const DummyMono* one) { return !one->IsLabel(label); });
  return found;
}

DummyMono* DummyMono::Search(std::string_view label) {
  const auto found = SearchAll(label);
  // With several matches this is the first in the order SearchAll returns.
  return found.empty() ? nullptr : found.front();
}
