#pragma once
#include "workshop/ConstructionSiteStageView.h"

/// A stage in the list of a site: one thing to do at most, and else what it waits for.
class ConstructionStageRow : public ConstructionSiteStageView {
  DESCRIBED(ConstructionStageRow, ConstructionSiteStageView)

 public:
  /// It is complete, or its turn.
  bool IsOpen() const { return IsCompleted() || IsNow(); }
  /// The place for it comes with another factory.
  bool IsLocked() const { return IsCurrent() && !IsAvailable(); }
  std::string StateText() const;

  // How much of what it takes is there, then how much of it is built.
  bool ShowBar() const { return IsNow() && !OffersFinish(); }
  std::string BarText() const;
  float BarFill() const;

  bool OffersBoards() const { return IsNow() && !IsBuilding() && !CanBuild(); }
  bool OffersBuild() const { return IsNow() && ShowBuildButton(); }
  bool OffersFinish() const;
  void Finish();
  /// What a video saves.
  std::string SkipText() const;
  std::string SkipWaitText() const;

 private:
  bool IsNow() const { return IsCurrent() && IsAvailable(); }
};
