#include "screens/general/SupportPopup.h"

#include <regex>

#include "app/world/Utils.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Format.h"
#include "screens/general/SmtpHelper.h"
#include "ui/framework/T.h"

DESCRIBE(SupportPopup) {
  type.Field<&SupportPopup::ok>("ok");
  type.Field<&SupportPopup::whoops>("whoops");
  type.Field<&SupportPopup::thankYou>("thankYou");
  type.Field<&SupportPopup::feedbackSent>("feedbackSent");
  type.Field<&SupportPopup::feedbackSendFailed>("feedbackSendFailed");
  type.Property<&SupportPopup::Email>("Email");
  type.Property<&SupportPopup::Message>("Message");
  type.Property<&SupportPopup::IsValidEmail>("IsValidEmail");
  type.Property<&SupportPopup::IsValidMessage>("IsValidMessage");
  type.Property<&SupportPopup::LengthString>("LengthString");
  type.Property<&SupportPopup::EmptyString>("EmptyString");
  type.Property<&SupportPopup::SendText>("SendText");
  type.Property<&SupportPopup::Sending>("Sending");
  type.Property<&SupportPopup::Sendable>("Sendable");
  type.Method<&SupportPopup::OnEmailChanged>("OnEmailChanged");
  type.Method<&SupportPopup::OnMessageChanged>("OnMessageChanged");
  type.Method<&SupportPopup::SendFeedBack>("SendFeedBack");
}

namespace {

std::int32_t Utf16Length(std::string_view text) {
  std::int32_t units = 0;
  for (const unsigned char c : text) units += (c & 0xC0) != 0x80 ? 1 + (c >= 0xF0) : 0;
  return units;
}

}  // namespace

const std::vector<std::string>& SupportPopup::BindingFilters() const {
  static const std::vector<std::string> filters{"default", "progress", "reset"};
  return filters;
}

void SupportPopup::OnBeginShow(const engine::Value& /*data*/, bool /*animated*/) {
  sending_ = false;
  ++letter_;
  TriggerChangeAll();
}

void SupportPopup::OnEmailChanged(std::string text) {
  email_ = std::move(text);
  TriggerChanged("default");
}
void SupportPopup::OnMessageChanged(std::string text) {
  message_ = std::move(text);
  TriggerChanged("default");
}

bool SupportPopup::IsValidEmail() const {
  static const std::regex mobile(
      R"(^(?:\+?86)?1(?:3\d{3}|5[0-35-9]\d{2}|8\d{3}|7(?:[235-8]\d{2}|4(?:0\d|1[0-2]|9\d))|9[0-35-9]\d{2}|66\d{2})\d{6}$)");
  return std::regex_match(email_, mobile);
}
bool SupportPopup::IsValidMessage() const { return Utf16Length(message_) <= MaxLength; }
std::string SupportPopup::LengthString() const {
  return engine::Format("{0}/{1}", Utf16Length(message_), MaxLength);
}

std::string SupportPopup::SendText() const {
  return T::Say(sending_ ? "Settings/On the way" : "Settings/SEND");
}

void SupportPopup::SendFeedBack() {
  if (!Sendable()) return;
  const auto answer = [this, letter = ++letter_](bool success) {
    if (letter == letter_) OnSent(success);
  };
  SmtpHelper::Send(EmailContent(email_, message_), {this, answer});
  sending_ = true;
  TriggerChanged("progress");
}

void SupportPopup::OnSent(bool success) {
  if (!Owner().IsActive()) return;
  sending_ = false;
  TriggerChanged("progress");
  if (success) Dismiss(false);
  Utils::ShowSystemAlert(success ? thankYou : whoops, success ? feedbackSent : feedbackSendFailed, ok);
}
