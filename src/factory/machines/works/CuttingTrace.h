#pragma once
#include <functional>
#include <vector>

#include "factory/machines/works/SawingTraceRenderer.h"

class IPackage;
namespace engine {
class SceneObject;
}

/// The cut that a saw leaves in a log: a line on each face that follows the saw, and one across each end. It
/// sinks into the log as the work goes on.
class CuttingTrace : public engine::Component {
  DESCRIBED(CuttingTrace, engine::Component)

 public:
  std::vector<engine::Ref<SawingTraceRenderer>> sawingTraceRenderers;  // the first two are the faces
  engine::Ref<engine::LineRenderer> startTrace, endTrace;              // where the saw comes in and goes out
  float size = 2;                                                      // how far it sinks until the end

  /// Makes the lines as long as this log.
  void OnReady(const IPackage& package);
  /// The saw, `target`, goes through the log once in the next `duration` seconds. `action` comes when it
  /// enters.
  void OnStart(float duration, engine::SceneObject& target, std::function<void()> action = {});
  /// The saw is through. With `inversed` it comes from the other side next time.
  void OnProgress(float progress, bool inversed);
  void SetProgress(float progress);

  void OnWake() override;

 private:
  void Follow(SawingTraceRenderer& trace, glm::vec3 saw, const std::function<void()>& action);
  void ShowAcross(bool atStart);
  void HideLines();

  float originalY_ = 0;
  engine::RoutineHandle pass_;
  bool hasEntered_ = false;  // in this pass
};
