#include <cstdio>
#include <exception>

#include "Places.h"
#include "app/start/Game.h"
#include "app/start/Options.h"
#include "engine/platform/MessageBox.h"

int main(int count, char** arguments) {
  Options options;
  try {
    if (!ReadOptions(count, arguments, options)) return 2;
    if (options.help) {
      std::fputs(HelpText(), stdout);
      return 0;
    }
    return RunGame(options, kContentFolder);
  } catch (const std::exception& e) {
    std::fprintf(stderr, "%s\n", e.what());
    if (!options.headless) engine::ShowMessage(e.what());  // a window has no error stream
    return 1;
  }
}
