#pragma once
#include "ui/framework/popups/Popup.h"

/// Says that the game finds no network. Whoever closes it has another try.
class ConnectionPopup : public Corvane::Popup {
  DESCRIBED(ConnectionPopup, Corvane::Popup)

 public:
  struct Data : engine::Object {
    engine::Callback<> retry;
    bool quit = false;
  };

  /// What it was opened with; null without any.
  const std::shared_ptr<Data>& CurrentData() const { return data_; }

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;
  void OnDismissed() override;

 private:
  std::shared_ptr<Data> data_;
};
