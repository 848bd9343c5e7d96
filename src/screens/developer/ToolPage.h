#pragma once
#include <functional>

#include "screens/developer/MasterTool.h"

namespace engine {
class Text;
}

/// Says the name of its object, and may do something.
class ToolButton : public engine::Component {
  DESCRIBED(ToolButton, engine::Component)

 public:
  engine::Ref<engine::Text> label;
  std::function<void()> action;

  void Press() const;
  void OnWake() override;
};

/// What developers have at hand: screens that no player sees, and a group of buttons for each of a tool.
class ToolPage : public engine::Component {
  DESCRIBED(ToolPage, engine::Component)

 public:
  engine::Ref<MasterTool> tools;
  std::vector<std::string> screens;        // objects in `pages`, or popups by their classes
  engine::Ref<engine::SceneObject> pages;  // above them
  engine::Ref<engine::SceneObject> screenButtons, groups;
  engine::Ref<engine::SceneObject> buttonsTemplate;
  engine::Ref<engine::Text> headTemplate;
  engine::Ref<ToolButton> buttonTemplate;
  engine::Ref<engine::SceneObject> textTemplate;

  /// There may be other tools than the last time.
  void OnEnable() override;
  void OnDisable() override;
  /// It steps aside while the tutorial points at what lies below.
  void OnFrame() override;

 private:
  struct Slot {
    engine::Ref<engine::Text> text;
    engine::Ref<MasterTool::IToolable> tool;
    MasterTool::ToolMethod method;
  };

  void List();
  void AddButton(std::string_view name, engine::SceneObject& place, std::function<void()> action);
  void AddGroup(MasterTool::IToolable& tool, const MasterTool::Group& group);
  void AddMethod(MasterTool::IToolable& tool, const MasterTool::ToolMethod& method,
                 engine::SceneObject& place);
  void Open(const std::string& screen);
  void RefreshTexts() const;

  std::vector<engine::Ref<engine::SceneObject>> added_;
  std::vector<Slot> slots_;
};
