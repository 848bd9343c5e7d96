#include "screens/developer/MasterTool.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "engine/scene/Scenes.h"

DESCRIBE(MasterTool) {}
DESCRIBE(MasterTool::IToolable) {}

namespace {

std::vector<MasterTool::ToolMethod> MethodsOf(MasterTool::IToolable& tool) {
  std::vector<MasterTool::ToolMethod> methods;
  for (const engine::Accessor& member : engine::Value(&tool).GetType()->AllMembers()) {
    if (const auto* attribute = member->Get<MasterTool::MethodAttribute>())
      methods.push_back({attribute, member});
  }
  std::ranges::stable_sort(methods, {}, [](const auto& one) { return one.attribute->order; });
  return methods;
}

double MeanOrder(const MasterTool::Group& group) {
  double sum = 0;
  for (const auto& one : group.methods) sum += one.attribute->order;
  return sum / static_cast<double>(group.methods.size());
}

}  // namespace

engine::Value MasterTool::ToolMethod::Invoke(IToolable& target) const { return method.Call(&target, {}); }

void MasterTool::Setup() {
  tools_.clear();
  for (IToolable* tool : engine::Scenes::Current().FindAll<IToolable>(true)) {
    tools_.push_back({tool, MethodsOf(*tool)});
  }
  std::ranges::stable_sort(tools_, {}, [](const Tool& tool) { return tool.object->Order(); });
}

std::vector<MasterTool::IToolable*> MasterTool::Tools() const {
  std::vector<IToolable*> living;
  for (const Tool& tool : tools_) {
    if (tool.object) living.push_back(tool.object.Get());
  }
  return living;
}

std::vector<MasterTool::ToolMethod> MasterTool::GetMethods(const IToolable& tool) const {
  const auto found =
      std::ranges::find_if(tools_, [&tool](const Tool& one) { return one.object.Get() == &tool; });
  return found == tools_.end() ? std::vector<ToolMethod>() : found->methods;
}

std::vector<MasterTool::Group> MasterTool::GetGroups(const IToolable& tool) const {
  std::vector<Group> groups;
  for (const ToolMethod& method : GetMethods(tool)) {
    const std::string_view name = method.attribute->group;
    auto group = std::ranges::find(groups, name, &Group::name);
    if (group == groups.end()) group = groups.insert(group, {name, {}});
    group->methods.push_back(method);
  }
  std::ranges::stable_sort(groups, {}, MeanOrder);
  return groups;
}
