#include "ui/holderpopups/PopupHolder.h"

#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "utility/runtime/ObjectExtensions.h"
#include "utility/runtime/SuperLog.h"

namespace ElbrinExtra::UI {

DESCRIBE(PopupHolder) { type.Field<&PopupHolder::events>("events"); }
DESCRIBE(PopupHolder::ConfigEvents) {
  using Events = PopupHolder::ConfigEvents;
  type.Field<&Events::onMainVisibilityChanged>("onMainVisibilityChanged");
  type.Field<&Events::onSubVisibilityChanged>("onSubVisibilityChanged");
  type.Field<&Events::onVisibilityChanged>("onVisibilityChanged");
  type.Field<&Events::onHolderVisibilityChanged>("onHolderVisibilityChanged");
}

APopup* PopupHolder::Popup() const { return ObjectExtensions::AutoGetAndCache(this, popup_, true); }
engine::Ref<APopup> PopupHolder::Held() const { return Popup(); }

// ---- visibility

void PopupHolder::SetVisibilities(float main, float sub) {
  SetMainVisibility(main);
  SetSubVisibility(sub);
}
void PopupHolder::SetMainVisibility(float value) {
  mainVisibility_ = value;
  // A closed one has no size. Whoever wants to animate that does so by the events.
  Owner().SetLocalScale(glm::vec3(value > 0 ? 1 : 0));
  if (SkipVisibilityEvents) return;
  events.onMainVisibilityChanged(value);
  InvokeVisibilityChanged();
}
void PopupHolder::SetSubVisibility(float value) {
  subVisibility_ = value;
  if (SkipVisibilityEvents) return;
  events.onSubVisibilityChanged(value);
  InvokeVisibilityChanged();
}
void PopupHolder::InvokeVisibilityChanged() {
  events.onVisibilityChanged(ActualVisiblity());
  events.onHolderVisibilityChanged(this, ActualVisiblity());
}

void PopupHolder::AnimateMain(bool visible, bool instantly, Done done) {
  Animate(
      GetMainAnimID(), MainVisibility(), visible ? 1 : 0, instantly,
      [this](float value) { SetMainVisibility(value); }, std::move(done));
}
void PopupHolder::AnimateSub(bool visible, bool instantly, Done done) {
  Animate(
      GetSubAnimID(), SubVisibility(), visible ? 1 : 0, instantly,
      [this](float value) { SetSubVisibility(value); }, std::move(done));
}
void PopupHolder::Animate(const engine::TweenId& id, float from, float to, bool instantly,
                          const std::function<void(float)>& set, Done done) {
  engine::Tweens::Stop(id);
  if (instantly) {
    set(to);
    done();
    return;
  }
  engine::TweenNumber(from, to, 0.15f, set)
      .SetEase(engine::Ease::InQuad)
      .SetId(id)
      .Link(Owner())
      .OnComplete(std::move(done));
}

// ---- the popup in it

void PopupHolder::Hold(APopup* popup, std::int32_t index) {
  popup_ = popup;
  Owner().SetName(engine::Format("Holder_{0}_{1}", popup->Name(), index));
  if (popup->Owner().Parent() != &Owner()) popup->Owner().SetParent(&Owner(), false);
  popup->SetHolder(this);
  InitPosition();
}
void PopupHolder::InitPosition() {
  isOpened_ = isPaused_ = false;
  SetVisibilities(0, 1);
}
void PopupHolder::BringToForemost() { Owner().SetSiblingIndex(std::numeric_limits<int>::max()); }
void PopupHolder::Toggle(bool active) { Owner().SetActive(active); }

void PopupHolder::ResetPauseness() {
  engine::Tweens::Stop(GetSubAnimID());  // its end would hide the popup
  isPaused_ = false;
  SkipVisibilityEvents = true;
  SetSubVisibility(1);
  SkipVisibilityEvents = false;
}

void PopupHolder::Open(const PopupOpenData& data, const PopupOpenParams& params, const Done& done) {
  if (isPaused_) {
    LogError("Paused popup is being opened. This is unexpected...");
    ResetPauseness();
  }
  isOpened_ = true;
  Toggle(true);
  Held()->OnOpening(data, params);
  AnimateMain(true, params.instantly, [this, data, params, done] {
    Held()->OnOpened(data, params);
    if (done) done();
  });
}

void PopupHolder::Close(const PopupCloseParams& params, const Done& done) {
  isOpened_ = false;
  Held()->OnClosing(params);
  AnimateMain(false, params.instantly, [this, params, done] {
    Toggle(false);
    Held()->OnClosed(params);
    if (done) done();
  });
}

void PopupHolder::Pause(const PopupPauseParams& params, const Done& done) {
  if (!NeedsToBeOpen("Pausing")) return;
  isPaused_ = true;
  Held()->OnPausing(params);
  AnimateSub(false, params.instantly, [this, params, done] {
    Toggle(false);
    Held()->OnPaused(params);
    if (done) done();
  });
}

void PopupHolder::Resume(const PopupResumeParams& params, const Done& done) {
  if (!NeedsToBeOpen("Resuming")) return;
  isPaused_ = false;
  Toggle(true);
  Held()->OnResuming(params);
  AnimateSub(true, params.instantly, [this, params, done] {
    Held()->OnResumed(params);
    if (done) done();
  });
}

bool PopupHolder::NeedsToBeOpen(std::string_view what) const {
  if (!isOpened_) LogError(engine::Format("{0} closed popup. Skipping...", what));
  return isOpened_;
}
void PopupHolder::LogError(std::string_view text) const {
  SuperLog::LogError(engine::Format("({0}) {1}", Name(), text), this, "Popup", engine::Color{1, 0, 1, 1});
}

}  // namespace ElbrinExtra::UI
