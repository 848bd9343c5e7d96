#pragma once

// Where the build has put things.

extern const char* const kContentFolder;
extern const char* const kGameProgram;
extern const char* const kServerProgram;
