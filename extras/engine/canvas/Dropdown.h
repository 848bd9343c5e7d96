#pragma once
#include <string>
#include <vector>

#include "engine/canvas/Selectable.h"
#include "engine/reflect/WiredEvent.h"

namespace engine {

class Text;

/// One of several texts. A tap opens the list of all; a tap there chooses, one elsewhere closes it.
class Dropdown final : public Selectable, public IPointerClickHandler {
  DESCRIBED(Dropdown, engine::Selectable)
 public:
  Ref<Text> caption;      // shows the chosen one
  Ref<SceneObject> list;  // is seen while it is open
  Ref<SceneObject> item;  // stands in the list for one option, with a text on it or below it
  WiredEvent<std::int32_t> onValueChanged;

  const std::vector<std::string>& Options() const { return options_; }
  void SetOptions(const std::vector<std::string>& options);
  /// The number of the chosen one.
  std::int32_t Value() const { return value_; }
  void SetValue(std::int32_t value);
  bool IsOpen() const { return isOpen_; }
  void Open();
  void Close();

  void OnPointerClick(const PointerEvent& event) override;
  void OnEnable() override;
  void OnDisable() override;
  void OnFrame() override;

 private:
  /// The nearest number that an option has.
  std::int32_t Possible(std::int32_t value) const;
  void Show();

  std::vector<std::string> options_;
  std::int32_t value_ = 0;
  bool isOpen_ = false;
  std::vector<Ref<SceneObject>> items_;
};

/// On each line of an open list; the drop-down makes it.
class DropdownItem final : public Component, public IPointerClickHandler {
  DESCRIBED(DropdownItem, engine::Component)
 public:
  Ref<Dropdown> dropdown;
  std::int32_t number = 0;
  void OnPointerClick(const PointerEvent& event) override;
};

}  // namespace engine
