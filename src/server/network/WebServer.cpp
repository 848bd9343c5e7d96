#include "server/network/WebServer.h"

#include <poll.h>
#include <sys/resource.h>

#include <atomic>
#include <boost/asio.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <cstring>
#include <list>
#include <unordered_map>
#include <unordered_set>

#include "engine/object/Log.h"
#include "engine/platform/Memory.h"
#include "engine/text/Format.h"
#include "server/network/Workers.h"

namespace Corvane::Server {

namespace {

namespace net = boost::asio;
namespace http = boost::beast::http;
using boost::system::error_code;
using net::ip::tcp;
using namespace std::chrono_literals;

using Clock = std::chrono::steady_clock;
constexpr auto kQuestion = 10s, kWork = 4s, kAnswer = 30s, kFarewell = 2s;
constexpr auto kPatience = 5s;        // of the game, for all of it
constexpr std::size_t kWorkers = 64;  // most of them wait
constexpr std::size_t kMostBytes = std::size_t{256} << 20;
constexpr std::size_t kSmall = 256 << 10;    // bytes; what is larger leaves two thirds of all to others
constexpr std::size_t kSecrets = 128 << 10;  // bytes that HTTPS may cost each connection
constexpr std::size_t kShares = 8;           // no address has more than such a part, nor of the workers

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

/// Who counts as one: a machine, or with IPv6 all networks (/56) that a provider gives to one customer.
std::uint64_t OwnerOf(const net::ip::address& address) {
  if (address.is_v4()) return address.to_v4().to_uint();
  const net::ip::address_v6 wide = address.to_v6();
  if (wide.is_v4_mapped()) return net::ip::make_address_v4(net::ip::v4_mapped, wide).to_uint();
  std::uint64_t network = 0;
  std::memcpy(&network, wide.to_bytes().data(), 56 / 8);
  return network;
}

void LogRefusal(int status, const char* why) {
  engine::LogWarning(engine::Format("Question refused, {0}: {1}", status, why));
}

}  // namespace

/// All connections. One thread has them all, and never waits for anything but the network.
class WebServer::Host {
 public:
  Host(const Place& place, std::vector<Route> routes);
  /// Answers what has been asked.
  ~Host();
  int Port() const { return acceptor_.local_endpoint().port(); }

  const Route* Find(http::verb method, std::string_view path) const;
  /// False when an owner, or all of them, would have too much. The bytes are part of a `whole` of that size.
  bool Take(std::uint64_t owner, std::size_t connections, std::size_t bytes, std::size_t whole = 0);
  void Return(std::uint64_t owner, std::size_t connections, std::size_t bytes);
  /// It has ended, and gives back what it had.
  void Forget(Connection* connection, std::uint64_t owner, std::size_t bytes);
  /// It begins to work now, or when enough of what the same owner has asked before is done.
  void Queue(std::shared_ptr<Connection> connection, std::uint64_t owner);
  void BeginNext(std::uint64_t owner);

  std::optional<net::ssl::context> secrets;  // of HTTPS
  std::optional<std::uint64_t> balancer;     // the owner

 private:
  struct Share {
    std::size_t connections = 0, bytes = 0, atWork = 0;
    std::list<std::shared_ptr<Connection>> waiting;
  };
  void UseSecrets(const Place& place);
  void Run();
  void Accept();
  void Watch();
  void ForgetAnswered();
  void End();

  const std::vector<Route> routes_;
  const std::size_t mostConnections_ = MostConnections();
  bool isEnding_ = false;
  Share all_;
  std::unordered_map<std::uint64_t, Share> shares_;  // by owner
  std::unordered_set<Connection*> connections_;
  std::size_t crowd_ = 0;  // how many they were

 public:  // these end before all that they lead to
  net::io_context network{1};
  Workers workers{kWorkers};

 private:
  tcp::acceptor acceptor_{network};
  tcp::endpoint guest_;  // who comes next
  net::steady_timer watch_{network};
  std::thread thread_;
};

/// Lives as long as something is to come.
class WebServer::Connection : public std::enable_shared_from_this<Connection> {
 public:
  Connection(Host& host, tcp::socket socket, std::uint64_t owner)
      : host_(host), socket_(std::move(socket)), owner_(owner) {}
  ~Connection() { host_.Forget(this, owner_, taken_); }

