#include "ui/framework/ScriptableTraversal.h"

#include <unordered_set>

#include "utility/runtime/ReflectionUtils.h"

namespace Corvane {
namespace {

void Search(const engine::Object& from, std::unordered_set<engine::Asset*>& known,
            std::vector<engine::Asset*>& found) {
  std::vector<engine::Asset*> own;
  for (engine::Asset* asset : ReflectionUtils::GetSerializedFields<engine::Asset>(from)) {
    if (known.insert(asset).second) own.push_back(asset);
  }
  found.insert(found.end(), own.begin(), own.end());
  for (const engine::Asset* asset : own) Search(*asset, known, found);
}

}  // namespace

std::vector<engine::Asset*> ReachableAssets(const engine::Object& root) {
  std::unordered_set<engine::Asset*> known;
  std::vector<engine::Asset*> found;
  Search(root, known, found);
  return found;
}

}  // namespace Corvane
