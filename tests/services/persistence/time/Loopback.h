/*
 * Plays the far end of a connection on this machine, so that code which talks to a server can be
 * tested over real sockets. The constructor binds a free port and starts a thread that waits for
 * callers, counts them and sends the prepared answer until the destructor stops it. HttpAnswer and
 * NtpAnswer make the bytes for the two kinds.
 */
#pragma once
#include <arpa/inet.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <stdexcept>
#include <string>
#include <thread>

/// A server on this machine that gives every caller the same answer. A datagram also says to which question,
/// unless it names another.
class Loopback {
 public:
  enum class Kind { Http, Datagram };

  // `kind_` has to be declared before `socket_`, because Type() reads it to create the socket. The
  // thread starts last, when everything that Serve uses is ready.
  Loopback(Kind kind, std::string answer)
      : kind_(kind), answer_(std::move(answer)), socket_(socket(AF_INET, Type(), 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    auto* generic = reinterpret_cast<sockaddr*>(&address);
    // The port was left at 0, which lets the system choose a free one; getsockname then tells
    // which.
    if (bind(socket_, generic, size) || getsockname(socket_, generic, &size))
      throw std::runtime_error("no port");
    if (kind == Kind::Http) listen(socket_, 8);
    port_ = ntohs(address.sin_port);
    thread_ = std::thread([this] { Serve(); });
  }
  ~Loopback() {
    // The order matters: the thread leaves its loop within one poll, and only after the join may
    // the socket it uses be closed.
    stop_ = true;
    thread_.join();
    close(socket_);
  }
  std::uint16_t Port() const { return port_; }
  std::string Url() const { return "http://127.0.0.1:" + std::to_string(port_) + "/time"; }
  int Calls() const { return calls_; }

 private:
  int Type() const { return kind_ == Kind::Http ? SOCK_STREAM : SOCK_DGRAM; }

  void Serve() {
    char request[4096];
    while (!stop_) {
      pollfd waiting{socket_, POLLIN, 0};
      // Gives up after 5 milliseconds so that a request to stop is noticed even if nobody calls.
      if (poll(&waiting, 1, 5) <= 0) continue;
      // Counted before the answer goes out, so a caller that has its answer is already in Calls().
      ++calls_;
      if (kind_ == Kind::Http) {
        const int caller = accept(socket_, nullptr, nullptr);
        // The request is read before the answer, as closing a TCP socket with unread data can
        // reset the connection. MSG_NOSIGNAL keeps a caller that has hung up from ending the
        // process.
        if (recv(caller, request, sizeof request, 0) > 0)
          send(caller, answer_.data(), answer_.size(), MSG_NOSIGNAL);
        close(caller);
      } else {
        sockaddr_in caller{};
        socklen_t size = sizeof caller;
        auto* generic = reinterpret_cast<sockaddr*>(&caller);
        recvfrom(socket_, request, sizeof request, 0, generic, &size);
        std::string answer = answer_;
        // An NTP client knows its answer by the origin time in bytes 24 to 31, which must repeat
        // bytes 40 to 47 of its question. An answer that has byte 24 set already goes out as it
        // is.
        if (answer.size() >= 48 && answer[24] == 0) answer.replace(24, 8, request + 40, 8);
        sendto(socket_, answer.data(), answer.size(), 0, generic, size);
      }
    }
  }

  Kind kind_;
  std::string answer_;
  int socket_;
  std::uint16_t port_ = 0;
  std::atomic<bool> stop_ = false;
  std::atomic<int> calls_ = 0;
  std::thread thread_;
};

inline std::string HttpAnswer(std::string_view body, std::string_view status = "200 OK") {
  return std::string("HTTP/1.1 ").append(status) + "\r\nContent-Length: " + std::to_string(body.size()) +
         "\r\nConnection: close\r\n\r\n" + std::string(body);
}

/// What a server of the Network Time Protocol sends at that moment.
inline std::string NtpAnswer(std::uint32_t seconds, std::uint32_t fraction) {
  std::string packet(48, '\0');
  // In bits 00 011 100: no leap warning, version 3, mode 4.
  packet[0] = 0x1C;  // a server, which
  packet[1] = 2;     // has asked one that has a clock
  for (int i = 0; i < 4; ++i) {
    // Network order, highest byte first: 0x01020304 is written as 1, 2, 3, 4.
    packet[40 + i] = static_cast<char>(seconds >> (24 - 8 * i));
    packet[44 + i] = static_cast<char>(fraction >> (24 - 8 * i));
  }
  return packet;
}
