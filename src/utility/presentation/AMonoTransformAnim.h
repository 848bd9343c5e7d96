#pragma once
#include <glm/vec3.hpp>

#include "utility/core/Axis.h"
#include "utility/presentation/AMonoTweenAnim.h"

namespace ElbrinExtra::MonoAnim {

struct SharedTransformConfig : ConfigAnimWithFrom {
  DESCRIBED(SharedTransformConfig, ConfigAnimWithFrom)
  glm::vec3 from{0}, target{0};
  Axis axis = static_cast<Axis>(-1);
  bool worldSpace = false;
};

/// Changes one value of its object's pose.
class AMonoTransformAnim : public AMonoTweenAnimOf<SharedTransformConfig> {
  DESCRIBED(AMonoTransformAnim, AMonoTweenAnimOf<SharedTransformConfig>)
 protected:
  using Get = glm::vec3 (*)(const engine::SceneObject&);
  using Set = void (*)(engine::SceneObject&, glm::vec3);
  /// The value that is changed, and the local one, which Revert puts back.
  struct Property {
    Get get;
    Set set;
    Get getLocal;
    Set setLocal;
  };
  virtual Property GetProperty() const = 0;
  /// By default all three numbers at once, or one tween for each of the chosen axes.
  virtual void MakeTweens(glm::vec3 from, glm::vec3 target);

  void DoRun() override;
  void DoRevert() override;

 private:
  glm::vec3 saved_{0};
};

class MonoTranslate final : public AMonoTransformAnim {
  DESCRIBED(MonoTranslate, AMonoTransformAnim)
 protected:
  Property GetProperty() const override;
};

class MonoScale final : public AMonoTransformAnim {
  DESCRIBED(MonoScale, AMonoTransformAnim)
 protected:
  Property GetProperty() const override;
};

/// Always the whole rotation, the short way.
class MonoRotate final : public AMonoTransformAnim {
  DESCRIBED(MonoRotate, AMonoTransformAnim)
 protected:
  Property GetProperty() const override;
  void MakeTweens(glm::vec3 from, glm::vec3 target) override;
};

}  // namespace ElbrinExtra::MonoAnim
