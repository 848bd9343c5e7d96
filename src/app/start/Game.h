#pragma once

struct Options;

/// Plays until it is over. The result is the program's.
int RunGame(const Options& options);
