#pragma once
#include "engine/content/Asset.h"
#include "ui/framework/IValueTrigger.h"

/// What the player sees at this moment, for the conditions of the tutorial. The interface tells it, so that
/// no step begins where there is none.
class TutorialYardValues : public engine::Asset, public IValueTrigger {
  DESCRIBED(TutorialYardValues, engine::Asset, IValueTrigger)

 public:
  enum Category {
    kNothingElseShows,
    kCustomersWait,
    kWorkshopAsks,
    kNothingHappens,
    kHasPlayed,
    kHasManager,
    kSomebodyIsSlow,
    kPlantersAreSlow,
    kHasWokenDriver,
    kCanMove,
    kKnowsYard,
    kStarsToSpare
  };

  void Tell(bool nothingElseShows, bool customersWait);
  /// The workshop wants boards, and nobody has answered yet.
  void TellWorkshopAsks(bool asks);
  /// No step has begun either, though it could: now others may have their say.
  void TellNothingHappens(bool nothing);
  /// He has had some time for himself since the last step.
  void TellHasPlayed(bool played);
  /// He has hired somebody, whoever it was.
  void TellHasManager(bool has);
  /// Others in the yard wait for somebody, and for the planters.
  void TellWhoIsSlow(bool anybody, bool planters);
  /// He knows how that is done.
  void TellHasWokenDriver();
  /// He can pay for the next yard.
  void TellCanMove(bool can);
  /// He has seen what makes it grow, and is ready for other places.
  void TellKnowsYard(bool knows);
  /// No machine's manager waits for his stars.
  void TellStarsToSpare(bool any);

  std::vector<std::string> CategoryNames() const override {
    return {"NothingElseShows", "CustomersWait", "WorkshopAsks",   "NothingHappens",
            "HasPlayed",        "HasManager",    "SomebodyIsSlow", "PlantersAreSlow",
            "HasWokenDriver",   "CanMove",       "KnowsYard",      "StarsToSpare"};
  }
  double GetCategoryValue(int category) const override;

 private:
  bool nothingElseShows_ = false, customersWait_ = false, workshopAsks_ = false, nothingHappens_ = false;
  bool hasPlayed_ = false, hasManager_ = false, somebodyIsSlow_ = false, plantersAreSlow_ = false;
  bool hasWokenDriver_ = false, canMove_ = false, knowsYard_ = false, starsToSpare_ = false;
};
