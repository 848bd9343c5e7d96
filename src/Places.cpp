#include "Places.h"

const char* const kContentFolder = CONTENT_FOLDER;
const char* const kGameProgram = PROGRAM_FOLDER "/timbrex";
const char* const kServerProgram = PROGRAM_FOLDER "/timbrex-server";
