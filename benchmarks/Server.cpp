// uses: server
#include <sched.h>
#include <sys/resource.h>

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <cstdio>
#include <fstream>
#include <thread>

#include "benchmarks/Compare.h"
#include "engine/scene/Runtime.h"
#include "tests/server/TestPlayer.h"
#include "tests/server/network/TestClient.h"
#include "tests/server/storage/PostgresProcess.h"
#include "tests/services/persistence/server/host/ServerProcess.h"

using nlohmann::json;

namespace {

namespace http = boost::beast::http;
using boost::system::error_code;
using Tcp = boost::asio::ip::tcp;

/// The simplest server of the same library, as that one shows it: it reads a question, says the same to
/// everybody, and waits for nobody longer than a minute.
class Peer {
 public:
  // The acceptor is a member and already listens when the body runs, so the parent can connect as
  // soon as fork returns. The parent leaves at once with the child's id; the child serves until it
  // is killed.
  explicit Peer(std::size_t size) : body_(size, 'x') {
    process_ = fork();
    if (process_ > 0) return;
    // Lets the context set up its inner descriptors anew, which after a fork would otherwise be
    // shared with the parent.
    context_.notify_fork(boost::asio::io_context::fork_child);
    Accept();
    context_.run();
    // Leaves without running the destructors and exit handlers that the child has copied from its
    // parent.
    _exit(0);
  }
  ~Peer() {
    kill(process_, SIGKILL);
    // Collects the dead child, which would stay in the process table as a zombie until the
    // benchmark ends.
    waitpid(process_, nullptr, 0);
  }
  // The acceptor is bound to port 0, for which the system picks a free port. The parent keeps its
  // copy of the socket and can ask it which one.
  int Port() const { return acceptor_.local_endpoint().port(); }

 private:
  struct Connection {
    // The deadline below takes its executor from the socket, so the socket has to be declared
    // first.
    explicit Connection(Tcp::socket from) : socket(std::move(from)) { buffer.reserve(64 << 10); }
    Tcp::socket socket;
    boost::beast::flat_buffer buffer;
    http::request<http::string_body> question;
    http::response<http::string_body> answer;
    boost::asio::steady_timer deadline{socket.get_executor(), std::chrono::seconds(60)};
  };
  // Each accepted connection starts its reading and its deadline, then asks for the next one,
  // which keeps the context busy forever. The handlers share ownership of the connection, so it
  // lives until the last of them has run.
  void Accept() {
    acceptor_.async_accept([this](error_code, Tcp::socket socket) {
      const auto connection = std::make_shared<Connection>(std::move(socket));
      http::async_read(connection->socket, connection->buffer, connection->question,
                       [this, connection](error_code, std::size_t) { Answer(connection); });
      connection->deadline.async_wait([connection](error_code error) {
        // Cancelling the timer also calls this, but with an error. Only a deadline that has truly
        // passed closes the socket.
        if (!error) connection->socket.close(error);
      });
      Accept();
    });
  }
  void Answer(const std::shared_ptr<Connection>& connection) {
    connection->answer.body() = body_;
    // One question for each connection, which is also how Ask uses the servers.
    connection->answer.keep_alive(false);
    // Sets the Content-Length from the body, so it must come after the body is in place.
    connection->answer.prepare_payload();
    http::async_write(connection->socket, connection->answer, [connection](error_code error, std::size_t) {
      connection->socket.shutdown(Tcp::socket::shutdown_send, error);
      // Without this the timer would hold its share of the connection, with its buffer, for the
      // rest of the minute.
      connection->deadline.cancel();
    });
  }

