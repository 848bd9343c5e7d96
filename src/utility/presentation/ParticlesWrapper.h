#pragma once
#include <functional>

#include "engine/reflect/WiredEvent.h"
#include "engine/render/ParticleSystem.h"

namespace ElbrinExtra {

/// Starts and ends particles, and tells what becomes of them. What it waits for ends when it is disabled.
class ParticlesWrapper : public engine::Component {
  DESCRIBED(ParticlesWrapper, engine::Component)
 public:
  using PSEvent = engine::WiredEvent<engine::ParticleSystem*>;

  engine::Ref<engine::ParticleSystem> ps;
  bool autoEvents = false;  // it raises both events, each time that it was enabled
  PSEvent onComplete;       // nothing flies any more, nor will
  PSEvent onStop;

  void Play();
  // No others but `ps` itself are paused, stopped or cleared.
  void PlayOrPause(bool b);
  void PlayOrStopEmit(bool b);  // those that fly live on
  void PlayOrClear(bool b);

  using Action = std::function<void(engine::ParticleSystem*)>;
  void OnComplete(Action action);
  void OnStop(Action action);
  /// For each particle that comes from now on until no more do; of several in one frame, for the last one.
  void OnEmit(std::function<void(engine::ParticleSystem*, const engine::Particle&)> action);

  void OnEnable() override;
  void OnDisable() override { StopAllRoutines(); }

 private:
  using Test = bool (*)(const engine::ParticleSystem&);
  void Wait(Test hasEnded, Action action);
  engine::Routine Watch(std::function<void(engine::ParticleSystem*, const engine::Particle&)> action);
};

}  // namespace ElbrinExtra
