#pragma once
#include "services/persistence/time/ITimeServer.h"

namespace Corvane {

/// Asks a web address that answers `{"t": "<seconds since 1970>"}`.
class AdhocTimeServer : public ITimeServer {
 public:
  static constexpr engine::DateTime InvalidDateTime = kNoTime;  // what it answers when it has failed

  explicit AdhocTimeServer(std::string endPoint) : endPoint_(std::move(endPoint)) {}
  std::string Name() const override { return endPoint_; }
  TimeTask GetTimeAsync() override;

 private:
  std::string endPoint_;
};

}  // namespace Corvane
