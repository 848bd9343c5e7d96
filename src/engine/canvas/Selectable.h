#pragma once
#include "engine/base/Color.h"
#include "engine/canvas/PointerEvents.h"
#include "engine/reflect/Type.h"

namespace engine {

class Graphic;

/// What is laid over a control's graphic in each of its states.
struct StateColors {
  DESCRIBED(StateColors)
  Color normal, highlighted, pressed{0.94f, 0.94f, 0.94f}, selected, disabled{0.78f, 0.76f, 0.74f, 0.7f};
  float multiplier = 1;
  float fadeSeconds = 0.08f;
};

/// Something that can be touched and shows it: its graphic changes its colour, a panel sinks onto its lip,
/// and what lies on it goes along.
class Selectable : public Component,
                   public IPointerEnterHandler,
                   public IPointerExitHandler,
                   public IPointerDownHandler,
                   public IPointerUpHandler {
  DESCRIBED(Selectable, engine::Component)
 public:
  StateColors colors;
  Ref<Graphic> graphic;      // none: that of its own object
  Ref<SceneObject> content;  // lies on the panel

  bool Interactable() const { return interactable_; }
  void SetInteractable(bool interactable);
  /// With the groups around it.
  bool IsInteractable() const;

  void OnPointerEnter(const PointerEvent& event) override;
  void OnPointerExit(const PointerEvent& event) override;
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
  void OnEnable() override;
  void OnDisable() override;

  /// The groups around these controls have changed.
  static void RefreshBelow(const SceneObject& object);

 protected:
  /// Brings its looks to its state.
  void Refresh(bool atOnce = false);
  bool IsPressed() const { return isPressed_; }
  /// Whether it is the one to which keys go.
  virtual bool IsSelected() const;

 private:
  void Sink(bool isDown);

  bool interactable_ = true, isOver_ = false, isPressed_ = false;
  float sunk_ = 0;
};

}  // namespace engine
