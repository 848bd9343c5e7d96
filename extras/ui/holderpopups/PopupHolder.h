#pragma once
#include <functional>

#include "engine/reflect/WiredEvent.h"
#include "engine/tween/Tween.h"
#include "ui/holderpopups/APopup.h"

namespace ElbrinExtra::UI {

/// Holds one popup and shows how much of it is there. Two visibilities from 0 to 1 count, and the smaller one
/// is what is seen: the main one is 1 while the popup is open, the sub one while it is not paused.
class PopupHolder : public engine::Component {
  DESCRIBED(PopupHolder, engine::Component)

 public:
  struct ConfigEvents {
    DESCRIBED(ConfigEvents)
    engine::WiredEvent<float> onMainVisibilityChanged, onSubVisibilityChanged, onVisibilityChanged;
    engine::WiredEvent<PopupHolder*, float> onHolderVisibilityChanged;
  };
  ConfigEvents events;
  bool SkipVisibilityEvents = false;

  using Done = std::function<void()>;

  APopup* Popup() const;
  bool IsOpened() const { return isOpened_; }
  bool IsPaused() const { return isPaused_; }
  virtual float MainVisibility() const { return mainVisibility_; }
  virtual float SubVisibility() const { return subVisibility_; }
  virtual float ActualVisiblity() const { return std::min(MainVisibility(), SubVisibility()); }
  virtual void SetVisibilities(float main, float sub);
  virtual void SetMainVisibility(float value);
  virtual void SetSubVisibility(float value);

  /// Takes the popup in, closed.
  virtual void Hold(APopup* popup, std::int32_t index);
  virtual void BringToForemost();

  virtual void Open(const PopupOpenData& data, const PopupOpenParams& params, const Done& done = {});
  virtual void Close(const PopupCloseParams& params, const Done& done = {});
  // Only of an open popup.
  virtual void Pause(const PopupPauseParams& params, const Done& done = {});
  virtual void Resume(const PopupResumeParams& params, const Done& done = {});

 protected:
  virtual void InitPosition();
  virtual void Toggle(bool active);
  virtual void InvokeVisibilityChanged();
  virtual void ResetPauseness();  // without an event
  virtual void AnimateMain(bool visible, bool instantly, Done done);
  virtual void AnimateSub(bool visible, bool instantly, Done done);
  virtual engine::TweenId GetMainAnimID() const { return {this, "mainAnim"}; }
  virtual engine::TweenId GetSubAnimID() const { return {this, "subAnim"}; }

 private:
  void Animate(const engine::TweenId& id, float from, float to, bool instantly,
               const std::function<void(float)>& set, Done done);
  engine::Ref<APopup> Held() const;  // using it throws when there is none
  bool NeedsToBeOpen(std::string_view what) const;
  void LogError(std::string_view text) const;

  mutable engine::Ref<APopup> popup_;
  float mainVisibility_ = 0, subVisibility_ = 1;
  bool isOpened_ = false, isPaused_ = false;
};

}  // namespace ElbrinExtra::UI
