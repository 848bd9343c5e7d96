#include "server/network/WebServer.h"

#include <sys/resource.h>

#include <boost/asio.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <mutex>
#include <unordered_map>

#include "engine/object/Log.h"
#include "engine/text/Format.h"

namespace Corvane::Server {

namespace {

namespace net = boost::asio;
namespace http = boost::beast::http;
using boost::system::error_code;
using net::ip::tcp;
using namespace std::chrono_literals;

constexpr auto kQuestion = 10s, kAnswer = 30s, kFarewell = 2s;
constexpr std::size_t kWorkers = 64;  // most of them wait
constexpr std::size_t kMostPosted = std::size_t{256} << 20;
constexpr std::size_t kShares = 8;  // no address has more than such a part

const error_code kNonsense = http::error::bad_method;

constexpr std::string_view kGoOn = "HTTP/1.1 100 Continue\r\n\r\n";

std::string_view View(boost::beast::string_view text) { return {text.data(), text.size()}; }

/// Raises the limit for open files as far as it goes, and leaves some of them to others.
std::size_t MostConnections() {
  rlimit limit{};
  getrlimit(RLIMIT_NOFILE, &limit);
  limit.rlim_cur = limit.rlim_max;
  setrlimit(RLIMIT_NOFILE, &limit);
  return std::min<std::size_t>(limit.rlim_cur, 1 << 20) - 200;
}

/// What belongs to one household or machine counts as one.
std::string AddressOf(const tcp::socket& socket) {
  error_code gone;
  const net::ip::address address = socket.remote_endpoint(gone).address();
  if (!address.is_v6()) return address.to_string();
  const auto bytes = address.to_v6().to_bytes();
  return {bytes.begin(), bytes.begin() + 8};
}

void LogRefusal(int status, const char* why) {
  engine::LogWarning(engine::Format("Question refused, {0}: {1}", status, why));
}

}  // namespace

// ---- all connections

class WebServer::Host {
 public:
  Host(const Place& place, std::vector<Route> routes);
  /// Returns when all is answered that has been asked.
  void End();

  const Route* Find(http::verb method, std::string_view path) const;
  /// False when the address, or all of them, would have too much.
  bool Take(const std::string& address, std::size_t connections, std::size_t bytes);
  void GiveBack(const std::string& address, std::size_t connections, std::size_t bytes);
  void Forget(Connection* connection);

  std::optional<net::ssl::context> secrets;  // of HTTPS

 private:
  struct Share {
    std::size_t connections = 0, bytes = 0;
  };
  void Accept();
  void Welcome(tcp::socket socket);

  const std::vector<Route> routes_;
  const std::size_t mostConnections_ = MostConnections();
  std::mutex mutex_;  // for what follows
  bool isEnding_ = false;
  Share all_;
  std::unordered_map<std::string, Share> shares_;  // by address
  std::unordered_map<Connection*, std::weak_ptr<Connection>> connections_;

 public:  // these end first
  net::thread_pool network{std::max(1u, std::thread::hardware_concurrency())}, workers{kWorkers};
  tcp::acceptor acceptor{net::make_strand(network)};
};

// ---- one connection: it lives as long as something is to come

class WebServer::Connection : public std::enable_shared_from_this<Connection> {
 public:
  Connection(Host& host, tcp::socket socket, std::string address)
      : host_(host),
        socket_(std::move(socket)),
        deadline_(socket_.get_executor()),
        address_(std::move(address)) {}
  ~Connection() {
    host_.Forget(this);
    host_.GiveBack(address_, 1, posted_);
  }

  /// All but the destructor runs there.
  auto Executor() { return socket_.get_executor(); }
  void Begin() {
    EndAfter(kQuestion);
    if (!host_.secrets) return ReadHead();
    // Whoever says nothing needs no memory for secrets.
    socket_.async_wait(tcp::socket::wait_read, Then(&Connection::ShakeHands));
  }
  /// Nobody waits for a question any more.
  void Hurry() {
    if (!isAsked_) Close();
  }

 private:
  /// What comes when the network has done its part, unless that has failed: then nothing holds the connection
  /// any more.
  struct Step {
    void operator()(const error_code& error, std::size_t /*bytes*/ = 0) const {
      if (!error) return (self.get()->*next)();
      if (error.category() == kNonsense.category() && error != http::error::end_of_stream &&
          error != http::error::partial_message) {
        self->Refuse(400, "That is no question");
      }
    }
    std::shared_ptr<Connection> self;
    void (Connection::*next)();
  };
  Step Then(void (Connection::*next)()) { return {shared_from_this(), next}; }
  template <class F> void WithStream(const F& f) { secure_ ? f(*secure_) : f(socket_); }

