#pragma once
#include <optional>
#include <string_view>
#include <vector>

namespace engine {

/// Notes as they are written down: "e5 g5:2 - c#5:0.5 | x x:3". A note is a letter with # or b and an octave,
/// an x sounds at no pitch of its own, and - is a rest. Behind the colon stands how many steps it takes, 1
/// without one. Bars are for the eye.
struct Melody {
  struct Note {
    float at = 0, steps = 1;
    float halfTones = 0;  // above the a4 of 440 hertz
  };
  std::vector<Note> notes;
  float steps = 0;  // of the whole

  /// None for a text that cannot be read.
  static std::optional<Melody> Read(std::string_view text);
};

}  // namespace engine
