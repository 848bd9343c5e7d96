#pragma once
#include <vector>

#include "engine/reflect/Type.h"
#include "utility/runtime/ObjectExtensions.h"

class ConstructingPart;
class ConstructingPieceRemote;
class ConstructionView;
class WorkerAvatar;

/// The root of what is seen of a building while it is made.
class Constructing : public engine::Component {
  DESCRIBED(Constructing, engine::Component)

 public:
  ::ConstructionView* ConstructionView() const;
  const std::vector<engine::Ref<ConstructingPart>>& Parts() const;
  const std::vector<engine::Ref<ConstructingPieceRemote>>& RemotePieces() const;
  /// Who works in this workshop; null without one.
  const ::WorkerAvatar* WorkerAvatar() const;

  void OnEnable() override;
  void OnDisable() override;

 private:
  void OnConstructionChanged();

  mutable engine::Ref<::ConstructionView> view_;
  mutable ElbrinExtra::ObjectExtensions::CachedList<ConstructingPart> parts_;
  mutable ElbrinExtra::ObjectExtensions::CachedList<ConstructingPieceRemote> remotePieces_;
};
