#include "screens/common/SettingDataProvider.h"

#include "app/world/Settings.h"
#include "engine/reflect/Describe.h"

namespace Corvane {

DESCRIBE(SettingDataProvider) {}

namespace {
template <auto setting> auto Chosen() { return setting().Value(); }
}  // namespace

// What screens can show of the namespace Settings.
struct SettingValues {
  DESCRIBED(SettingValues)
};
DESCRIBE(SettingValues) {
  type.Property<&Settings::CurrentVersion>("CurrentVersion");
  type.Property<&Settings::VersionCode>("VersionCode");
  type.Property<&Settings::VersionName>("VersionName");
  type.Property<&Settings::VersionString>("VersionString");
  type.Property<&Settings::LaunchCount>("LaunchCount");
  type.Property<&Settings::Os>("Os");
  type.Property<&Settings::DeviceId>("DeviceId");
  type.Property<&Settings::DeviceModel>("DeviceModel");
  type.Property<&Settings::IapDisplay>("IapDisplay");
  type.Property<&Chosen<&Settings::MusicVolume>>("MusicVolume");
  type.Property<&Chosen<&Settings::SfxVolume>>("SfxVolume");
  type.Property<&Chosen<&Settings::MusicEnabled>>("MusicEnabled");
  type.Property<&Chosen<&Settings::SfxEnabled>>("SfxEnabled");
  type.Property<&Chosen<&Settings::VibrateEnabled>>("VibrateEnabled");
  type.Property<&Chosen<&Settings::NotificationEnabled>>("NotificationEnabled");
}
const engine::Type* SettingDataProvider::GetDataType() const { return &engine::TypeOf<SettingValues>(); }

}  // namespace Corvane
