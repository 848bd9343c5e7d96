#pragma once
#include "ui/framework/popups/Popup.h"

/// The player writes to the support, and learns whether his letter has arrived.
class SupportPopup : public Corvane::Popup {
  DESCRIBED(SupportPopup, Corvane::Popup)

 public:
  static constexpr std::int32_t MaxLength = 1000;  // of a message, in UTF-16 units

  // What he is told.
  std::string ok = "OK", whoops = "Whoops", thankYou = "Thank you";
  std::string feedbackSent = "Your feedback has been sent";
  std::string feedbackSendFailed = "Cannot send feedback. Please try again";

  const std::string& Email() const { return email_; }
  const std::string& Message() const { return message_; }
  void OnEmailChanged(std::string text);
  void OnMessageChanged(std::string text);
  /// A mobile number of mainland China.
  bool IsValidEmail() const;
  bool IsValidMessage() const;
  /// "12/1000"
  std::string LengthString() const;
  std::string EmptyString() const { return {}; }
  std::string SendText() const;  // on the button
  bool Sending() const { return sending_; }
  bool Sendable() const { return !sending_ && IsValidEmail() && IsValidMessage(); }

  void SendFeedBack();
  void OnSent(bool success);

  /// "default", "progress", "reset"
  const std::vector<std::string>& BindingFilters() const override;

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;

 private:
  std::string email_, message_;
  bool sending_ = false;
  int letter_ = 0;  // only the answer to this one counts
};