  void EndAfter(std::chrono::seconds time) {
    deadline_.expires_after(time);
    deadline_.async_wait([weak = weak_from_this()](const error_code& error) {
      const auto self = error ? nullptr : weak.lock();
      if (!self || self->deadline_.expiry() > std::chrono::steady_clock::now()) return;
      if (!self->isAsked_) LogRefusal(408, "It takes too long");
      self->Close();
    });
  }
  void Close() {
    error_code ignored;
    socket_.close(ignored);
  }

  void ShakeHands() {
    secure_.emplace(socket_, *host_.secrets);
    secure_->async_handshake(net::ssl::stream_base::server, Then(&Connection::ReadHead));
  }
  void ReadHead() {
    parser_.body_limit(std::numeric_limits<std::uint64_t>::max());  // ReadBody knows it
    WithStream([this](auto& stream) {
      http::async_read_header(stream, buffer_, parser_, Then(&Connection::ReadBody));
    });
  }

  void ReadBody() {
    const auto& head = parser_.get();
    const auto length = parser_.content_length();
    route_ = host_.Find(head.method(), Path());
    if (!route_) return Refuse(404, "There is no such thing");
    if (parser_.chunked() || head.count(http::field::content_encoding) || (route_->isPost && !length)) {
      return Refuse(411, "Its size is unknown");
    }
    if (length.value_or(0) > route_->largest) return Refuse(413, "It is too large");
    if (!host_.Take(address_, 0, length.value_or(0))) return Refuse(503, "There is too much to do");
    posted_ = length.value_or(0);
    if (!boost::beast::iequals(head[http::field::expect], "100-continue")) return ReadRest();
    WithStream(
        [this](auto& stream) { net::async_write(stream, net::buffer(kGoOn), Then(&Connection::ReadRest)); });
  }
  void ReadRest() {
    WithStream(
        [this](auto& stream) { http::async_read(stream, buffer_, parser_, Then(&Connection::BeAsked)); });
  }

  void BeAsked() {
    isAsked_ = true;
    if (!route_->waits) return Say(Answer());
    EndAfter(kAnswer);
    net::post(host_.workers, [self = shared_from_this()] {
      net::post(self->Executor(),
                [self, answer = self->Answer()]() mutable { self->Say(std::move(answer)); });
    });
  }
  WebServer::Answer Answer() {
    const auto& asked = parser_.get();
    Question question{std::string(asked[http::field::authorization]), {}};
    try {
      ReadLine(Target().substr(std::min(Target().size(), Path().size() + 1)), question.fields);
      if (posted_ > 0) {
        ReadForm(View(asked[http::field::content_type]), asked.body(), question.fields);
      }
    } catch (const std::invalid_argument& error) {
      LogRefusal(400, error.what());
      return {.status = 400};
    }
    return route_->answer(question);
  }

  void Refuse(int status, const char* why) {
    isAsked_ = isRefused_ = true;
    LogRefusal(status, why);
    Say({.status = status});
  }
  void Say(WebServer::Answer answer) {
    answer_.result(static_cast<unsigned>(answer.status));
    if (!answer.body.empty()) answer_.set(http::field::content_type, answer.type);
    if (!answer.signature.empty()) answer_.set("Signature", answer.signature);
    answer_.keep_alive(false);
    answer_.body() = std::move(answer.body);
    answer_.prepare_payload();
    if (parser_.get().method() == http::verb::head) answer_.body().clear();
    EndAfter(kAnswer);
    WithStream([this](auto& stream) { http::async_write(stream, answer_, Then(&Connection::Leave)); });
  }

  void Leave() {
    error_code ignored;
    socket_.shutdown(tcp::socket::shutdown_send, ignored);
    if (!isRefused_) return;
    // Who is still sending would otherwise lose the answer.
    EndAfter(kFarewell);
    Ignore();
  }
  void Ignore() {
    buffer_.clear();
    socket_.async_read_some(buffer_.prepare(4096), Then(&Connection::Ignore));
  }

  std::string_view Target() const { return View(parser_.get().target()); }
  std::string_view Path() const { return Target().substr(0, Target().find('?')); }

