#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace ElbrinExtra {

/// Can be found by its label from anywhere, while it is enabled.
class StaticMappedMono : public engine::Component {
  DESCRIBED(StaticMappedMono, engine::Component)

 public:
  using List = std::vector<engine::Ref<StaticMappedMono>>;

  bool registerInactive = false;  // found from its wake to its end, disabled or not

  /// Null when there is none.
  static StaticMappedMono* Search(std::string_view label);
  static const List* SearchAll(std::string_view label);
  static const List& AllMonos();
  static const std::map<std::string, List, std::less<>>& Dict();

  const std::string& Label() const { return label_; }
  void SetLabel(std::string_view label);
  bool IsLabel(std::string_view text) const { return label_ == text; }
  bool IsRegistered() const;
  void Register();
  void Unregister();

  void OnWake() override;
  void OnEnable() override { Register(); }
  void OnDisable() override;
  void OnDestroy() override { Unregister(); }

 private:
  std::string label_;
};

}  // namespace ElbrinExtra
