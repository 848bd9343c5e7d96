#pragma once
#include "engine/scene/SceneObject.h"
#include "ui/framework/IDataProvider.h"

class Chest;
namespace engine {
class RectTransform;
}

/// Says what can be in a chest, until the next touch.
class ChestInfo : public engine::Component, public Corvane::IDataProvider {
  DESCRIBED(ChestInfo, engine::Component, Corvane::IDataProvider)

 public:
  engine::Ref<engine::SceneObject> chestView;  // whose chest it tells of when it is given none
  engine::Ref<engine::RectTransform> panel;    // on which it says so

  ::Chest* Chest() const;
  std::int32_t ChestIndex() const;  // its type
  std::string Title() const;        // "A Free Chest contains"
  std::string CardsText() const;    // "2 - 8"
  std::string WhoseCards() const;   // "Cards of production managers"

  void Show(::Chest* chest);
  /// Puts the panel there, or beside it where it would leave `around`. To be called while it shows.
  void PlaceAt(glm::vec3 place, const engine::RectTransform& around);

  const engine::Type* GetDataType() const override { return engine::See(*this).type; }
  engine::Value GetData() const override { return this; }

  void OnStart() override;
  void OnFrame() override;
  void OnDisable() override;

 private:
  engine::Ref<::Chest> chest_;
};

/// Has the panel of the popup around it tell of the chest of the view on its object or above it.
class ChestInfoCaller : public engine::Component {
  DESCRIBED(ChestInfoCaller, engine::Component)

 public:
  void Call();
};
