#include "services/persistence/server/BackupResponse.h"

#include "services/persistence/server/host/CryptoUtils.h"
#include "utility/runtime/Logger.h"

namespace Corvane::Server {

BackupResponse::BackupResponse(const engine::HttpRequest::Answer& answer)
    : ServerResponse(answer), isForged_(!validSignature_) {
  validSignature_ = false;
  if (IsNetworkError()) return;
  if (ErrorCode() == Server::ErrorCode::ErrorBackupNotFound) {
    isSuccess_ = true;
    return;
  }
  isSuccess_ = !IsError();
  const std::string signature = answer.Header("Signature");
  if (!isSuccess_ || ServerResponse::IsSuccess() || signature.empty() || CryptoUtils::SessionKey().empty()) {
    return;
  }
  validSignature_ = !answer.body.empty() && CryptoUtils::Sign(answer.body) == signature;
  if (validSignature_) backup_ = answer.body;
}

bool BackupResponse::IsTrusted() const {
  const bool isPlain = ServerResponse::IsSuccess() || ErrorCode() == Server::ErrorCode::ErrorBackupNotFound;
  return isSuccess_ && (isPlain ? !isForged_ : validSignature_);
}

LoginResponse::LoginResponse(const engine::HttpRequest::Answer& answer) : BackupResponse(answer) {
  if (ErrorCode() == Server::ErrorCode::ErrorBackupNotFound) {
    Logger::ServerLogError<LoginResponse>("Cloud backup is not found!");
  }
}

}  // namespace Corvane::Server