  const std::string body_;
  boost::asio::io_context context_{1};
  Tcp::acceptor acceptor_{context_, {boost::asio::ip::make_address("127.0.0.1"), 0}};
  pid_t process_ = 0;
};

/// As the game posts it.
std::string Post(const std::string& path, const TestPlayer::Form& form, const std::string& token = "a") {
  // A delimiter in the body is the boundary with two dashes before it, so the header below names
  // it without them; the last delimiter gets two more dashes behind it.
  const std::string end = "--------------------------a";
  std::string body;
  for (const auto& [name, value] :
       {std::pair{"q", &form.q}, {"s", &form.s}, {"sk", &form.sk}, {"data", &form.data}}) {
    body += end + "\r\nContent-Disposition: form-data; name=\"" + name + "\"\r\n\r\n" + *value + "\r\n";
  }
  body += end + "--\r\n";
  return "POST " + path + " HTTP/1.1\r\nAuthorization: Token " + token +
         "\r\nContent-Type: multipart/form-data; boundary=" + end.substr(2) +
         "\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
}

// Opens a new connection for each question. Anything but a 200 ends the whole benchmark, since
// quick refusals would pass for good times.
void Ask(int port, const std::string& question) {
  if (TestClient(port).Ask(question).starts_with("HTTP/1.1 200")) return;
  std::puts("A question has failed");
  std::exit(1);
}

/// Questions are made before, and each is asked once: the server answers at less expense what comes again.
void CompareQuestions(const char* name, double bar, int ours, int peer,
                      const std::vector<std::string>& questions) {
  std::size_t next = 0;
  // Ours gets a new question each time, and at throws if more are asked than were made. The peer
  // doesn't look at what it is asked, so the first will do.
  Compare(
      name, bar, [&] { Ask(ours, questions.at(next++)); }, [&] { Ask(peer, questions[0]); });
}

// Has to run for each new server before a player logs in to it, because the key is kept in one
// place for the whole process. The parser skips the blank line left in front of the body, as it is
// only white space to JSON.
void LearnKey(int port) {
  const std::string handshake = TestClient(port).Ask("GET /handshake HTTP/1.1\r\n\r\n");
  CryptoUtils::PublicKey() = json::parse(handshake.substr(handshake.find("\r\n\r\n")))["r"]["public_key"];
}

/// `what` is VmRSS, or VmHWM for the most that it ever was.
double Megabytes(pid_t process, const std::string& what) {
  std::ifstream file("/proc/" + std::to_string(process) + "/status");
  double kilobytes = 0;
  // Skips word by word to the label; the number after it is in units of 1024 bytes, so 100,000
  // becomes 102.4 MB. If the label isn't found the result is 0.
  for (std::string word; file >> word && word != what + ":";) continue;
  file >> kilobytes;
  return kilobytes * 1024 / 1e6;
}

void PrintMemory(const char* name, double cost, double bar) {
  std::printf("%-40s%9.4g MB%24s  <= %-5g %s\n", name, cost, "", bar, cost <= bar ? "ok" : "short");
}

/// What so many clients cost that have begun to ask, and wait.
void CompareMemory(const ServerProcess& server, int count, double bar) {
  const double before = Megabytes(server.Process(), "VmRSS");
  // Holds the connections open until the second measurement is done.
  std::vector<TestClient> waiting;
  for (int i = 0; i < count; ++i) {
    // The clients spread over twenty loopback addresses, 500 to each when there are 10,000.
    waiting.emplace_back(server.Port(), ("127.0.0." + std::to_string(1 + i % 20)).c_str());
    // The blank line that ends a request is left out, so the server has to keep the connection and
    // wait for more.
    waiting.back().Send("GET /time HTTP/1.1\r\n");
  }
  Ask(server.Port(), "GET /time HTTP/1.1\r\n\r\n");  // it has seen all of them
  PrintMemory("server, 10,000 waiting clients", Megabytes(server.Process(), "VmRSS") - before, bar);
}

/// What it costs when so many players upload the largest backup at once, by way of a PostgreSQL.
void CompareUploads(const std::string& folder, int count, double bar) {
  // Declared before the server, so it is stopped after it and the server never outlives its
  // database.
  PostgresProcess database;
  const ServerProcess server("2026-03-01T12:00", folder, {"--database", database.NewDatabase()});
  LearnKey(server.Port());
  std::vector<std::string> uploads;
  for (int i = 0; i < count; ++i) {
    TestPlayer player;
    const std::string token = std::to_string(i);
    // Each player has a token of its own and is logged in before the measurement, so that only the
    // uploads fall between the two readings.
    Ask(server.Port(), Post("/account/login", player.Login(json{{"token", token}}.dump())));
    uploads.push_back(Post("/cloudsave", player.Backup(std::string(8 << 20, 'x')), token));
  }
  const double before = Megabytes(server.Process(), "VmRSS");
  std::vector<std::thread> players;
  for (int i = 0; i < count; ++i) {
    players.emplace_back(
        [&, i] { TestClient(server.Port(), ("127.0.0." + std::to_string(1 + i)).c_str()).Ask(uploads[i]); });
  }
  for (std::thread& one : players) one.join();
  // The peak is compared with the level before, since memory that was given back by the time all
  // threads have joined would not show in the present size.
  PrintMemory("server, 24 uploads of 8 MB at once", Megabytes(server.Process(), "VmHWM") - before, bar);
}

/// For all that is started from here.
void StayOnOneCore() {
  cpu_set_t one;
  CPU_ZERO(&one);
  // Picks the core that this thread happens to run on now.
  CPU_SET(sched_getcpu(), &one);
  sched_setaffinity(0, sizeof one, &one);
}

}  // namespace

