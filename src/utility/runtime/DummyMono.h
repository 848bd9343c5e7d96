#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Does nothing but carry a label: it hosts a service, or marks an object to be found by.
class DummyMono : public engine::Component {
  DESCRIBED(DummyMono, engine::Component)

 public:
  /// On a new object of that name.
  static DummyMono* Create(std::string_view name, std::string_view label = {});
  /// The same, on an object that survives the loading of scenes.
  static DummyMono* CreateHost(std::string_view name, std::string_view label);
  static DummyMono* Add(engine::SceneObject& object, std::string_view label = {});
  /// The one on the object, else a new one with that label.
  static DummyMono* Get(engine::SceneObject& object, std::string_view newLabel = {});

  /// In the active scene, on inactive objects too.
  static std::vector<DummyMono*> SearchAll(std::string_view label);
  static DummyMono* Search(std::string_view label);

  const std::string& Label() const { return label_; }
  void SetLabel(std::string_view label) { label_ = label; }
  bool IsLabel(std::string_view text) const { return label_ == text; }

 private:
  std::string label_;
};
