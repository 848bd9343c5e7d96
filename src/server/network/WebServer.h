#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "server/network/Fields.h"

namespace Corvane::Server {

/// Answers questions over HTTP, one on each connection. Whoever is slow, or says nothing, costs little and
/// holds up nobody: a whole question has to arrive within some seconds, and no address has more than its
/// share of the connections and of the memory for what they carry.
class WebServer {
 public:
  struct Question {
    std::string authorization;
    Fields fields;  // of the address, and of what was posted
    /// False once he has hung up, or has waited for longer than the game does.
    std::function<bool()> isAwaited;
  };
  struct Answer {
    std::string body = {};
    int status = 200;
    std::string type = "application/json";
    std::string signature = {};  // a header of that name, unless it is empty
  };
  struct Route {
    std::string path = {};  // with the slash
    std::function<Answer(Question&)> answer = {};
    bool isPost = false;
    std::size_t largest = 0;  // bytes that can be posted
    bool waits = false;  // for a disk or for others: another thread answers, or it is 503 after some seconds
  };
  struct Place {
    std::string host = "127.0.0.1";
    int port = 0;                            // 0 takes a free one
    std::string certificate = {}, key = {};  // files in PEM; with them it speaks HTTPS
    std::string balancer = {};  // the address of one that tells for whom it asks, in X-Forwarded-For
  };

  /// Throws when nobody can be served there. `answer` of the routes can be called by several threads at once.
  WebServer(const Place& place, std::vector<Route> routes);
  /// Answers what has been asked, and nothing more.
  ~WebServer();

  int Port() const;

 private:
  class Host;
  class Connection;
  std::unique_ptr<Host> host_;
};

}  // namespace Corvane::Server