  Host& host_;
  tcp::socket socket_;
  std::optional<net::ssl::stream<tcp::socket&>> secure_;
  net::steady_timer deadline_;
  const std::string address_;
  boost::beast::flat_buffer buffer_;
  http::request_parser<http::string_body> parser_;
  http::response<http::string_body> answer_;
  const Route* route_ = nullptr;
  std::size_t posted_ = 0;  // bytes that it may carry
  bool isAsked_ = false, isRefused_ = false;
};

// ---- all connections

WebServer::Host::Host(const Place& place, std::vector<Route> routes) : routes_(std::move(routes)) {
  if (!place.certificate.empty()) {
    secrets.emplace(net::ssl::context::tls_server);
    secrets->set_options(net::ssl::context::no_tlsv1 | net::ssl::context::no_tlsv1_1);
    secrets->use_certificate_chain_file(place.certificate);
    secrets->use_private_key_file(place.key, net::ssl::context::pem);
  }
  const tcp::endpoint where =
      *tcp::resolver(network).resolve(place.host, std::to_string(place.port), tcp::resolver::passive).begin();
  acceptor.open(where.protocol());
  acceptor.set_option(tcp::acceptor::reuse_address(true));
  acceptor.bind(where);
  acceptor.listen();
  Accept();
}

void WebServer::Host::Accept() {
  acceptor.async_accept(net::make_strand(network), [this](const error_code& error, tcp::socket socket) {
    if (!acceptor.is_open()) return;
    if (error) {
      engine::LogError("Nobody can connect: " + error.message());
      std::this_thread::sleep_for(10ms);
    } else {
      Welcome(std::move(socket));
    }
    Accept();
  });
}

void WebServer::Host::Welcome(tcp::socket socket) {
  const std::string address = AddressOf(socket);
  if (!Take(address, 1, 0)) return LogRefusal(503, "There are too many connections");
  const auto connection = std::make_shared<Connection>(*this, std::move(socket), address);
  {
    const std::lock_guard lock(mutex_);
    if (isEnding_) return;
    connections_.emplace(connection.get(), connection);
  }
  net::post(connection->Executor(), [connection] { connection->Begin(); });
}

bool WebServer::Host::Take(const std::string& address, std::size_t connections, std::size_t bytes) {
  const auto fits = [&](const Share& share, std::size_t part) {
    return share.connections + connections <= mostConnections_ / part &&
           share.bytes + bytes <= kMostPosted / part;
  };
  const std::lock_guard lock(mutex_);
  Share& share = shares_[address];
  if (!fits(all_, 1) || !fits(share, kShares)) return false;
  for (Share* one : {&all_, &share}) {
    one->connections += connections;
    one->bytes += bytes;
  }
  return true;
}

void WebServer::Host::GiveBack(const std::string& address, std::size_t connections, std::size_t bytes) {
  const std::lock_guard lock(mutex_);
  Share& share = shares_[address];
  for (Share* one : {&all_, &share}) {
    one->connections -= connections;
    one->bytes -= bytes;
  }
  if (share.connections == 0) shares_.erase(address);
}

void WebServer::Host::Forget(Connection* connection) {
  const std::lock_guard lock(mutex_);
  connections_.erase(connection);
}

const WebServer::Route* WebServer::Host::Find(http::verb method, std::string_view path) const {
  const bool isPost = method == http::verb::post;
  if (!isPost && method != http::verb::get && method != http::verb::head) return nullptr;
  const auto found = std::find_if(routes_.begin(), routes_.end(), [&](const Route& route) {
    return route.isPost == isPost && route.path == path;
  });
  return found == routes_.end() ? nullptr : &*found;
}

void WebServer::Host::End() {
  net::post(acceptor.get_executor(), [this] { acceptor.close(); });
  std::vector<std::shared_ptr<Connection>> open;
  {
    const std::lock_guard lock(mutex_);
    isEnding_ = true;
    for (const auto& [address, connection] : connections_) open.push_back(connection.lock());
  }
  for (const auto& connection : open) {
    if (connection) net::post(connection->Executor(), [connection] { connection->Hurry(); });
  }
  open.clear();
  network.join();
  workers.join();
}

// ---- what others see of it

WebServer::WebServer(const Place& place, std::vector<Route> routes)
    : host_(std::make_unique<Host>(place, std::move(routes))) {}
WebServer::~WebServer() { host_->End(); }
int WebServer::Port() const { return host_->acceptor.local_endpoint().port(); }

}  // namespace Corvane::Server
