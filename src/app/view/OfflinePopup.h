#pragma once
#include <memory>
#include <vector>

#include "engine/object/Static.h"

class OfflineResult;

/// Shows what an absence has earned, and pays it. Until there are popups it only remembers.
class OfflinePopup {
 public:
  static OfflinePopup& Instance() { return engine::Static<OfflinePopup>(); }

  void Show(std::shared_ptr<OfflineResult> result) { shown.push_back(std::move(result)); }
  bool isShowing = false;
  std::vector<std::shared_ptr<OfflineResult>> shown;
};
