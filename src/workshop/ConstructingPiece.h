#pragma once
#include <glm/vec2.hpp>
#include <vector>

#include "utility/runtime/Bool3.h"
#include "workshop/AConstructingSub.h"

class ConstructionPart;

/// Something of a part that is seen while the part is in certain states: when one of the conditions with
/// `true` holds, or its progress is within one of the windows, and none of those with `false`.
class ConstructingPiece : public AConstructingSub {
  DESCRIBED(ConstructingPiece, AConstructingSub)

 public:
  Bool3 ifUntouched, ifPaid, ifQueued, ifStarted;
  Bool3 ifProgressed;  // its time has run out
  Bool3 ifCompleted;
  std::vector<glm::vec2> showAtProgress;  // from, to; each from 0 to 1
  bool invertActive = false;

  bool AffectedByProgress() const { return !showAtProgress.empty(); }
  bool CalculateActiveness(const ConstructionPart& part) const;
  void SetActiveness(bool active);
  void UpdateActiveness(const ConstructionPart& part) { SetActiveness(CalculateActiveness(part)); }

  // ---- what most pieces are
  /// Without a condition.
  void QuickConfig_Clear();
  /// Seen once it is built.
  void QuickConfig_Model();
  /// Seen while it is being built.
  void QuickConfig_Worker();

  void OnConstructionSet() override {}
};
