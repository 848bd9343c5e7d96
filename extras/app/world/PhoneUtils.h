#pragma once
#include <string>

#include "app/world/StoreUtils.h"
#include "app/world/Utils.h"
#include "engine/platform/OpenLink.h"
#include "utility/runtime/Device.h"

/// What phones have and this platform lacks, and the links by which their apps are opened.
namespace Utils {

// ---- the device. Nothing tells one from another for advertisers.

inline std::string Idfa() { return {}; }
inline std::string VendorIdentifier() { return {}; }
inline std::string GetSystemVersion() { return "0.0"; }
inline void RegisterNotifications() {}
inline void ClearAppBadge() {}

// ---- other apps. None is here.

inline bool IsAppInstalled(const std::string& /*identifier*/) { return false; }
inline void OpenApp(const std::string& /*identifier*/) {}
/// With what another app has opened the game.
inline std::string GetParameterDeeplink() { return {}; }
/// An app by its link; where it is missing, its page on the web.
inline void Open(const std::string& /*uri*/, const std::string& /*fallbackUri*/) {}

inline std::string FacebookUri(const std::string& id) { return "fb://profile/" + id; }
inline std::string FacebookPageUri(const std::string& id) { return "fb://page/?id=" + id; }
inline std::string FacebookFallbackUri(const std::string& id) { return "https://www.facebook.com/" + id; }
inline std::string InstagramUri(const std::string& username) {
  return "instagram://user?username=" + username;
}
inline std::string InstagramFallbackUri(const std::string& username) {
  return "https://www.instagram.com/" + username;
}
inline std::string TwitterUri(const std::string& username) {
  return "twitter://user?screen_name=" + username;
}
inline std::string TwitterFallbackUri(const std::string& username) {
  return "https://twitter.com/" + username;
}

inline void OpenFacebook(const std::string& id) { Open(FacebookUri(id), FacebookFallbackUri(id)); }
inline void OpenFacebookPage(const std::string& id) { Open(FacebookPageUri(id), FacebookFallbackUri(id)); }
inline void OpenTwitter(const std::string& username) {
  Open(TwitterUri(username), TwitterFallbackUri(username));
}
inline void OpenInstagram(const std::string& username) {
  Open(InstagramUri(username), InstagramFallbackUri(username));
}

/// All games of one maker. The address of the store leads to single ones.
inline void OpenDeveloperStore(const std::string& /*id*/) {}

}  // namespace Utils

/// What the game asks an Android phone directly.
namespace UtilsAndroid {

inline bool IsTablet() { return Corvane::Device::IsTablet(); }
/// Only phones have a name for it.
inline std::string ScreenType() { return {}; }
inline void ShowRatePopup(const std::string& title, const std::string& message, const std::string& rateButton,
                          const std::string& cancelButton) {
  Utils::ShowRatePopup(title, message, rateButton, cancelButton);
}
// Without their apps, the pages on the web.
inline void OpenFacebook(const std::string& pageId) { engine::OpenLink(Utils::FacebookFallbackUri(pageId)); }
inline void OpenTwitter(const std::string& username) {
  engine::OpenLink(Utils::TwitterFallbackUri(username));
}

}  // namespace UtilsAndroid

namespace Twitter {

enum class ServiceType : std::int32_t { Twitter = 0, Weibo = 1 };

/// Hands a text and a picture to whatever app the player chooses. None is here.
inline void Tweet(ServiceType /*serviceType*/, const std::string& /*message*/,
                  const std::string& /*imagePath*/, float /*x*/, float /*y*/) {}

}  // namespace Twitter

namespace StoreUtils {

/// Within the game, where a platform can.
inline void OpenInGameStore(const std::string& appId) { OpenStore(appId); }
/// The app, or its page if it is missing.
inline void OpenAppOrInGameStore(const std::string& /*identifier*/, const std::string& appId) {
  OpenStore(appId);
}

}  // namespace StoreUtils