  void Begin() {
    if (!host_.secrets) return ReadHead();
    // Whoever says nothing needs no memory for secrets.
    socket_.async_wait(tcp::socket::wait_read, Then(&Connection::ShakeHands));
  }
  void Check(Clock::time_point now) {
    if (now < end_) return;
    if (isAsked_ && !isAnswered_) return Refuse(503, "It takes too long");
    if (!isAsked_) LogRefusal(408, "It takes too long");
    Close();
  }
  bool IsAnswered() const { return isAnswered_; }
  /// Nobody waits for a question any more.
  void Hurry() {
    if (!isAsked_) Close();
  }
  void Work() {
    const auto work = [self = shared_from_this()]() mutable {
      net::io_context& network = self->host_.network;
      WebServer::Answer answer = self->Answer();
      net::post(network, [self = std::move(self), answer = std::move(answer)]() mutable {
        self->host_.BeginNext(self->owner_);
        self->Say(std::move(answer));
      });
    };
    try {
      host_.workers.Do(work);
    } catch (const std::system_error& error) {
      host_.BeginNext(owner_);
      Refuse(503, error.what());
    }
  }

 private:
  /// What comes when the network has done its part. If that has failed, nothing holds the connection any
  /// more.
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

  /// False when there is no room for so many more bytes.
  bool Take(std::size_t bytes, std::size_t whole) {
    if (!host_.Take(owner_, 0, bytes, whole)) return false;
    taken_ += bytes;
    return true;
  }
  /// The socket keeps its number as long as somebody works for the connection: IsAwaited asks about it.
  void Close() {
    error_code ignored;
    socket_.cancel(ignored);
    socket_.shutdown(tcp::socket::shutdown_both, ignored);
  }
  bool IsAwaited() {
    pollfd socket{socket_.native_handle(), POLLRDHUP, 0};
    return !isAnswered_ && Clock::now() - began_ < kPatience && poll(&socket, 1, 0) == 0;
  }

  void ShakeHands() {
    if (!Take(kSecrets, kSecrets)) {
      LogRefusal(503, "There are too many with secrets");
      return Close();
    }
    secure_.emplace(socket_, *host_.secrets);
    secure_->async_handshake(net::ssl::stream_base::server, Then(&Connection::ReadHead));
  }
  void ReadHead() {
    parser_.body_limit(std::numeric_limits<std::uint64_t>::max());  // ReadBody knows it
    WithStream([this](auto& stream) {
      http::async_read_header(stream, buffer_, parser_, Then(&Connection::ReadBody));
    });
  }

  /// Whoever comes by way of the balancer counts as himself. False when he has too much.
  bool FindOwner() {
    if (owner_ != host_.balancer) return true;
    const auto all = parser_.get().equal_range("X-Forwarded-For");
    if (all.first == all.second) return true;
    // Only the last one is from the balancer.
    const std::string_view list = View(std::prev(all.second)->value());
    const std::string_view last = list.substr(std::min(list.size(), list.find_last_of(", ") + 1));
    error_code error;
    const net::ip::address address = net::ip::make_address(std::string(last), error);
    if (error) return true;
    const std::uint64_t owner = OwnerOf(address);
    if (!host_.Take(owner, 1, taken_)) return false;
    host_.Return(std::exchange(owner_, owner), 1, taken_);
    return true;
  }
  void ReadBody() {
    if (!FindOwner()) return Refuse(503, "There are too many connections");
    const auto& head = parser_.get();
    const auto length = parser_.content_length();
    route_ = host_.Find(head.method(), Path());
    if (!route_) return Refuse(404, "There is no such thing");
    if (parser_.chunked() || head.count(http::field::content_encoding) || (route_->isPost && !length)) {
      return Refuse(411, "Its size is unknown");
    }
    if (length.value_or(0) > route_->largest) return Refuse(413, "It is too large");
    if (!boost::beast::iequals(head[http::field::expect], "100-continue")) return ReadRest();
    WithStream(
        [this](auto& stream) { net::async_write(stream, net::buffer(kGoOn), Then(&Connection::ReadRest)); });
  }
  void ReadRest() {
    std::string& body = parser_.get().body();
    if (!Take(body.size() - arrived_, body.size())) {
      std::string().swap(body);  // others need the room
      host_.Return(owner_, 0, arrived_);
      taken_ -= arrived_;
      return Refuse(503, "There is too much to do");
    }
    arrived_ = body.size();
    if (parser_.is_done()) return BeAsked();
    buffer_.reserve(std::min<std::size_t>(*parser_.content_length(), 64 << 10));
    WithStream([this](auto& stream) {
      http::async_read_some(stream, buffer_, parser_, Then(&Connection::ReadRest));
    });
  }

