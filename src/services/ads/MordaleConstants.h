#pragma once
#include <cstdint>

#include "engine/reflect/Type.h"

/// What the publisher's numbers mean.
namespace MordaleConstants {

enum class AdEvent : std::int32_t {
  AdEventLoadFail = -1,
  AdEventClose = 0,
  AdEventClick = 2,
  AdEventLoaded = 3,
  AdEventShowSuccess = 4,
  AdEventShowFail = 5,
  AdEventPurchase = 6,
};
DESCRIBED_ENUM(AdEvent, AdEventLoadFail, AdEventClose, AdEventClick, AdEventLoaded, AdEventShowSuccess,
               AdEventShowFail, AdEventPurchase)

enum class PaymentEvent : std::int32_t { PaymentSUCCESS = 1, PaymentFAILED = -1, PaymentCANCEL = -2 };
DESCRIBED_ENUM(PaymentEvent, PaymentSUCCESS, PaymentFAILED, PaymentCANCEL)

// His other numbers. The game needs none of them.
inline constexpr const char* LIB_NAME = "__Internal";
inline constexpr std::int32_t RUSULT_CODE_SUCCESS = 1;
inline constexpr std::int32_t RUSULT_CODE_FAILED = 0;
inline constexpr std::int32_t RUSULT_CODE_CANCEL = 2;
inline constexpr std::int32_t RUSULT_CODE_OMISSIVE = 4;

// What the listener is told about.
inline constexpr std::int32_t MordaleSDK_ResulType_Interstitial = 1002;
inline constexpr std::int32_t MordaleSDK_ResulType_Video = 1003;
inline constexpr std::int32_t MordaleSDK_ResulType_SENSITIVE_WORDS = 1005;
inline constexpr std::int32_t MordaleSDK_ResulType_Banner = 1006;
inline constexpr std::int32_t MordaleSDK_ResulType_Native = 1007;
inline constexpr std::int32_t MordaleSDK_ResulType_PAY = 2001;
inline constexpr std::int32_t MordaleSDK_ResulType_MISSMORDER = 2002;
inline constexpr std::int32_t MordaleSDK_ResulType_PRODUCTLIST = 2003;

}  // namespace MordaleConstants
