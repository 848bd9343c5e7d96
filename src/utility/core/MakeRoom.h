#pragma once
#include <unordered_map>

namespace ElbrinExtra {

/// Before a new entry would make the table grow, throws away what is over. So it stays as large as what
/// counts, and is looked through seldom.
template <class Map, class IsOver> void MakeRoom(Map& map, IsOver isOver) {
  const float room = static_cast<float>(map.bucket_count()) * map.max_load_factor();
  if (static_cast<float>(map.size() + 1) > room) std::erase_if(map, isOver);
}

}  // namespace ElbrinExtra
