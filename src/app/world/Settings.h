#pragma once
#include <cstdint>
#include <glm/vec3.hpp>
#include <string>
#include <string_view>

#include "engine/time/DateTime.h"
#include "services/persistence/PlayerPrefsValue.h"

namespace Corvane {

class BinaryDataStorage;

/// What belongs to the device and the player and not to a world.
namespace Settings {

// The edition.
inline constexpr bool IsDebugMode = false;
inline constexpr bool China = true;
inline constexpr bool Android = true;
inline constexpr bool IOS = false;
inline constexpr bool DeviceRelease = true;
constexpr bool NetworkTime() { return true; }
constexpr bool IapDisplay() { return true; }

/// Notes this start of the game. It comes before the launch values are read.
void Initialize();

// The launch values.
std::int32_t FirstInstalledVersion();
void SetFirstInstalledVersion(std::int32_t version);
std::int32_t CurrentVersion();
void SetCurrentVersion(std::int32_t version);
/// That of the start before this one; -1 when this is the first.
std::int32_t PreviousVersion();
bool GameUpdated();
bool GameFirstLaunch();
std::int32_t LaunchCount();
void SetLaunchCount(std::int32_t count);
std::int64_t InstallTimeTicks();
void SetInstallTimeTicks(std::int64_t ticks);
void SaveInstallTimeIfNeeded();
engine::DateTime InstallTime();
float HoursSinceInstall();
float DaysSinceInstall();

// The application and the device.
std::int32_t VersionCode();
std::string VersionName();
std::string VersionString();
std::string Os();
std::string DeviceId();
std::string DeviceModel();

// What the player chooses.
inline constexpr const char* KeyMusicVolume = "__music_volume__";
inline constexpr const char* KeySfxVolume = "__sfx_volume__";
inline constexpr const char* KeyMusicEnabled = "__music_enabled__";
inline constexpr const char* KeySfxEnabled = "__sfx_enabled__";
inline constexpr const char* KeySfx3DEnabled = "__sfx_3d_enabled__";
inline constexpr const char* KeyVibrateEnabled = "__vibrate_enabled__";
inline constexpr const char* KeyNotificationEnabled = "__notification_enabled__";
PlayerPrefsValue<float>& MusicVolume();
PlayerPrefsValue<float>& SfxVolume();
PlayerPrefsValue<bool>& MusicEnabled();
PlayerPrefsValue<bool>& SfxEnabled();
PlayerPrefsValue<bool>& Sfx3DEnabled();
PlayerPrefsValue<bool>& VibrateEnabled();
PlayerPrefsValue<bool>& NotificationEnabled();

// Other services.
inline constexpr const char* KeyCurrentVersion = "__current_version__";
inline constexpr const char* KeyGameLaunchCount = "__launch_count__";
inline constexpr const char* KeyRated = "__current_rated_";
std::int32_t IrritatingPopup();
void SetIrritatingPopup(std::int32_t value);  // keeps whether it is odd
bool LoadCloudSave();
bool PurchasingEnable();
bool BoughtNoAdsChina();

// In the universal storage: they reach the disk when that is saved.
BinaryDataStorage& UniversalSettings();
bool Rated();
void SetRated(bool rated);
std::int64_t Taps();
void SetTaps(std::int64_t taps);

// Values that are kept as text in the preferences.
bool PrefsGetBool(std::string_view key, bool otherwise);
void PrefsSetBool(std::string_view key, bool value);
std::int64_t PrefsGetLong(std::string_view key, std::int64_t otherwise);
void PrefsSetLong(std::string_view key, std::int64_t value);
double PrefsGetDouble(std::string_view key, double otherwise);
void PrefsSetDouble(std::string_view key, double value);
glm::vec3 PrefsGetVector3(std::string_view key);
void PrefsSetVector3(std::string_view key, glm::vec3 value);

}  // namespace Settings
}  // namespace Corvane
