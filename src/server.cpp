#include <httplib.h>
#include <sys/stat.h>

#include <cstdio>
#include <string>

#include "engine/platform/Files.h"
#include "engine/text/Format.h"
#include "engine/text/ParseTime.h"
#include "engine/time/Clock.h"
#include "server/EarlierFiles.h"
#include "server/GameServer.h"
#include "services/persistence/server/host/EventFiles.h"

namespace EventFiles = Corvane::Server::EventFiles;
using Corvane::Server::GameServer, Corvane::Server::Storage;

namespace {

constexpr const char* kHelp =
    "timbrex-server: tells the game of timed events, and keeps accounts and backups\n"
    "  --host ADDRESS      who may ask: 127.0.0.1 is this machine alone, 0.0.0.0 everybody (127.0.0.1)\n"
    "  --port N            0 takes a free one (8080)\n"
    "  --certificate FILE  and\n"
    "  --key FILE          in PEM: it speaks https, as it has to with other machines\n"
    "  --data DIR          where accounts and backups are kept (timbrex-server, where programs keep data)\n"
    "  --clock TIME        the time at the start in UTC, such as 2026-03-01T18:30, instead of the present "
    "one\n"
    "The game finds it with ./run --server http://127.0.0.1:8080\n";

struct Setup {
  bool help = false;
  std::string host = "127.0.0.1";
  int port = 8080;
  std::string certificate, key;
  std::string data = engine::DataFolder().parent_path() / "timbrex-server";
  engine::DateTime clock = engine::Clock::Current().UtcNow();
};

/// False, with a line about it, when something in the command line cannot be understood.
bool Read(int count, char** arguments, Setup& setup) {
  for (int i = 1; i < count; i += 2) {
    const std::string name = arguments[i], value = i + 1 < count ? arguments[i + 1] : "";
    if (name == "--help" || name == "-h") return setup.help = true;
    const bool good = name == "--host" ? !(setup.host = value).empty()
                      : name == "--port"
                          ? engine::ParseNumber(value, setup.port) && setup.port >= 0 && setup.port < 65536
                      : name == "--certificate" ? !(setup.certificate = value).empty()
                      : name == "--key"         ? !(setup.key = value).empty()
                      : name == "--data"        ? !(setup.data = value).empty()
                      : name == "--clock"       ? engine::ParseTime(value, setup.clock)
                                                : false;
    if (good) continue;
    std::fprintf(stderr, "%s %s can't be understood; --help tells what can.\n", name.c_str(), value.c_str());
    return false;
  }
  return true;
}

/// The port, or -1 when it is taken.
int Bind(httplib::Server& server, const Setup& setup) {
  // The library would share it with other servers.
  server.set_socket_options([](socket_t socket) {
    const int yes = 1;
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
  });
  if (setup.port == 0) return server.bind_to_any_port(setup.host);
  return server.bind_to_port(setup.host, setup.port) ? setup.port : -1;
}

/// The library counts only what the length in the head says. Without that, or unpacked, a body could fill all
/// memory.
void LimitSizes(httplib::Server& server) {
  server.set_payload_max_length(GameServer::kLargestBackup + (1 << 20));
  server.set_pre_routing_handler([](const httplib::Request& from, httplib::Response& to) {
    const bool isCounted = from.method == "GET" || from.method == "HEAD" || from.has_header("Content-Length");
    if (isCounted && !from.has_header("Transfer-Encoding") && !from.has_header("Content-Encoding")) {
      return httplib::Server::HandlerResponse::Unhandled;
    }
    to.status = 411;
    return httplib::Server::HandlerResponse::Handled;
  });
  server.set_keep_alive_max_count(1);  // what was refused is not read as the next question
}

void Answer(httplib::Server& server, GameServer& game, const std::function<engine::DateTime()>& now) {
  using httplib::Request, httplib::Response;
  const auto seconds = [now] { return (now() - engine::DateTime::Of(1970, 1, 1)).TotalSeconds(); };
  const auto token = [](const Request& request) {
    const std::string value = request.get_header_value("Authorization"), kind = "Token ";
    return value.starts_with(kind) ? value.substr(kind.size()) : "";
  };
  const auto form = [](const Request& request) {
    const auto field = [&request](const char* name) {
      return request.has_file(name) ? request.get_file_value(name).content : request.get_param_value(name);
    };
    return GameServer::Form{field("q"), field("s"), field("sk"), field("data")};
  };
  const auto say = [](Response& response, const GameServer::Answer& answer) {
    const bool isBackup = !answer.signature.empty();
    if (isBackup) response.set_header("Signature", answer.signature);
    response.set_content(answer.body, isBackup ? "application/octet-stream" : "application/json");
  };
  server.Get("/handshake", [=, &game](const Request&, Response& to) { say(to, game.Handshake()); });
  server.Get("/time", [=, &game](const Request& from, Response& to) {
    say(to, game.Time(from.get_param_value("t0"), seconds()));
  });
  server.Post("/account/login",
              [=, &game](const Request& from, Response& to) { say(to, game.Login(form(from), seconds())); });
  server.Get("/cloudsave", [=, &game](const Request& from, Response& to) {
    say(to, game.Download(token(from), seconds()));
  });
  server.Post("/cloudsave", [=, &game](const Request& from, Response& to) {
    say(to, game.Upload(token(from), form(from), seconds()));
  });
  server.Post("/progress", [=, &game](const Request& from, Response& to) {
    say(to, game.Progress(token(from), form(from), seconds()));
  });
  server.Get("/([^/]+)", [now](const Request& from, Response& to) {
    const std::string content = EventFiles::Read(from.matches[1].str(), now());
    if (content.empty()) {
      to.status = 404;
    } else {
      to.set_content(content, "text/plain; charset=utf-8");
    }
  });
}

/// Where only the server's own user can look.
std::filesystem::path OwnFolder(const std::filesystem::path& folder) {
  umask(077);
  std::filesystem::create_directories(folder);
  std::filesystem::permissions(folder, std::filesystem::perms::owner_all);
  return folder;
}

int Serve(const Setup& setup) {
  const bool isSecure = !setup.certificate.empty();
  if (!isSecure && setup.host != "127.0.0.1" && setup.host != "localhost" && setup.host != "::1") {
    std::fputs("Other machines need a certificate: accounts and games must not be read on the way.\n",
               stderr);
    return 2;
  }
  const std::unique_ptr<httplib::Server> server =
      isSecure ? std::make_unique<httplib::SSLServer>(setup.certificate.c_str(), setup.key.c_str())
               : std::make_unique<httplib::Server>();
  if (!server->is_valid()) {
    std::fputs("The certificate and its key can't be used.\n", stderr);
    return 2;
  }
  LimitSizes(*server);
  const std::filesystem::path folder = OwnFolder(setup.data);
  Storage storage(folder / "accounts.db");
  Corvane::Server::TakeOverEarlierFiles(folder, storage);
  GameServer game(storage);
  const engine::Clock& clock = engine::Clock::Current();
  Answer(*server, game, [&clock, &setup, start = clock.RealSeconds()] {
    return setup.clock + engine::TimeSpan::FromSeconds(clock.RealSeconds() - start);
  });
  const int port = Bind(*server, setup);
  if (port < 0) {
    std::fprintf(stderr, "Nobody can be served at %s:%d: is another server there?\n", setup.host.c_str(),
                 setup.port);
    return 1;
  }
  std::printf("%s://%s:%d/\n", isSecure ? "https" : "http", setup.host.c_str(), port);
  std::fflush(stdout);
  return server->listen_after_bind() ? 0 : 1;
}

}  // namespace

int main(int count, char** arguments) {
  Setup setup;
  if (!Read(count, arguments, setup)) return 2;
  if (setup.help) std::fputs(kHelp, stdout);
  try {
    return setup.help ? 0 : Serve(setup);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
