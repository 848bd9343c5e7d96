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
    kHasWokenDriver,
    kKnowsYard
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
  /// He knows how that is done.
  void TellHasWokenDriver();
  /// He has seen what makes it grow, and is ready for other places.
  void TellKnowsYard(bool knows);

  std::vector<std::string> CategoryNames() const override {
    return {"NothingElseShows", "CustomersWait", "WorkshopAsks",   "NothingHappens",
            "HasPlayed",        "HasManager",    "HasWokenDriver", "KnowsYard"};
  }
  double GetCategoryValue(int category) const override;

 private:
  bool nothingElseShows_ = false, customersWait_ = false, workshopAsks_ = false, nothingHappens_ = false;
  bool hasPlayed_ = false, hasManager_ = false, hasWokenDriver_ = false, knowsYard_ = false;
};
