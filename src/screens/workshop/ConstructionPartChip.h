#pragma once
#include "ui/framework/LifeCycleView.h"
#include "workshop/ConstructionPart.h"

class WorkshopPictures;
namespace engine {
class Sprite;
}

/// A part of the house under way, in a row with all others.
class ConstructionPartChip : public Corvane::LifeCycleView<ConstructionPart> {
  DESCRIBED(ConstructionPartChip, Corvane::LifeCycleView<ConstructionPart>)

 public:
  enum class Look : std::int32_t { ToCome, Paid, Building, Done };

  engine::Ref<WorkshopPictures> pictures;

  engine::Sprite* Icon() const;
  std::int32_t State() const;  // a Look

 protected:
  void Listen(bool listen) override;

 private:
  void OnStateChanged(ConstructionPart& /*part*/) { TriggerChanged(FlagAll); }
};
