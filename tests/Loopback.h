#pragma once
#include <arpa/inet.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <cstdlib>
#include <functional>
#include <stdexcept>
#include <string>
#include <thread>

/// A server on this machine. A datagram also says which question it answers, unless it names another.
class Loopback {
 public:
  enum class Kind { Http, Datagram, Silent };
  using Answer = std::function<std::string(const std::string& question)>;

  Loopback(Kind kind, const std::string& answer)
      : Loopback(kind, [answer](const std::string&) { return answer; }) {}
  Loopback(Kind kind, Answer answer)
      : kind_(kind), answer_(std::move(answer)), socket_(socket(AF_INET, Type(), 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    auto* generic = reinterpret_cast<sockaddr*>(&address);
    if (bind(socket_, generic, size) || getsockname(socket_, generic, &size))
      throw std::runtime_error("no port");
    if (kind != Kind::Datagram) listen(socket_, 8);
    port_ = ntohs(address.sin_port);
    thread_ = std::thread([this] { Serve(); });
  }
  ~Loopback() {
    stop_ = true;
    thread_.join();
    close(socket_);
  }
  std::uint16_t Port() const { return port_; }
  std::string Url() const { return "http://127.0.0.1:" + std::to_string(port_) + "/time"; }
  int Calls() const { return calls_; }

 private:
  int Type() const { return kind_ == Kind::Datagram ? SOCK_DGRAM : SOCK_STREAM; }

  /// Up to the end of its body, if it has one.
  static std::string ReadQuestion(int caller) {
    std::string question;
    for (;;) {
      const std::size_t end = question.find("\r\n\r\n"), length = question.find("Content-Length: ");
      const long body = length == question.npos ? 0 : std::atol(question.c_str() + length + 16);
      if (end != question.npos && question.size() >= end + 4 + static_cast<std::size_t>(body))
        return question;
      char part[4096];
      const ssize_t size = recv(caller, part, sizeof part, 0);
      if (size <= 0) return question;
      question.append(part, static_cast<std::size_t>(size));
    }
  }

  void Serve() {
    char request[4096];
    while (!stop_ && kind_ != Kind::Silent) {
      pollfd waiting{socket_, POLLIN, 0};
      if (poll(&waiting, 1, 5) <= 0) continue;
      ++calls_;
      if (kind_ == Kind::Http) {
        const int caller = accept(socket_, nullptr, nullptr);
        const std::string answer = answer_(ReadQuestion(caller));
        send(caller, answer.data(), answer.size(), MSG_NOSIGNAL);
        close(caller);
      } else {
        sockaddr_in caller{};
        socklen_t size = sizeof caller;
        auto* generic = reinterpret_cast<sockaddr*>(&caller);
        recvfrom(socket_, request, sizeof request, 0, generic, &size);
        std::string answer = answer_({});
        if (answer.size() >= 48 && answer[24] == 0) answer.replace(24, 8, request + 40, 8);
        sendto(socket_, answer.data(), answer.size(), 0, generic, size);
      }
    }
  }

  Kind kind_;
  Answer answer_;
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
  packet[0] = 0x1C;  // a server, which
  packet[1] = 2;     // has asked one that has a clock
  for (int i = 0; i < 4; ++i) {
    packet[40 + i] = static_cast<char>(seconds >> (24 - 8 * i));
    packet[44 + i] = static_cast<char>(fraction >> (24 - 8 * i));
  }
  return packet;
}
