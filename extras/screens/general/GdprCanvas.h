#pragma once
#include "ui/framework/popups/PopupController.h"

/// Asks the player for his consent before the game opens. Nothing in this edition needs any.
class GdprCanvas : public Corvane::APopupLayer<GdprCanvas> {
  DESCRIBED(GdprCanvas, Corvane::AbstractPopupController)

 public:
  void ShowGdprPopup(engine::Callback<bool> callback);
  void ShowAppTrackingPopup(engine::Callback<> callback);
};

/// Whether he agrees to the terms, and is old enough.
class GdprPopup : public Corvane::Popup {
  DESCRIBED(GdprPopup, Corvane::Popup)

 public:
  static constexpr const char* ConsenseKey = "__vx_consense_state__";

  static std::int32_t ConsenseState();  // 1 once he has agreed
  static void SetConsenseState(std::int32_t state);
  static bool ShouldShowGdpr() { return ConsenseState() == 0; }

  bool ToS_Agreed() const { return agreed_; }
  void SetToS_Agreed(bool agreed) { Change(agreed_, agreed); }
  bool Iam16() const { return is16_; }
  void SetIam16(bool is16) { Change(is16_, is16); }
  bool Consented() const { return agreed_ && is16_; }

  void OnAgreed();

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;

 private:
  void Change(bool& field, bool value);

  bool agreed_ = true, is16_ = true;
  double time_ = 0;  // when it was shown
  engine::Callback<bool> onConsenseChanged_;
};

/// Says why the device is about to ask whether the game may follow the player.
class AppTrackingPopup : public Corvane::Popup {
  DESCRIBED(AppTrackingPopup, Corvane::Popup)

 public:
  void Ok();

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;

 private:
  engine::Callback<> callback_;
};