int main() {
  engine::Runtime runtime;
  rlimit files{};
  getrlimit(RLIMIT_NOFILE, &files);
  // Ten thousand waiting clients need as many descriptors here and again in the server. A process
  // started later inherits the raised limit, so this comes before all of them.
  files.rlim_cur = files.rlim_max;
  setrlimit(RLIMIT_NOFILE, &files);
  // Comes before the first fork, as children inherit the core. Client, server and peer then share
  // one core, and no side gains from running in parallel.
  StayOnOneCore();
  // The answers are 50 and 40,000 bytes long, so that each comparison can have a peer that sends
  // about as much as the question calls for.
  const Peer small(50), large(40'000);
  std::string folder = "/dev/shm/timbrex-server-XXXXXX";
  // Replaces the six X in place with a name that is not taken yet. The folder is in shared memory,
  // so a disk has no part in the times.
  mkdtemp(folder.data());
  {
    // Lives only in this block: it has stopped before CompareUploads starts another server on the
    // same folder.
    const ServerProcess server("2026-03-01T12:00", folder);
    const int port = server.Port();
    LearnKey(port);

    constexpr int most = 5000;
    TestPlayer player;
    std::vector<std::string> logins, uploads;
    const std::string login = json{{"token", "a"}, {"device_id", "b"}}.dump();
    for (int i = 0; i < most; ++i) logins.push_back(Post("/account/login", player.Login(login)));
    CompareQuestions("server, a login", 0.15, port, small.Port(), logins);

    Ask(port, Post("/account/login", player.Login(login)));
    TestPlayer::Form backup = player.Backup(std::string(40'000, 'x'));
    const json question = json::parse(CryptoUtils::Base64Decode(backup.q));
    for (int i = 0; i < most; ++i) {
      // Only the small question gets a new nonce and is signed again; the 40,000 bytes of data are
      // taken over from the one backup. This makes 5000 different uploads without preparing the
      // data 5000 times.
      json another = question;
      another["nonce"] = i;
      TestPlayer::Form form = player.Sign(another.dump());
      form.data = backup.data;
      uploads.push_back(Post("/cloudsave", form));
    }
    CompareQuestions("server, an upload of 40 kB", 0.25, port, small.Port(), uploads);

    const std::string get = " HTTP/1.1\r\nAuthorization: Token a\r\n\r\n";
    // The large peer answers here, so both sides send some 40 kB for each question.
    CompareQuestions("server, a download of 40 kB", 0.5, port, large.Port(),
                     std::vector(most, "GET /cloudsave" + get));
    CompareQuestions("server, the time", 0.9, port, small.Port(), std::vector(most, "GET /time?t0=1" + get));
    CompareMemory(server, 10'000, 200);
  }
  CompareUploads(folder, 24, 256);
  std::filesystem::remove_all(folder);
}