  void BeAsked() {
    isAsked_ = true;
    if (!route_->waits) return Say(Answer());
    end_ = Clock::now() + kWork;
    host_.Queue(shared_from_this(), owner_);
  }
  WebServer::Answer Answer() {
    auto& asked = parser_.get();
    Question question{std::string(asked[http::field::authorization]), {}, [this] { return IsAwaited(); }};
    try {
      ReadLine(Target().substr(std::min(Target().size(), Path().size() + 1)), question.fields);
      if (!asked.body().empty()) {
        ReadForm(View(asked[http::field::content_type]), asked.body(), question.fields);
        std::string().swap(asked.body());  // it can be large, and is in the fields now
      }
      return route_->answer(question);
    } catch (const std::invalid_argument& error) {
      LogRefusal(400, error.what());
      return {.status = 400};
    } catch (const std::exception& error) {
      engine::LogError(error.what());
      return {.status = 500};
    }
  }

  void Refuse(int status, const char* why) {
    isAsked_ = isRefused_ = true;
    LogRefusal(status, why);
    Say({.status = status});
  }
  void Say(WebServer::Answer answer) {
    if (isAnswered_.exchange(true)) return;  // it has taken too long
    if (!Take(answer.body.size(), answer.body.size())) {
      LogRefusal(503, "There is too much to say");
      answer = {.status = 503};
    }
    answer_.result(static_cast<unsigned>(answer.status));
    if (!answer.body.empty()) answer_.set(http::field::content_type, answer.type);
    if (!answer.signature.empty()) answer_.set("Signature", answer.signature);
    answer_.keep_alive(false);
    answer_.body() = std::move(answer.body);
    answer_.prepare_payload();
    if (parser_.get().method() == http::verb::head) answer_.body().clear();
    end_ = Clock::now() + kAnswer;
    WithStream([this](auto& stream) { http::async_write(stream, answer_, Then(&Connection::Leave)); });
  }

