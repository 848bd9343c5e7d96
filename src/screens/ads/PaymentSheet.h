#pragma once
#include <memory>

#include "ui/framework/IEscapeResponder.h"
#include "ui/framework/popups/Popup.h"

struct PaymentSheetData;
namespace engine {
class Image;
class SceneObject;
class Text;
}  // namespace engine

/// Asks whether the player buys something, at what price. Whatever closes it without a yes is a no.
class PaymentSheet : public Corvane::Popup, public IEscapeResponder {
  DESCRIBED(PaymentSheet, Corvane::Popup)

 public:
  engine::Ref<engine::Image> picture;
  engine::Ref<engine::Text> name, price, terms;
  engine::Ref<engine::SceneObject> buy;

  void Buy();
  void Refuse() { Dismiss(true, 0.15f); }
  bool HandleEscape() override;

  void OnDestroy() override { Tell(false); }

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;
  void OnBeginDismiss(bool /*animated*/, float /*duration*/) override { Tell(false); }

 private:
  void Tell(bool isWanted);

  std::shared_ptr<PaymentSheetData> data_;
};
