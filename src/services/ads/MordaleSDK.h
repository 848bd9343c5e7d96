#pragma once
#include <string>

/// The publisher's part of the game as a whole.
namespace MordaleSDK {

/// From then on the partner's answers reach MordaleAdvertDelegate and MordalePaymentDelegate.
void initSDK();
bool initialized();
void setLogDebug(bool value);
/// What that was set to.
bool isDebuggable();

}  // namespace MordaleSDK

/// What stands in the package for this edition of the game; empty where there is nothing.
namespace MordaleConfig {

std::string getAPPID();
std::string getAPPKEY();
std::string getIdForSplash();
std::string getIdForVideo();
std::string getIdForInterstitial();
std::string getIdForBanner();
std::string getIdForAnalytic();
std::string getChannel();

}  // namespace MordaleConfig
