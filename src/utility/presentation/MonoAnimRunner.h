#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "utility/presentation/AMonoAnim.h"

namespace ElbrinExtra::MonoAnim {

/// Drives the animations on an object and below it: those with its tag, or all.
class MonoAnimRunner : public engine::Component {
  DESCRIBED(MonoAnimRunner, engine::Component)
 public:
  engine::Ref<engine::SceneObject> target;  // its own object, if there is none
  std::string animTag;
  bool includeInactive = false;

  void Run() { ForEachTagged(&AMonoAnim::Run); }
  void Pause() { ForEachTagged(&AMonoAnim::Pause); }
  void Resume() { ForEachTagged(&AMonoAnim::Resume); }
  void Revert() { ForEachTagged(&AMonoAnim::Revert); }
  void Stop() { ForEachTagged(&AMonoAnim::Stop); }
  void RunAll() { ForEach(&AMonoAnim::Run); }
  void PauseAll() { ForEach(&AMonoAnim::Pause); }
  void ResumeAll() { ForEach(&AMonoAnim::Resume); }
  void RevertAll() { ForEach(&AMonoAnim::Revert); }
  void StopAll() { ForEach(&AMonoAnim::Stop); }

  /// Calls with each animation that has the tag; without a tag, with all of them.
  static void Iterate(const engine::SceneObject& target, std::string_view tag, bool includeInactive,
                      const std::function<void(AMonoAnim&)>& action);

 private:
  using Step = void (AMonoAnim::*)();
  void ForEach(Step step);
  void ForEachTagged(Step step);
  const engine::SceneObject& Target() const;
};

}  // namespace ElbrinExtra::MonoAnim
