# A constant for the key of each text, so that a misspelt one does not compile:
# "General/White Space" is Keys::General_White_Space.

set(keys ${CMAKE_SOURCE_DIR}/content/localization/keys.yaml)
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${keys})
set(constants)
file(STRINGS ${keys} lines REGEX "^ *- \"")
foreach(line ${lines})
  string(REGEX REPLACE "^ *- \"(.*)\" *$" "\\1" key "${line}")
  string(REGEX REPLACE "[/ .]" "_" name "${key}")
  string(REGEX REPLACE "[^A-Za-z0-9_]" "" name "${name}")
  string(APPEND constants "  static constexpr const char* ${name} = \"${key}\";\n")
endforeach()
file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/generated/ui/framework/KeyNames.h @ONLY CONTENT
"#pragma once

namespace Corvane {

/// Made from the list of keys in content/.
struct KeyNames {
@constants@};

}  // namespace Corvane
")
