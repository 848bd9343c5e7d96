#pragma once
#include "services/persistence/server/ServerResponse.h"

namespace Corvane::Server {

/// An answer that is a saved game instead of JSON, if there is one. The header "Signature" has to fit to it.
class BackupResponse : public ServerResponse {
 public:
  BackupResponse(const engine::HttpRequest::Answer& answer);  // NOLINT: it stands for the answer

  bool IsSuccess() const { return isSuccess_; }  // also without a saved game
  const std::string& Data() const { return backup_; }
  /// A success that the server has really told: it says that there is no saved game, or the signature fits.
  bool IsTrusted() const;
  /// The saved game is of no use.
  void Refuse() { isSuccess_ = false; }

 private:
  bool isForged_;  // what it says in JSON
  bool isSuccess_ = false;
  std::string backup_;
};

class LoginResponse : public BackupResponse {
 public:
  LoginResponse(const engine::HttpRequest::Answer& answer);  // NOLINT: the same
};
using CloudDownloadResponse = BackupResponse;

}  // namespace Corvane::Server
