/*
 * Sends one question over UDP and waits for one answer. The host name is looked up first, then a
 * socket is connected, given a time limit and used once; a failure on the way throws with the host
 * in its message.
 */
#include "engine/platform/Datagram.h"

#include <netdb.h>
#include <sys/socket.h>
#include <sys/time.h>
#include <unistd.h>

#include <cerrno>
#include <memory>
#include <stdexcept>
#include <system_error>

namespace engine {

namespace {

struct Socket {
  int number = ::socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC, 0);
  ~Socket() {
    if (number >= 0) ::close(number);
  }
};

void Check(ssize_t result, const std::string& host) {
  // Reads errno, so it must directly follow the call that it checks.
  if (result < 0) throw std::system_error(errno, std::generic_category(), host);
}

}  // namespace

std::string AskByDatagram(const std::string& host, std::uint16_t port, std::string_view question,
                          int milliseconds) {
  addrinfo wanted{};
  wanted.ai_family = AF_INET;
  wanted.ai_socktype = SOCK_DGRAM;
  addrinfo* found = nullptr;
  const int error = ::getaddrinfo(host.c_str(), std::to_string(port).c_str(), &wanted, &found);
  if (error) throw std::runtime_error(host + ": " + ::gai_strerror(error));
  const std::unique_ptr<addrinfo, decltype(&::freeaddrinfo)> address(found, &::freeaddrinfo);

  const Socket socket;
  Check(socket.number, host);
  // Connecting sends nothing, but lets `send` go without an address and `recv` take datagrams from
  // this address only.
  Check(::connect(socket.number, address->ai_addr, address->ai_addrlen), host);
  // 1500 milliseconds become 1 second and 500000 microseconds.
  const timeval limit{milliseconds / 1000, milliseconds % 1000 * 1000};
  Check(::setsockopt(socket.number, SOL_SOCKET, SO_RCVTIMEO, &limit, sizeof limit), host);
  Check(::send(socket.number, question.data(), question.size(), 0), host);
  // A longer answer is cut off at 2048 bytes.
  std::string answer(2048, '\0');
  const ssize_t size = ::recv(socket.number, answer.data(), answer.size(), 0);
  Check(size, host);
  answer.resize(static_cast<std::size_t>(size));
  return answer;
}

}  // namespace engine
