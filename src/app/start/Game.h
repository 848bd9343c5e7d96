#pragma once
#include <string>

struct Options;

/// Plays what stands in the content folder until it is over. The result is the program's.
int RunGame(const Options& options, const std::string& contentFolder);
