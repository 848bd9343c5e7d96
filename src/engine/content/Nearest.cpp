#include "engine/content/Nearest.h"

#include <algorithm>
#include <cctype>
#include <numeric>

namespace engine {
namespace {

/// How many letters have to change, to come or to go; upper and lower case are alike.
std::size_t Distance(std::string_view a, std::string_view b) {
  std::vector<std::size_t> row(b.size() + 1);
  std::iota(row.begin(), row.end(), std::size_t{0});
  for (std::size_t i = 0; i < a.size(); ++i) {
    std::size_t diagonal = std::exchange(row[0], i + 1);
    for (std::size_t j = 0; j < b.size(); ++j) {
      const bool same =
          std::tolower(static_cast<unsigned char>(a[i])) == std::tolower(static_cast<unsigned char>(b[j]));
      const std::size_t change = diagonal + (same ? 0 : 1);
      diagonal = row[j + 1];
      row[j + 1] = std::min({change, row[j] + 1, diagonal + 1});
    }
  }
  return row.back();
}

}  // namespace

std::string DidYouMean(std::string_view wrong, const std::vector<std::string_view>& known) {
  std::string_view nearest;
  std::size_t best = wrong.size() / 3 + 2;
  for (const std::string_view name : known) {
    const std::size_t distance = Distance(wrong, name);
    if (distance < best) {
      best = distance;
      nearest = name;
    }
  }
  if (!nearest.empty()) return "; did you mean " + std::string(nearest) + "?";
  if (known.empty() || known.size() > 12) return {};
  std::string all = "; possible: ";
  for (const std::string_view name : known) {
    if (name != known.front()) all += ", ";
    all += name;
  }
  return all;
}

}  // namespace engine
