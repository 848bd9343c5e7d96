#pragma once
#include "engine/tween/Tween.h"
#include "ui/framework/DataBinder.h"
#include "ui/framework/PrimitiveData.h"

namespace Corvane {

/// Moves a member from one constant to another.
class Tweener : public engine::Component {
  DESCRIBED(Tweener, engine::Component)

 public:
  PrimitiveData startValue;
  PrimitiveData endValue;  // its type is the one that is written
  float duration = 0;
  DataBinder::Member target;
  bool runOnEnable = false;
  bool pauseOnDisable = false;
  bool autoKill = true;  // without it, the tween can be restarted after its end
  float delay = 0;
  engine::Ease ease = engine::Ease::OutQuad;
  bool from = false;      // the other way round
  bool relative = false;  // the end is counted from the start
  std::int32_t loops = 0;
  engine::LoopType loopType = engine::LoopType::Restart;

  void Run();
  void Stop() { tween_.Stop(); }
  void Pause() { tween_.Pause(); }
  /// Goes on; but what plays pauses.
  void Resume();
  void Restart() { tween_.Restart(); }

  void OnEnable() override;
  void OnDisable() override;
  void OnDestroy() override { Stop(); }

 private:
  template <class T> engine::Tween Make(T PrimitiveData::*value);
  engine::Tween tween_;
};

}  // namespace Corvane
