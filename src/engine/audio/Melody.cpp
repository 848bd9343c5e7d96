/*
 * Reads a melody word by word and lays its notes end to end, each beginning where the steps before
 * it stop. One word that cannot be read spoils the whole text, while an empty text gives an empty
 * melody.
 */
#include "engine/audio/Melody.h"

#include <algorithm>

#include "engine/text/Format.h"

namespace engine {
namespace {

constexpr std::string_view kSpaces = " \t\r\n";
constexpr int kHalfTones[] = {0, 2, -9, -7, -5, -4, -2};  // from a to g, within the octave that begins at c

/// "c#5"
std::optional<float> HalfTonesOf(std::string_view name) {
  // No shift, so an x sounds at the layer's own pitch.
  if (name == "x") return 0.0f;
  if (name.size() < 2 || name[0] < 'a' || name[0] > 'g') return {};
  int halfTones = kHalfTones[name[0] - 'a'];
  if (name[1] == '#') ++halfTones;
  if (name[1] == 'b') --halfTones;
  const std::string_view octave = name.substr(name[1] == '#' || name[1] == 'b' ? 2 : 1);
  if (octave.size() != 1 || octave[0] < '0' || octave[0] > '9') return {};
  // For c#5: -9 for c, 1 for the sharp and 12 for one octave above the fourth make 4 half tones
  // above a4.
  return static_cast<float>(halfTones + 12 * (octave[0] - '4'));
}

}  // namespace

std::optional<Melody> Melody::Read(std::string_view text) {
  Melody melody;
  for (std::size_t at = text.find_first_not_of(kSpaces); at != text.npos;) {
    const std::size_t end = std::min(text.find_first_of(kSpaces, at), text.size());
    const std::string_view word = text.substr(at, end - at);
    at = text.find_first_not_of(kSpaces, end);
    if (word == "|") continue;
    const std::size_t colon = std::min(word.find(':'), word.size());
    Note note;
    note.at = melody.steps;
    // Without a colon the note keeps its 1 step; 0 or fewer steps are refused.
    if (colon < word.size() && !(ParseNumber(word.substr(colon + 1), note.steps) && note.steps > 0))
      return {};
    // A rest adds no note, but its steps still count: in "e5:2 - g5" the g5 begins at step 3.
    if (const std::string_view name = word.substr(0, colon); name != "-") {
      const std::optional<float> halfTones = HalfTonesOf(name);
      if (!halfTones) return {};
      note.halfTones = *halfTones;
      melody.notes.push_back(note);
    }
    melody.steps += note.steps;
  }
  return melody;
}

}  // namespace engine
