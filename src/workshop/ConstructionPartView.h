#pragma once
#include <memory>
#include <string>

#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"
#include "workshop/ConstructionPart.h"
#include "workshop/IConstructionBlueprintProvider.h"

class ConstructionView;

/// A part of the construction that the view above it shows.
class ConstructionPartView : public engine::Component, public IConstructionBlueprintProvider {
  DESCRIBED(ConstructionPartView, engine::Component)

 public:
  struct Events {
    DESCRIBED(Events)
    engine::WiredEvent<> onPartChanged, onStateChanged;
    engine::WiredEvent<float> onProgressChanged;
  };
  std::string partID;  // that of its configuration
  Events events;

  /// Null without one.
  const std::shared_ptr<ConstructionPart>& Part() const { return part_; }
  void SetPart(std::shared_ptr<ConstructionPart> part);
  /// The one with its id.
  void SetPartAuto();
  Blueprint* GetBlueprint() const override;

  void OnDestroy() override { SetPart(nullptr); }

 private:
  void Listen(bool listen);
  void OnStateChanged(ConstructionPart& /*part*/) { events.onStateChanged(); }
  void OnProgressChanged(ConstructionPart& /*part*/, float progress) { events.onProgressChanged(progress); }

  std::shared_ptr<ConstructionPart> part_;
  mutable engine::Ref<ConstructionView> view_;
};
