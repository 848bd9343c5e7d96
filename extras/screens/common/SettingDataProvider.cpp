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
  type.Property<&Settings::FirstInstalledVersion>("FirstInstalledVersion");
  type.Property<&Settings::CurrentVersion>("CurrentVersion");
  type.Property<&Settings::PreviousVersion>("PreviousVersion");
  type.Property<&Settings::GameUpdated>("GameUpdated");
  type.Property<&Settings::GameFirstLaunch>("GameFirstLaunch");
  type.Property<&Settings::VersionCode>("VersionCode");
  type.Property<&Settings::VersionName>("VersionName");
  type.Property<&Settings::VersionString>("VersionString");
  type.Property<&Settings::LaunchCount>("LaunchCount");
  type.Property<&Settings::InstallTimeTicks>("InstallTimeTicks");
  type.Property<&Settings::InstallTime>("InstallTime");
  type.Property<&Settings::HoursSinceInstall>("HoursSinceInstall");
  type.Property<&Settings::DaysSinceInstall>("DaysSinceInstall");
  type.Property<&Settings::Os>("Os");
  type.Property<&Settings::DeviceId>("DeviceId");
  type.Property<&Settings::DeviceModel>("DeviceModel");
  type.Property<&Settings::NetworkTime>("NetworkTime");
  type.Property<&Settings::IapDisplay>("IapDisplay");
  type.Property<&Chosen<&Settings::MusicVolume>>("MusicVolume");
  type.Property<&Chosen<&Settings::SfxVolume>>("SfxVolume");
  type.Property<&Chosen<&Settings::MusicEnabled>>("MusicEnabled");
  type.Property<&Chosen<&Settings::SfxEnabled>>("SfxEnabled");
  type.Property<&Chosen<&Settings::Sfx3DEnabled>>("Sfx3DEnabled");
  type.Property<&Chosen<&Settings::VibrateEnabled>>("VibrateEnabled");
  type.Property<&Chosen<&Settings::NotificationEnabled>>("NotificationEnabled");
  type.Property<&Settings::IrritatingPopup>("IrritatingPopup");
  type.Property<&Settings::LoadCloudSave>("LoadCloudSave");
  type.Property<&Settings::PurchasingEnable>("PurchasingEnable");
  type.Property<&Settings::BoughtNoAdsChina>("BoughtNoAdsChina");
  type.Property<&Settings::Rated>("Rated");
  type.Property<&Settings::Taps>("Taps");
}
const engine::Type* SettingDataProvider::GetDataType() const { return &engine::TypeOf<SettingValues>(); }

}  // namespace Corvane
