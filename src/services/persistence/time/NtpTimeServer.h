#pragma once
#include <cstdint>

#include "services/persistence/time/ITimeServer.h"

namespace Corvane {

/// Asks a server of the Network Time Protocol, in its simple form.
class NtpTimeServer : public ITimeServer {
 public:
  static constexpr int Timeout = 3000;  // milliseconds

  explicit NtpTimeServer(std::string server, std::uint16_t port = 123)
      : server_(std::move(server)), port_(port) {}
  std::string Name() const override { return server_; }
  TimeTask GetTimeAsync() override;

 private:
  std::string server_;
  std::uint16_t port_;
};

}  // namespace Corvane
