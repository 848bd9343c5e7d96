#pragma once
#include <functional>

#include "engine/object/Static.h"

namespace Corvane {

/// Gives groups of players different numbers. There are no tests yet.
class SplitTestManager {
 public:
  static SplitTestManager& Instance() { return engine::Static<SplitTestManager>(); }
  /// `onComplete` comes when each test has its group.
  void Initialize(const std::function<void()>& onComplete) { onComplete(); }
  void Save() { ++saved; }
  int saved = 0;  // how often
};

}  // namespace Corvane
