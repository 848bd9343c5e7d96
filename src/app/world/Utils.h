#pragma once
#include <cstdint>
#include <string>

#include "engine/object/Event.h"
#include "utility/core/OrderedMap.h"

/// What the game asks the platform, and some texts that it makes for others.
namespace Utils {

std::int32_t GetAppVersionCode();
std::string GetAppVersionName();
/// What stores know the game by.
std::string GetPackageName();
/// Ends the game.
void FinishActivity();
/// A few words over everything else, for a moment.
void ShowToast(const std::string& message);

// ---- questions over everything else

/// Gets the number of the pressed button: 0 is the first one.
using AlertCallback = engine::Callback<std::int32_t>;

/// Buttons without a text are left out. Only the newest alert is answered.
void ShowSystemAlert(std::string title, std::string message, std::string okButton,
                     std::string cancelButton = {}, std::string moreButton = {}, AlertCallback callback = {});
void OnNativeDialogClicked(std::int32_t button);
void ShowOfflineAlert();
/// The first button opens the store page of the game.
void ShowRatePopup(std::string title, std::string message, std::string rateButton, std::string cancelButton);

// ---- texts

/// Up to 32 random hexadecimal digits.
std::string NewGuid(std::int32_t length);
/// {"a" : "1", "b" : "2"}, for people to read: nothing is escaped.
std::string ToJsonString(const OrderedMap<std::string, std::string>& dictionary);

}  // namespace Utils
