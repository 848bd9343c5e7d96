#pragma once
#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <string>
#include <utility>

/// A connection to a server on this machine, from any of its many addresses.
class TestClient {
 public:
  explicit TestClient(int port, const char* from = "127.0.0.1") : socket_(socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in address = Address(from, 0);
    bind(socket_, reinterpret_cast<sockaddr*>(&address), sizeof address);
    address = Address("127.0.0.1", port);
    isConnected_ = connect(socket_, reinterpret_cast<sockaddr*>(&address), sizeof address) == 0;
  }
  TestClient(TestClient&& other) noexcept
      : socket_(std::exchange(other.socket_, -1)), isConnected_(other.isConnected_) {}
  ~TestClient() { close(socket_); }

  bool IsConnected() const { return isConnected_; }
  void Send(const std::string& text) const { send(socket_, text.data(), text.size(), MSG_NOSIGNAL); }
  ssize_t Read(char* bytes, std::size_t size) const { return recv(socket_, bytes, size, 0); }
  /// All that comes until the server ends it.
  std::string Receive() const {
    std::string answer;
    char part[65536];
    for (ssize_t size; (size = Read(part, sizeof part)) > 0;) {
      answer.append(part, static_cast<std::size_t>(size));
    }
    return answer;
  }
  std::string Ask(const std::string& question) const {
    Send(question);
    return Receive();
  }

 private:
  static sockaddr_in Address(const char* host, int port) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_port = htons(static_cast<std::uint16_t>(port));
    inet_pton(AF_INET, host, &address.sin_addr);
    return address;
  }

  int socket_;
  bool isConnected_ = false;
};
