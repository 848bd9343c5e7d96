#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/reflect/Member.h"
#include "engine/scene/Component.h"

/// Finds the tools that the loaded scenes have for those who work on the game. A tool marks in its
/// description what they can press:
///
///   type.Method<&DebugPanel::AddGold>("AddGold").With<MasterTool::MethodAttribute>("Gold", "", 103);
class MasterTool : public engine::Component {
  DESCRIBED(MasterTool, engine::Component)

 public:
  class IToolable {
    DESCRIBED(IToolable)

   public:
    virtual ~IToolable() = default;
    virtual std::int32_t Order() const = 0;  // among the tools
    virtual std::string Label() const = 0;
  };

  struct MethodAttribute : engine::Attribute {
    explicit MethodAttribute(std::string_view group, std::string_view name, std::int32_t order = 0,
                             bool gui = false)
        : group(group), name(name), order(order), gui(gui) {}
    std::string_view group, name;
    std::int32_t order;
    bool gui;  // no button: it gives the text that stands in its place
  };

  struct ToolMethod {
    const MethodAttribute* attribute;
    engine::Accessor method;

    std::string_view Label() const { return attribute->name; }
    engine::Value Invoke(IToolable& target) const;
  };
  struct Group {
    std::string_view name;
    std::vector<ToolMethod> methods;
  };

  void Setup();
  std::vector<IToolable*> Tools() const;
  /// None of what is no tool.
  std::vector<ToolMethod> GetMethods(const IToolable& tool) const;
  std::vector<Group> GetGroups(const IToolable& tool) const;

 private:
  struct Tool {
    engine::Ref<IToolable> object;
    std::vector<ToolMethod> methods;
  };
  std::vector<Tool> tools_;
};
