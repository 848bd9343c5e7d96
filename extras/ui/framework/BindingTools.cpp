#include "ui/framework/BindingTools.h"

#include <algorithm>
#include <set>

#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Format.h"
#include "engine/text/Unicode.h"
#include "utility/runtime/UtcTimeUtils.h"

using namespace engine;

namespace Corvane {
namespace {

void ActivateAll(SceneObject& object) {
  object.SetActive(true);
  for (SceneObject* child : object.Children()) ActivateAll(*child);
}

}  // namespace

DESCRIBE(DataExchanger) {
  type.Field<&DataExchanger::src>("src");
  type.Field<&DataExchanger::dst>("dst");
  type.Method<&DataExchanger::Exchange>("Exchange");
}

void DataExchanger::Exchange() {
  src.Setup();
  dst.Setup();
  if (src.IsValid() && dst.IsValid()) dst.SetValue(src.GetValue());
}

DESCRIBE(DataMatcher) {
  type.Field<&DataMatcher::src>("src");
  type.Field<&DataMatcher::dsts>("dsts");
  type.Method<&DataMatcher::MatchAll>("MatchAll");
}

void DataMatcher::MatchAll() {
  src.Setup();
  if (!src.IsValid()) return;
  const Value value = src.GetValue();
  for (const Ref<Object>& dst : std::vector(dsts)) {
    if (!dst) continue;
    LogInfo(Format("{0}.{1} => {2}.{1}", src.target, src.member, dst), dst.Get());
    const Accessor field = See(*dst).type->Find(src.member, true);
    if (!field || field->kind != engine::Member::Field) {
      throw std::invalid_argument(dst->ToString() + " has no field " + src.member);
    }
    field.Set(dst, value);
  }
}

// ---- looking for binders

DESCRIBE(DataBinderFinder) {
  type.Field<&DataBinderFinder::target>("target");
  type.Field<&DataBinderFinder::path>("path");
  type.Field<&DataBinderFinder::exactPath>("exactPath");
  type.Method<&DataBinderFinder::FindByTarget>("FindByTarget");
  type.Method<&DataBinderFinder::FindByPath>("FindByPath");
}

template <class F> void DataBinderFinder::LogBinders(F&& isWanted) {
  std::vector<DataBinder*> binders = Owner().GetAllInChildren<DataBinder>(true);
  for (DataBinder* above : Owner().GetAllInParents<DataBinder>(true)) binders.push_back(above);
  for (const DataBinder* binder : binders) {
    if (std::any_of(binder->targets.begin(), binder->targets.end(), isWanted))
      LogInfo(binder->ToString(), binder);
  }
}

void DataBinderFinder::FindByTarget() {
  if (!target) return;
  LogBinders([this](const DataBinder::BindingTarget& one) { return one.target.target == target; });
}

void DataBinderFinder::FindByPath() {
  if (path.empty()) return;
  const std::vector<std::string> parts = SplitAt(ToLower(path), " ,./");
  LogBinders([&](const DataBinder::BindingTarget& one) {
    std::set<std::string> shared;
    for (const std::string& name : one.paths) {
      if (std::ranges::find(parts, ToLower(name)) != parts.end()) shared.insert(ToLower(name));
    }
    return !shared.empty() && (!exactPath || shared.size() >= parts.size());
  });
}

DESCRIBE(ComponentTool) {
  type.Field<&ComponentTool::root>("root");
  type.Field<&ComponentTool::reference>("reference");
  type.Field<&ComponentTool::includeInactive>("includeInactive");
  type.Field<&ComponentTool::distinctValues>("distinctValues");
  type.Method<&ComponentTool::Find>("Find");
}

void ComponentTool::Find() {
  reference.LiquifyReflected();
  const auto& reflected = reference.Reflected();
  if (!reflected.baseType) return LogError("No reference selected", this);
  const SceneObject& top = root ? *root : Owner();
  components.clear();
  values.clear();
  for (Component* one : top.GetAllInChildren<Component>(includeInactive)) {
    if (See(*one).type->Is(*reflected.baseType)) components.emplace_back(one);
  }
  if (!reflected.isValid) return LogError("Invalid Target", this);
  ElbrinExtra::DataArchitecture::ReflectionTarget member = reference;
  for (const Ref<Component>& one : components) {
    member.target = one;
    const Value value = member.Value();
    if (!distinctValues || std::ranges::find(values, value) == values.end()) values.push_back(value);
  }
}

DESCRIBE(DataBinderHelper) {
  type.Field<&DataBinderHelper::target>("target");
  type.Field<&DataBinderHelper::lateBindTest>("lateBindTest");
  type.Method<&DataBinderHelper::HelpBind>("HelpBind");
}

void DataBinderHelper::HelpBind() {
  const SceneObject& object = target ? *target : Owner();
  for (DataBinder* binder : object.GetAllInChildren<DataBinder>(true)) binder->Bind();
}

void DataBinderHelper::OnEnable() {
  if (!lateBindTest || isTesting_) return;
  isTesting_ = true;
  SceneObject& object = target ? *target : Owner();
  for (const bool isHelped : {false, true}) {
    ActivateAll(object);
    object.SetActive(false);
    auto stopwatch = ElbrinExtra::TimeUtils::BeginStopwatch(isHelped ? "with help" : "no help");
    if (isHelped) HelpBind();
    object.SetActive(true);
    stopwatch.StopAndPrint();
  }
  isTesting_ = false;
}

DESCRIBE(DataBinderDebugger) { type.Field<&DataBinderDebugger::provider>("provider"); }

}  // namespace Corvane