  void Leave() {
    if (!isRefused_) return;
    // Who is still sending would lose the answer if nobody read on.
    error_code ignored;
    socket_.shutdown(tcp::socket::shutdown_send, ignored);
    end_ = Clock::now() + kFarewell;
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
  std::uint64_t owner_;
  const Clock::time_point began_ = Clock::now();
  Clock::time_point end_ = began_ + kQuestion;
  boost::beast::flat_buffer buffer_;
  http::request_parser<http::string_body> parser_;
  http::response<http::string_body> answer_;
  const Route* route_ = nullptr;
  std::size_t taken_ = 0;    // bytes that it may carry
  std::size_t arrived_ = 0;  // of what is posted
  bool isAsked_ = false, isRefused_ = false;
  std::atomic<bool> isAnswered_ = false;
};

// ---- all connections

WebServer::Host::Host(const Place& place, std::vector<Route> routes) : routes_(std::move(routes)) {
  if (!place.certificate.empty()) UseSecrets(place);
  if (!place.balancer.empty()) balancer = OwnerOf(net::ip::make_address(place.balancer));
  try {
    const std::string port = std::to_string(place.port);
    const tcp::endpoint where =
        *tcp::resolver(network).resolve(place.host, port, tcp::resolver::passive).begin();
    acceptor_.open(where.protocol());
    acceptor_.set_option(tcp::acceptor::reuse_address(true));
    acceptor_.bind(where);
    acceptor_.listen();
  } catch (const boost::system::system_error& error) {
    throw std::runtime_error(engine::Format("Nobody can be served at {0}:{1}: {2}", place.host, place.port,
                                            error.code().message()));
  }
  Accept();
  Watch();
  thread_ = std::thread([this] { Run(); });
}

/// What goes wrong with one connection ends no other.
void WebServer::Host::Run() {
  for (;;) {
    try {
      network.run();
      return;
    } catch (const std::exception& error) {
      engine::LogError(error.what());
    }
  }
}

void WebServer::Host::UseSecrets(const Place& place) {
  try {
    secrets.emplace(net::ssl::context::tls_server);
    secrets->set_options(net::ssl::context::no_tlsv1 | net::ssl::context::no_tlsv1_1);
    secrets->use_certificate_chain_file(place.certificate);
    secrets->use_private_key_file(place.key, net::ssl::context::pem);
  } catch (const boost::system::system_error&) {
    throw std::runtime_error("The certificate and its key can't be used.");
  }
}

WebServer::Host::~Host() {
  net::post(network, [this] { End(); });
  thread_.join();
}

void WebServer::Host::Accept() {
  acceptor_.async_accept(guest_, [this](const error_code& error, tcp::socket socket) {
    if (isEnding_) return;
    const std::uint64_t owner = OwnerOf(guest_.address());
    if (error) {
      engine::LogError("Nobody can connect: " + error.message());
      std::this_thread::sleep_for(10ms);
    }
    Accept();
    if (error) return;
    if (!Take(owner, 1, 0)) return LogRefusal(503, "There are too many connections");
    const auto connection = std::make_shared<Connection>(*this, std::move(socket), owner);
    connections_.insert(connection.get());
    connection->Begin();
  });
}

/// Ends what takes too long.
void WebServer::Host::Watch() {
  if (isEnding_ && connections_.empty()) return;
  watch_.expires_after(1s);
  watch_.async_wait([this](const error_code& /*the end*/) {
    Watch();
    for (Connection* connection : connections_) connection->Check(Clock::now());
    ForgetAnswered();
    crowd_ = std::max(crowd_, connections_.size());
    if (crowd_ < 1000 || connections_.size() > crowd_ / 2) return;
    crowd_ = connections_.size();
    engine::FreeUnused();  // what the others have left
  });
}

/// Whose turn has not come in time. They stand in front, as nobody waits for longer than the others.
void WebServer::Host::ForgetAnswered() {
  std::list<std::shared_ptr<Connection>> answered;  // what the last one leaves changes the shares
  for (auto& [owner, share] : shares_) {
    while (!share.waiting.empty() && share.waiting.front()->IsAnswered()) {
      answered.splice(answered.end(), share.waiting, share.waiting.begin());
    }
  }
}

void WebServer::Host::End() {
  isEnding_ = true;
  acceptor_.close();
  for (Connection* connection : connections_) connection->Hurry();
  watch_.cancel();
}

bool WebServer::Host::Take(std::uint64_t owner, std::size_t connections, std::size_t bytes,
                           std::size_t whole) {
  const auto fits = [&](const Share& share, std::size_t part) {
    return share.connections + connections <= mostConnections_ / part &&
           share.bytes + bytes <= kMostBytes / part;
  };
  if (!fits(all_, 1) || (whole > kSmall && all_.bytes + bytes > kMostBytes / 3)) return false;
  Share& share = shares_[owner];
  if (!fits(share, owner == balancer ? 1 : kShares)) return false;
  for (Share* one : {&all_, &share}) {
    one->connections += connections;
    one->bytes += bytes;
  }
  return true;
}

void WebServer::Host::Return(std::uint64_t owner, std::size_t connections, std::size_t bytes) {
  const auto share = shares_.find(owner);
  for (Share* one : {&all_, &share->second}) {
    one->connections -= connections;
    one->bytes -= bytes;
  }
  if (share->second.connections == 0) shares_.erase(share);
}

void WebServer::Host::Forget(Connection* connection, std::uint64_t owner, std::size_t bytes) {
  connections_.erase(connection);
  Return(owner, 1, bytes);
  if (isEnding_ && connections_.empty()) watch_.cancel();
}

void WebServer::Host::Queue(std::shared_ptr<Connection> connection, std::uint64_t owner) {
  Share& share = shares_[owner];
  share.waiting.push_back(std::move(connection));
  if (share.atWork == kWorkers / kShares) return;
  ++share.atWork;
  BeginNext(owner);
}

void WebServer::Host::BeginNext(std::uint64_t owner) {
  Share& share = shares_[owner];
  if (share.waiting.empty()) {
    --share.atWork;
    return;
  }
  const std::shared_ptr<Connection> next = std::move(share.waiting.front());
  share.waiting.pop_front();
  next->Work();
}

const WebServer::Route* WebServer::Host::Find(http::verb method, std::string_view path) const {
  const bool isPost = method == http::verb::post;
  if (!isPost && method != http::verb::get && method != http::verb::head) return nullptr;
  const auto found = std::find_if(routes_.begin(), routes_.end(), [&](const Route& route) {
    return route.isPost == isPost && route.path == path;
  });
  return found == routes_.end() ? nullptr : &*found;
}

// ---- what others see of it

WebServer::WebServer(const Place& place, std::vector<Route> routes)
    : host_(std::make_unique<Host>(place, std::move(routes))) {}
WebServer::~WebServer() = default;
int WebServer::Port() const { return host_->Port(); }

}  // namespace Corvane::Server
