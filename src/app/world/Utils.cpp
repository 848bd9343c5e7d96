#include "app/world/Utils.h"

#include <stdexcept>
#include <utility>

#include "app/world/StoreUtils.h"
#include "app/world/SystemAlertData.h"
#include "engine/object/Static.h"
#include "engine/platform/Screen.h"
#include "engine/scene/Runtime.h"
#include "ui/framework/T.h"
#include "ui/framework/popups/PopupController.h"
#include "utility/presentation/SimpleTooltip.h"
#include "utility/runtime/GUIDAttribute.h"
#include "utility/runtime/Logger.h"

namespace Utils {
namespace {

/// The alert that waits for an answer.
struct Pending : engine::Object {
  AlertCallback answer;
};
Pending& Alert() { return engine::Static<Pending>(); }

}  // namespace

std::int32_t GetAppVersionCode() { return VERSION_CODE; }
std::string GetAppVersionName() { return VERSION_NAME; }
std::string GetPackageName() { return PACKAGE_NAME; }
void FinishActivity() { engine::Runtime::Current().Quit(); }

void ShowToast(const std::string& message) {
  constexpr float kSeconds = 3;
  const engine::Screen& screen = engine::Screen::Current();
  const glm::vec3 place(static_cast<float>(screen.width) / 2, static_cast<float>(screen.height) / 4, 0);
  if (SimpleTooltip* tooltip = SimpleTooltip::Current()) tooltip->Show(message, place, kSeconds);
}

// ---- questions

void ShowSystemAlert(std::string title, std::string message, std::string okButton, std::string cancelButton,
                     std::string moreButton, AlertCallback callback) {
  if (Alert().answer) Logger::Error("Utils", "Alert callback is not null");
  Alert().answer = std::move(callback);
  auto* layer = Corvane::SystemPopupController::Instance();
  if (!layer) return Logger::Error("Utils", "Nobody can see the alert \"{0}\"", title);
  const auto data = engine::Make<SystemAlertData>();
  data->title = std::move(title);
  data->message = std::move(message);
  data->buttons = {std::move(okButton), std::move(cancelButton), std::move(moreButton)};
  layer->ShowNamed("SystemAlert", std::shared_ptr<engine::Object>(data));
}

void OnNativeDialogClicked(std::int32_t button) {
  const AlertCallback answer = std::exchange(Alert().answer, {});  // which may open the next alert
  answer(button);
}

void ShowOfflineAlert() {
  ShowSystemAlert(T::Say("General/Oops"),
                  T::Say("Game/You seem to be offline. Please check you network connection."),
                  T::Say("General/OK"));
}

void ShowRatePopup(std::string title, std::string message, std::string rateButton, std::string cancelButton) {
  const auto rate = [](std::int32_t button) {
    if (button == 0) StoreUtils::OpenStore(GetPackageName());
  };
  ShowSystemAlert(std::move(title), std::move(message), std::move(rateButton), std::move(cancelButton), {},
                  AlertCallback(&Alert(), rate));
}

// ---- texts

std::string NewGuid(std::int32_t length) {
  std::string digits = ElbrinExtra::GUIDAttribute::Generate();
  std::erase(digits, '-');
  if (length < 0 || length > static_cast<std::int32_t>(digits.size())) {
    throw std::out_of_range("An identifier has up to 32 digits");
  }
  return digits.substr(0, static_cast<std::size_t>(length));
}

std::string ToJsonString(const OrderedMap<std::string, std::string>& dictionary) {
  std::string text;
  for (const auto& [key, value] : dictionary) {
    text += (text.empty() ? "\"" : ", \"") + key + "\" : \"" + value + "\"";
  }
  return "{" + text + "}";
}

}  // namespace Utils
