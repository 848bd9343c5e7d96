#pragma once
#include <cstdint>

namespace Corvane::Server {

/// Why the server refuses. The numbers travel.
enum class ErrorCode : std::int32_t {
  NoError = 0,
  ErrorUnknown = 1,
  ErrorInvalidRequest = 2,
  ErrorInvalidParams = 3,
  ErrorServerError = 4,
  ErrorRequestNotPermittedInReleaseMode = 5,
  ErrorUserNotFound = 100,
  ErrorUserExisted = 101,
  ErrorSessionExpired = 102,
  ErrorSessionNotFound = 103,
  ErrorSessionKeyNotFound = 104,
  ErrorInvalidSignature = 105,
  ErrorNotAuthenticated = 106,
  ErrorBackupNotFound = 200,
  ErrorUserRecordExisted = 300,
  ErrorUserRecordNotExisted = 301,
  ErrorUserEventClaimed = 302,
  ErrorCurrentEventNotExisted = 303,
  ErrorEventNotExisted = 304,
  ErrorEventNotInTime = 305,
  ErrorEventNotEnded = 306,
};

}  // namespace Corvane::Server
