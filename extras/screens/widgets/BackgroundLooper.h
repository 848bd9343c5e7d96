#pragma once
#include <vector>

#include "screens/widgets/BackgroundMover.h"

/// An endless strip of copies of one image, as many as its own width needs.
class BackgroundLooper : public engine::Component {
  DESCRIBED(BackgroundLooper, engine::Component)

 public:
  engine::Ref<BackgroundMover> mover;  // the image; hidden behind its copies
  engine::Ref<engine::SceneObject> container;

  const std::vector<engine::Ref<BackgroundMover>>& BackgroundMovers() const { return movers_; }
  /// Shows the image itself again, without copies.
  void Reset();

  void OnWake() override;

  // Of its own rectangle, and of all copies together.
  float ScreenWidth() const;
  float TotalWidth() const;
  int NumImages() const;

 private:
  void AddCopy(int index);
  void OnOutOfScreen(BackgroundMover& first);

  std::vector<engine::Ref<BackgroundMover>> movers_;
  engine::Ref<BackgroundMover> last_;
};
