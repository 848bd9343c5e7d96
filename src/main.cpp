#include <cstdio>
#include <exception>

#include "app/start/Game.h"
#include "app/start/Options.h"

int main(int count, char** arguments) {
  try {
    Options options;
    if (!ReadOptions(count, arguments, options)) return 2;
    if (options.help) {
      std::fputs(HelpText(), stdout);
      return 0;
    }
    return RunGame(options, CONTENT_FOLDER);
  } catch (const std::exception& e) {
    std::fprintf(stderr, "%s\n", e.what());
    return 1;
  }
}
