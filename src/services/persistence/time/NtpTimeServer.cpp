#include "services/persistence/time/NtpTimeServer.h"

#include <chrono>
#include <future>
#include <random>
#include <stdexcept>
#include <thread>

#include "engine/platform/Datagram.h"
#include "utility/runtime/Logger.h"

namespace Corvane {

using engine::DateTime;
using engine::TimeSpan;

namespace {

constexpr std::size_t kPacketSize = 48, kOriginTime = 24, kTransmitTime = 40, kTimeSize = 8;

std::uint32_t ReadWord(std::string_view bytes, std::size_t at) {
  std::uint32_t word = 0;
  for (std::size_t i = at; i < at + 4; ++i) word = word << 8 | static_cast<std::uint8_t>(bytes[i]);
  return word;
}

DateTime GetTime(const std::string& server, std::uint16_t port) {
  std::string question(kPacketSize, '\0');
  question[0] = 0x1B;  // version 3, from a client
  std::random_device random;
  for (std::size_t i = 0; i < kTimeSize; ++i) question[kTransmitTime + i] = static_cast<char>(random());
  const std::string answer = engine::AskByDatagram(server, port, question, NtpTimeServer::Timeout);
  if (answer.size() < kPacketSize) throw std::runtime_error(server + ": the answer is too short");
  const int leap = static_cast<std::uint8_t>(answer[0]) >> 6, mode = answer[0] & 7, stratum = answer[1];
  if (answer.compare(kOriginTime, kTimeSize, question, kTransmitTime, kTimeSize) != 0) {
    throw std::runtime_error(server + ": the answer is to another question");
  }
  if (leap == 3 || mode != 4 || stratum < 1 || stratum > 15) {
    throw std::runtime_error(server + ": the answer is none of a server that knows the time");
  }
  std::uint64_t seconds = ReadWord(answer, kTransmitTime);
  const std::uint64_t fraction = ReadWord(answer, kTransmitTime + 4);
  if (seconds == 0 && fraction == 0) throw std::runtime_error(server + ": the answer has no time");
  // The count began in 1900 and starts anew in 2036.
  if (seconds < 0x8000'0000) seconds += std::uint64_t{1} << 32;
  const std::uint64_t milliseconds = seconds * 1000 + (fraction * 1000 >> 32);
  return DateTime::Of(1900, 1, 1, 0, 0, 0, engine::DateKind::Utc) +
         TimeSpan{static_cast<std::int64_t>(milliseconds) * TimeSpan::kTicksPerMillisecond};
}

}  // namespace

TimeTask NtpTimeServer::GetTimeAsync() {
  // The thread is left alone: the game can end without waiting for it.
  std::packaged_task<DateTime()> query([server = server_, port = port_] { return GetTime(server, port); });
  const auto answer = query.get_future().share();
  std::thread(std::move(query)).detach();
  return [answer]() -> std::optional<DateTime> {
    if (answer.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return {};
    try {
      return answer.get();
    } catch (const std::exception& error) {
      Logger::Error<NtpTimeServer>("{0}\n{1}", error.what(), engine::TypeName(typeid(error)));
      return kNoTime;
    }
  };
}

}  // namespace Corvane
