#include "screens/general/AlertPopup.h"

#include "engine/reflect/Describe.h"
#include "engine/reflect/Shared.h"
#include "ui/framework/Localizable.h"

DESCRIBE(AlertPopup) {
  type.Field<&AlertPopup::titleLocalize>("titleLocalize");
  type.Field<&AlertPopup::messageLocalize>("messageLocalize");
  type.Field<&AlertPopup::yesLocalize>("yesLocalize");
  type.Field<&AlertPopup::noLocalize>("noLocalize");
  type.Method<&AlertPopup::OnYesPressed>("OnYesPressed");
  type.Method<&AlertPopup::OnNoPressed>("OnNoPressed");
}

void AlertPopup::OnBeginShow(const engine::Value& data, bool /*animated*/) {
  data_ = engine::Shared<AlertPopupData>(data);
  if (!data_) data_ = engine::Make<AlertPopupData>();
  if (data_->yesTextKey.empty()) data_->yesTextKey = "General/Yes";
  if (data_->noTextKey.empty()) data_->noTextKey = "General/No";
  const std::pair<Corvane::Localizable*, std::string> texts[] = {
      {titleLocalize.Get(), data_->titleTextKey},
      {messageLocalize.Get(), data_->messageTextKey},
      {yesLocalize.Get(), data_->yesTextKey},
      {noLocalize.Get(), data_->noTextKey}};
  for (const auto& [text, key] : texts) {
    if (!text) continue;
    text->targets.resize(std::max<std::size_t>(text->targets.size(), 1));
    text->targets.front().key = key;
    text->RebindTarget();
    text->Localize();
  }
  TriggerChangeAll();
}

void AlertPopup::Answer(bool yes) {
  const auto tell = std::exchange(data_->onInteraction, {});
  tell(yes);
  OnCloseButtonClicked();
}
