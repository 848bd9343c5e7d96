#include "services/persistence/server/Client.h"

#include "utility/runtime/Executor.h"

namespace Corvane::Server {

void Client::GetChinaCurrentEvent(
    std::function<void(std::optional<std::vector<EventResponseData>>)> onCompleted) {
  // There are none yet.
  Executor::Instance()->Delay(
      0, [onCompleted = std::move(onCompleted)] { onCompleted(std::vector<EventResponseData>()); });
}

}  // namespace Corvane::Server
