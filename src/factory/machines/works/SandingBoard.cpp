#include "factory/machines/works/SandingBoard.h"

#include "engine/base/Vectors.h"
#include "engine/reflect/Describe.h"
#include "engine/tween/Tween.h"
#include "factory/logistics/PackageFactory.h"
#include "utility/presentation/TextureBlender.h"

using namespace engine;

static const PackageFactory::Kind kSandingBoard("SandingBoard", engine::TypeOf<SandingBoard>());

DESCRIBE(SandingBoard) {
  type.Field<&SandingBoard::upperBoard>("upperBoard");
  type.Field<&SandingBoard::lowerBoard>("lowerBoard");
  type.Field<&SandingBoard::bigTransform>("bigTransform");
}

void SandingBoard::OnWake() {
  if (!upperBoard) return;
  const SceneObject& face = upperBoard->Owner();
  initialPosition_ = face.LocalPosition();
  initialScale_ = face.LocalScale();
  initialAngles_ = face.LocalEuler();
}

// ---- faces

void SandingBoard::ResetVisual() {
  if (!upperBoard) return;
  Init();
  ResetBothFacesProgress();
}

void SandingBoard::Init() {
  upperBoard->Init();
  lowerBoard->Init();
  ResetHeadUp();
}

void SandingBoard::UpdateVisualByProgress(float progress) {
  if (currentUp_) currentUp_->UpdateVisualByProgress(progress);
}

void SandingBoard::ResetBothFacesProgress() {
  upperBoard->UpdateVisualByProgress(Progress());
  lowerBoard->UpdateVisualByProgress(1 - Progress());
}

void SandingBoard::ResetHeadUp() {
  Tweens::Stop({this, "flip"});
  currentUp_ = upperBoard;
  Owner().SetLocalRotation({1, 0, 0, 0});
}

void SandingBoard::FlipTheBoard() {
  if (sandBothFaces_) return;
  const bool wasUp = currentUp_ == upperBoard;
  currentUp_ = wasUp ? lowerBoard : upperBoard;
  FlipTheBoard(!wasUp);
}

void SandingBoard::FlipTheBoard(bool up) {
  Tweens::Stop({this, "flip"});
  RotateLocalTo(Owner(), FromEuler({0, 0, up ? 0.0f : 180.0f}), 0.5f)
      .SetId({this, "flip"})
      .Link(Owner(), /*whenInactive=*/true);
}

void SandingBoard::UpdateVisual_v1(float progress) {
  const auto side = static_cast<std::int32_t>(std::floor(2 * progress));
  if (progress == 0) upperBoard->UpdateVisualByProgress(0);
  if (progress == 1) lowerBoard->UpdateVisualByProgress(1);
  if (side != 0 && side != 1) return;
  const bool isUpper = side == 0;
  if (std::exchange(prevSide_, side) != side) {
    isUpper ? lowerBoard->UpdateVisualByProgress(0) : upperBoard->UpdateVisualByProgress(1);
    FlipTheBoard(isUpper);
  }
  (isUpper ? upperBoard : lowerBoard)->UpdateVisualByProgress(2 * progress - static_cast<float>(side));
}

// ---- how it is sanded

void SandingBoard::SetUpToSandFaceByFace() {
  sandBothFaces_ = false;
  lowerBoard->Owner().SetActive(true);
  SceneObject& face = upperBoard->Owner();
  face.SetLocalPosition(initialPosition_);
  face.SetLocalScale(initialScale_);
  face.SetLocalEuler(initialAngles_);
}

void SandingBoard::SetUpToSandBothFacesAtOnce() {
  sandBothFaces_ = true;
  ResetHeadUp();
  lowerBoard->Owner().SetActive(false);
  SceneObject& face = upperBoard->Owner();
  face.SetLocalPosition(bigTransform->LocalPosition());
  face.SetLocalScale(bigTransform->LocalScale());
  const glm::vec3 angles = face.LocalEuler();
  face.SetLocalEuler({angles.x, 90, angles.z});
}
