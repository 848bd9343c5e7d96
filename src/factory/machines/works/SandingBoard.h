#pragma once
#include "factory/logistics/APackage.h"

class TextureBlender;

/// A board that gets smooth: first the one face and then the other, or both at once.
class SandingBoard : public AProgressPackage {
  DESCRIBED(SandingBoard, AProgressPackage)

 public:
  engine::Ref<TextureBlender> upperBoard, lowerBoard;  // smooth at 1; the lower one at 0
  engine::Ref<engine::SceneObject> bigTransform;       // where the upper face stands for the whole board

  /// Makes both faces ready, the upper one on top.
  void Init();
  /// How far the sander has come along the face that lies on top. The record does not follow.
  void UpdateVisualByProgress(float progress);
  void UpdateVisual_v2(float progress) { UpdateVisualByProgress(progress); }
  void ResetBothFacesProgress();
  /// The upper face on top, at once.
  void ResetHeadUp();
  void FlipTheBoard();
  /// Turns it; the sander stays on the face on which it is.
  void FlipTheBoard(bool up);
  /// By the progress of both faces, one after the other. It turns in between.
  void UpdateVisual_v1(float progress);
  void SetUpToSandFaceByFace();
  void SetUpToSandBothFacesAtOnce();

  void OnWake() override;

 protected:
  void ResetVisual() override;
  void UpdateVisual() override { UpdateVisualByProgress(Progress()); }

 private:
  engine::Ref<TextureBlender> currentUp_;
  glm::vec3 initialPosition_{0}, initialScale_{1}, initialAngles_{0};  // of the upper face
  bool sandBothFaces_ = false;
  std::int32_t prevSide_ = -1;  // that UpdateVisual_v1 has shown last
};
