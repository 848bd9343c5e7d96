#include <httplib.h>

#include <cstdio>
#include <string>

#include "engine/text/Format.h"
#include "engine/text/ParseTime.h"
#include "engine/time/Clock.h"
#include "services/persistence/server/host/EventFiles.h"

namespace EventFiles = Corvane::Server::EventFiles;

namespace {

constexpr const char* kHelp =
    "timbrex-server: tells the game of timed events\n"
    "  --host ADDRESS  who may ask: 127.0.0.1 is this machine alone, 0.0.0.0 everybody (127.0.0.1)\n"
    "  --port N        0 takes a free one (8080)\n"
    "  --clock TIME    the time at the start in UTC, such as 2026-03-01T18:30, instead of the present one\n"
    "The game finds it with ./run --server http://127.0.0.1:8080\n";

struct Setup {
  bool help = false;
  std::string host = "127.0.0.1";
  int port = 8080;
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
                      : name == "--clock" ? engine::ParseTime(value, setup.clock)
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

int Serve(const Setup& setup) {
  const engine::Clock& clock = engine::Clock::Current();
  const double start = clock.RealSeconds();
  httplib::Server server;
  server.Get("/([^/]+)", [&](const httplib::Request& request, httplib::Response& response) {
    const auto passed = engine::TimeSpan::FromSeconds(clock.RealSeconds() - start);
    const std::string content = EventFiles::Read(request.matches[1].str(), setup.clock + passed);
    if (content.empty()) {
      response.status = 404;
    } else {
      response.set_content(content, "text/plain; charset=utf-8");
    }
  });
  const int port = Bind(server, setup);
  if (port < 0) {
    std::fprintf(stderr, "Nobody can be served at %s:%d: is another server there?\n", setup.host.c_str(),
                 setup.port);
    return 1;
  }
  std::printf("http://%s:%d/\n", setup.host.c_str(), port);
  std::fflush(stdout);
  return server.listen_after_bind() ? 0 : 1;
}

}  // namespace

int main(int count, char** arguments) {
  Setup setup;
  if (!Read(count, arguments, setup)) return 2;
  if (setup.help) std::fputs(kHelp, stdout);
  return setup.help ? 0 : Serve(setup);
}
