#include "app/start/Options.h"

#include <cstdio>
#include <string_view>

#include "engine/text/Format.h"
#include "engine/text/ParseTime.h"

const char* HelpText() {
  return "timbrex: a timber business that grows while you watch, and while you don't\n"
         "  --data DIR      keep saves and preferences in this folder\n"
         "  --server URL    ask this server for timed events, such as http://127.0.0.1:8080; see ./server\n"
         "  --mail FILE     players can write to the support; the README tells what stands in the file\n"
         "  --headless      play without a window, as fast as possible\n"
         "  --seconds N     how much game time that is (60)\n"
         "  --clock TIME    the time there at the start, such as 2026-03-01T18:30, or +3600: an hour after "
         "the\n"
         "                  last game without a window has ended\n"
         "  --seed N        the same number gives the same game\n"
         "  --picture FILE  write what would be seen at the end, as PNG\n"
         "  --size WxH      the size of the window or picture, such as 1080x1920\n"
         "  --developer     show the tools of those who work on the game\n"
         "  --verbose       log everything, also what repeats\n";
}

namespace {

/// "1080x1920"
bool ReadSize(std::string_view text, int& width, int& height) {
  const std::size_t cut = text.find('x');
  if (cut == std::string_view::npos) return false;
  const auto read = [](std::string_view part, int& to) {
    return engine::ParseNumber(part, to) && to >= 16 && to <= 8192;
  };
  return read(text.substr(0, cut), width) && read(text.substr(cut + 1), height);
}

/// "2026-03-01T18:30" in UTC, or "+3600"
bool ReadClock(const std::string& text, Options& options) {
  if (text.starts_with("+")) return engine::ParseNumber(text.substr(1), options.secondsLater);
  engine::DateTime time;
  if (!engine::ParseTime(text, time)) return false;
  options.clock = time;
  return true;
}

/// "http://127.0.0.1:8080", with or without a slash at its end
bool ReadServer(const std::string& text, Options& options) {
  options.server = text.ends_with("/") ? text : text + "/";
  return text.starts_with("http://") || text.starts_with("https://");
}

}  // namespace

bool ReadOptions(int count, char** arguments, Options& options) {
  for (int i = 1; i < count; ++i) {
    const std::string_view name = arguments[i];
    const auto text = [&]() -> std::string { return i + 1 < count ? arguments[++i] : ""; };
    bool good = true;
    if (name == "--help" || name == "-h") {
      options.help = true;
    } else if (name == "--headless") {
      options.headless = true;
    } else if (name == "--developer") {
      options.developer = true;
    } else if (name == "--verbose") {
      options.verbose = true;  // without it, whoever starts the game in a terminal can read what happened
    } else if (name == "--seconds") {
      good = engine::ParseNumber(text(), options.seconds) && options.seconds >= 0;
    } else if (name == "--clock") {
      good = ReadClock(text(), options);
    } else if (name == "--seed") {
      std::int64_t seed = 0;
      good = engine::ParseNumber(text(), seed) && seed >= 0;
      options.seed = static_cast<unsigned long>(seed);
    } else if (name == "--data") {
      good = !(options.dataFolder = text()).empty();
    } else if (name == "--server") {
      good = ReadServer(text(), options);
    } else if (name == "--mail") {
      good = !(options.mailFile = text()).empty();
    } else if (name == "--picture") {
      good = !(options.picture = text()).empty();
    } else if (name == "--size") {
      good = ReadSize(text(), options.width, options.height);
    } else {
      std::fprintf(stderr, "%s is not known here; --help tells what is.\n", arguments[i]);
      return false;
    }
    if (!good) {
      std::fprintf(stderr, "%s needs another value.\n", std::string(name).c_str());
      return false;
    }
  }
  return true;
}
