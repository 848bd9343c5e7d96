#include "workshop/ConstructingPart.h"

#include "engine/object/Follow.h"
#include "engine/reflect/Describe.h"
#include "utility/presentation/MonoAnimRunner.h"
#include "workshop/Constructing.h"
#include "workshop/ConstructingPiece.h"
#include "workshop/ConstructingPieceRemote.h"
#include "workshop/ConstructionPartView.h"

using namespace ElbrinExtra::ObjectExtensions;

DESCRIBE(ConstructingPart) {}

ConstructionPartView* ConstructingPart::PartView() const {
  return AutoGetParentAndCache(this, partView_, true);
}
std::shared_ptr<ConstructionPart> ConstructingPart::Part() const {
  return PartView() ? PartView()->Part() : nullptr;
}

ConstructingPart::PieceList ConstructingPart::LocalPieces() const {
  const auto pieces = Owner().GetAllInChildren<ConstructingPiece>(true);
  return {pieces.begin(), pieces.end()};
}
ConstructingPart::PieceList ConstructingPart::RemotePieces() const {
  PieceList pieces;
  if (!Constructing() || !PartView()) return pieces;
  for (const auto& remote : Constructing()->RemotePieces()) {
    if (remote && remote->partID == PartView()->partID && remote->Piece())
      pieces.emplace_back(remote->Piece());
  }
  return pieces;
}
const ConstructingPart::PieceList& ConstructingPart::Pieces() const {
  return AutoIEAndCache(pieces_, [this] {
    PieceList all = LocalPieces();
    const PieceList remote = RemotePieces();
    all.insert(all.end(), remote.begin(), remote.end());
    return all;
  });
}

// ---- what is seen

void ConstructingPart::ResetAll() {
  pieces_.reset();
  const auto part = Part();
  visualProgressed_ = part && part->HasProgressed();
  if (part) return RefreshPieces(false);
  for (const auto& piece : Pieces()) piece->SetActiveness(true);
}

void ConstructingPart::RefreshPieces(bool progressOnly) {
  const auto part = Part();
  if (!part) return;
  const PieceList pieces = Pieces();
  for (const auto& piece : pieces) {
    if (piece && (!progressOnly || piece->AffectedByProgress())) piece->UpdateActiveness(*part);
  }
}

void ConstructingPart::OnStateChanged() {
  using namespace ElbrinExtra::MonoAnim;
  RefreshPieces(false);
  const auto part = Part();
  const bool hasProgressed = part && part->HasProgressed();
  if (std::exchange(visualProgressed_, hasProgressed) || !hasProgressed) return;
  const PieceList pieces = Pieces();
  for (const auto& piece : pieces) {
    if (piece) MonoAnimRunner::Iterate(piece->Owner(), "built", false, [](AMonoAnim& one) { one.Run(); });
  }
}

// ---- life

void ConstructingPart::Listen(bool listen) {
  if (!PartView()) return;
  auto& events = PartView()->events;
  Follow<&ConstructingPart::ResetAll>(events.onPartChanged, this, listen);
  Follow<&ConstructingPart::OnStateChanged>(events.onStateChanged, this, listen);
  Follow<&ConstructingPart::OnProgressChanged>(events.onProgressChanged, this, listen);
}

void ConstructingPart::OnConstructionSet() {
  Listen(true);
  ResetAll();
}
void ConstructingPart::OnEnable() { OnConstructionSet(); }
void ConstructingPart::OnDisable() { Listen(false); }
