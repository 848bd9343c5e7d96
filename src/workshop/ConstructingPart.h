#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "workshop/AConstructingSub.h"

class ConstructingPiece;
class ConstructionPart;
class ConstructionPartView;

/// Shows of a part what belongs to its state: those who work on it, then what they have made.
class ConstructingPart : public AConstructingSub {
  DESCRIBED(ConstructingPart, AConstructingSub)

 public:
  using PieceList = std::vector<engine::Ref<ConstructingPiece>>;

  ConstructionPartView* PartView() const;
  std::shared_ptr<ConstructionPart> Part() const;  // null without one
  PieceList LocalPieces() const;
  PieceList RemotePieces() const;  // which stand elsewhere
  /// The local ones first.
  const PieceList& Pieces() const;
  /// It was seen as built.
  bool VisualProgressed() const { return visualProgressed_; }

  void OnConstructionSet() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  void Listen(bool listen);
  void ResetAll();
  void RefreshPieces(bool progressOnly);
  void OnStateChanged();
  void OnProgressChanged(float /*progress*/) { RefreshPieces(true); }

  bool visualProgressed_ = false;
  mutable std::optional<PieceList> pieces_;
  mutable engine::Ref<ConstructionPartView> partView_;
};
