#pragma once
#include <string>

#include "services/persistence/server/host/ErrorCode.h"

namespace Corvane::Server {

class ServerResponse;

/// What became of a question to the server.
struct ResponseData {
  ResponseData() = default;
  explicit ResponseData(const ServerResponse& response);
  /// A success without a server.
  static ResponseData CreateFakeResponseData();

  bool IsSuccess = false;
  bool IsError = false;         // the server has refused
  bool IsNetworkError = false;  // nobody has answered
  std::string NetworkError;
  Server::ErrorCode ErrorCode = Server::ErrorCode::NoError;
  std::string ErrorMessage;

  bool AnyError() const { return IsError || IsNetworkError; }
};

}  // namespace Corvane::Server
