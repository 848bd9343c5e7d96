/*
 * Runs the game's server as a program. main reads the command line into a Setup, from which Serve
 * makes a Storage, a GameServer on top of it and a WebServer with a table of routes. A request's
 * token and form fields go to the GameServer, whose Answer comes back as a web answer; the event
 * files are read without it. All that needs the time gets it from one clock, so --clock moves
 * events and the ends of sessions together. The main thread then waits for SIGTERM or SIGINT.
 */
#include <malloc.h>
#include <signal.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cstdio>

#include "engine/object/Log.h"
#include "engine/platform/Files.h"
#include "engine/text/Format.h"
#include "engine/text/ParseTime.h"
#include "engine/time/Clock.h"
#include "server/GameServer.h"
#include "server/network/WebServer.h"
#include "services/persistence/server/host/EventFiles.h"

namespace EventFiles = Corvane::Server::EventFiles;
using Corvane::Server::GameServer, Corvane::Server::Storage, Corvane::Server::WebServer;

namespace {

constexpr const char* kHelp =
    "timbrex-server: tells the game of timed events, and keeps accounts and backups\n"
    "  --host ADDRESS      who may ask: 127.0.0.1 is this machine alone, 0.0.0.0 everybody (127.0.0.1)\n"
    "  --port N            0 takes a free one (8080)\n"
    "  --certificate FILE  and\n"
    "  --key FILE          in PEM: it speaks https, as it has to with other machines\n"
    "  --balancer ADDRESS  of one that asks for others, whom it names in X-Forwarded-For: each has his "
    "share\n"
    "  --data DIR          where accounts and backups are kept (timbrex-server, where programs keep data)\n"
    "  --database ADDRESS  keeps them in PostgreSQL instead, such as "
    "postgresql://timbrex@db.example.com/timbrex:\n"
    "                      any number of servers can share it. Its password belongs into ~/.pgpass\n"
    "  --clock TIME        the time at the start in UTC, such as 2026-03-01T18:30, instead of the present "
    "one\n"
    "The game finds it with ./run --server http://127.0.0.1:8080\n";

struct Setup {
  bool help = false;
  WebServer::Place place{.port = 8080};
  std::string data, database;
  engine::DateTime clock = engine::Clock::Current().UtcNow();
};

/// False, with a line about it, when something in the command line cannot be understood.
bool Read(int count, char** arguments, Setup& setup) {
  WebServer::Place& place = setup.place;
  // Options come as pairs of name and value, hence the step of two. A name at the end of the line
  // gets an empty value, and of an option given twice the last value stays.
  for (int i = 1; i < count; i += 2) {
    const std::string name = arguments[i], value = i + 1 < count ? arguments[i + 1] : "";
    if (name == "--help" || name == "-h") return setup.help = true;
    // A branch writes into the setup first and judges afterwards, so the setup must not be used
    // after a false. --port 70000 is a number, but fails the range.
    const bool good = name == "--host" ? !(place.host = value).empty()
                      : name == "--port"
                          ? engine::ParseNumber(value, place.port) && place.port >= 0 && place.port < 65536
                      : name == "--certificate" ? !(place.certificate = value).empty()
                      : name == "--key"         ? !(place.key = value).empty()
                      : name == "--balancer"    ? !(place.balancer = value).empty()
                      : name == "--data"        ? !(setup.data = value).empty()
                      : name == "--database"    ? (setup.database = value).starts_with("postgresql://")
                      : name == "--clock"       ? engine::ParseTime(value, setup.clock)
                                                : false;
    if (good) continue;
    // Not its value, in which a password may stand.
    std::fprintf(stderr, "%s can't be understood; --help tells what can.\n", name.c_str());
    return false;
  }
  // With --database alone `data` stays empty, and Serve makes no folder.
  if (setup.data.empty() && setup.database.empty()) {
    setup.data = engine::DataFolder().parent_path() / "timbrex-server";
  }
  return true;
}

/// Nobody but the server's own user can read what it keeps there. A folder that is there already may be one
/// that others need.
void MakeFolder(const std::filesystem::path& folder) {
  // This holds for the whole process from here on, so files made later are closed to others too.
  // It has to come before the folders are made; one that exists keeps its rights.
  umask(077);
  std::filesystem::create_directories(folder);
}

GameServer::Form ReadForm(WebServer::Question& question) {
  const auto field = [&question](const char* name) {
    const auto found = question.fields.find(name);
    // Moved out, as a backup can have megabytes, so each field can be read only once. One that is
    // absent is empty.
    return found == question.fields.end() ? "" : std::move(found->second);
  };
  return {field("q"), field("s"), field("sk"), field("data"), question.isAwaited};
}

std::string ReadToken(const WebServer::Question& question) {
  // "Token abc" gives abc; anything else gives an empty token, which GameServer refuses as not
  // authenticated.
  const std::string &value = question.authorization, kind = "Token ";
  return value.starts_with(kind) ? value.substr(kind.size()) : "";
}

WebServer::Answer Say(GameServer::Answer answer) {
  const char* type = answer.signature.empty() ? "application/json" : "application/octet-stream";
  return {.body = std::move(answer.body), .type = type, .signature = std::move(answer.signature)};
}

/// For whoever has to know which of several servers can be asked.
WebServer::Answer TellHealth(Storage& storage) {
  try {
    storage.Check();
    return {.body = R"({"r":{"success":1}})"};
  } catch (const std::exception& error) {
    engine::LogError(error.what());
    return {.body = R"({"e":{"code":4,"msg":"The database does not answer"}})", .status = 503};
  }
}

std::vector<WebServer::Route> Routes(GameServer& game, Storage& storage,
                                     const std::function<engine::DateTime()>& now) {
  using Question = WebServer::Question;
  const auto seconds = [now] { return (now() - engine::DateTime::Of(1970, 1, 1)).TotalSeconds(); };
  const auto file = [now](const char* name) {
    return [name, now](const Question&) {
      return WebServer::Answer{.body = EventFiles::Read(name, now()), .type = "text/plain; charset=utf-8"};
    };
  };
  // 256 KiB leaves room around the 64 KiB that GameServer accepts as a question. The large limit
  // is 8 MiB of backup and 1 MiB for the rest, so 9 MiB.
  constexpr std::size_t small = 256 << 10, large = GameServer::kLargestBackup + (1 << 20);
  std::vector<WebServer::Route> routes;
  const auto get = [&routes](const char* path, auto answer) {
    routes.push_back({.path = path, .answer = answer});
  };
  // `waits` marks the routes whose answers call the storage, here and in `post`; those of `get` do
  // without it.
  const auto getStored = [&routes](const char* path, auto answer) {
    routes.push_back({.path = path, .answer = answer, .waits = true});
  };
  const auto post = [&routes](const char* path, std::size_t largest, auto answer) {
    routes.push_back({.path = path, .answer = answer, .isPost = true, .largest = largest, .waits = true});
  };
  get("/events.json", file(EventFiles::kList));
  get("/events.sum", file(EventFiles::kChecksum));
  get("/handshake", [&game](const Question&) { return Say(game.Handshake()); });
  get("/time", [&game, seconds](const Question& from) {
    const auto t0 = from.fields.find("t0");
    return Say(game.Time(t0 == from.fields.end() ? "" : t0->second, seconds()));
  });
  getStored("/health", [&storage](const Question&) { return TellHealth(storage); });
  getStored("/cloudsave", [&game, seconds](const Question& from) {
    return Say(game.Download(ReadToken(from), seconds()));
  });
  post("/cloudsave", large, [&game, seconds](Question& from) {
    return Say(game.Upload(ReadToken(from), ReadForm(from), seconds()));
  });
  post("/progress", small, [&game, seconds](Question& from) {
    return Say(game.Progress(ReadToken(from), ReadForm(from), seconds()));
  });
  post("/account/login", small,
       [&game, seconds](Question& from) { return Say(game.Login(ReadForm(from), seconds())); });
  return routes;
}

/// Until it is told to end.
int Serve(const Setup& setup) {
  const WebServer::Place& place = setup.place;
  const bool isSecure = !place.certificate.empty();
  if (!isSecure && place.host != "127.0.0.1" && place.host != "localhost" && place.host != "::1") {
    std::fputs("Other machines need a certificate: accounts and games must not be read on the way.\n",
               stderr);
    return 2;
  }
  sigset_t ends;
  sigemptyset(&ends);
  sigaddset(&ends, SIGTERM);
  sigaddset(&ends, SIGINT);
  // Threads inherit this mask, so it is set before the storage and the server can start some.
  // Otherwise a signal could end the process through one of them, without ever reaching sigwait.
  pthread_sigmask(SIG_BLOCK, &ends, nullptr);

  if (!setup.data.empty()) MakeFolder(setup.data);
  Storage storage(setup.database.empty() ? setup.data + "/accounts.db" : setup.database);
  GameServer game(storage);
  const engine::Clock& clock = engine::Clock::Current();
  // `start` is read once, here. With --clock 2026-03-01T18:30 the time is 18:31:30 after ninety
  // seconds.
  const auto now = [&clock, &setup, start = clock.RealSeconds()] {
    return setup.clock + engine::TimeSpan::FromSeconds(clock.RealSeconds() - start);
  };
  // Its routes refer to game and storage, so it is declared after them and destroyed before them.
  const WebServer server(place, Routes(game, storage, now));
  std::printf("%s://%s:%d/\n", isSecure ? "https" : "http", place.host.c_str(), server.Port());
  // In a pipe or file the line would otherwise stay in the buffer while sigwait blocks.
  std::fflush(stdout);
  int signal = 0;
  sigwait(&ends, &signal);
  // The destructors run after the return. SIGALRM is not among the blocked signals, so it ends the
  // process if they take longer than ten seconds.
  alarm(10);  // it ends even when a database or disk never answers
  return 0;
}

}  // namespace

int main(int count, char** arguments) {
  engine::SetLogVerbose(true);  // each refusal is a line, though they are alike
  // What is large goes back to the system at once; what is small is used again and again.
  mallopt(M_MMAP_THRESHOLD, 1 << 20);
  mallopt(M_TRIM_THRESHOLD, 16 << 20);
  mallopt(M_TOP_PAD, 4 << 20);
  // glibc would otherwise add arenas as threads compete, each with freed memory of its own. It is
  // set before any thread starts.
  mallopt(M_ARENA_MAX, 2);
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
