#include "utility/presentation/ParticlesWrapper.h"

#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"
#include "utility/presentation/ParticleWaits.h"

using engine::Particle;
using engine::ParticleSystem;

namespace ElbrinExtra {

DESCRIBE(ParticlesWrapper) {
  type.Field<&ParticlesWrapper::ps>("ps");
  type.Field<&ParticlesWrapper::autoEvents>("autoEvents");
  type.Field<&ParticlesWrapper::onComplete>("onComplete");
  type.Field<&ParticlesWrapper::onStop>("onStop");
  type.Method<&ParticlesWrapper::Play>("Play");
  type.Method<&ParticlesWrapper::PlayOrPause>("PlayOrPause");
  type.Method<&ParticlesWrapper::PlayOrStopEmit>("PlayOrStopEmit");
  type.Method<&ParticlesWrapper::PlayOrClear>("PlayOrClear");
}

void ParticlesWrapper::Play() {
  if (ps) ps->Play();
}

void ParticlesWrapper::PlayOrPause(bool b) {
  if (b) return Play();
  if (ps) ps->Pause(false);
}

void ParticlesWrapper::PlayOrStopEmit(bool b) {
  if (b) return Play();
  if (ps) ps->Stop(false);
}

void ParticlesWrapper::PlayOrClear(bool b) {
  PlayOrStopEmit(b);
  if (!b && ps) ps->Clear(false);
}

void ParticlesWrapper::OnEnable() {
  if (!autoEvents) return;
  OnComplete([this](ParticleSystem* system) { onComplete(system); });
  OnStop([this](ParticleSystem* system) { onStop(system); });
}

void ParticlesWrapper::OnComplete(Action action) {
  Wait([](const ParticleSystem& one) { return one.IsDone(); }, std::move(action));
}
void ParticlesWrapper::OnStop(Action action) {
  Wait([](const ParticleSystem& one) { return one.IsStopped(); }, std::move(action));
}
void ParticlesWrapper::Wait(Test hasEnded, Action action) {
  StartRoutine(WhenLater([this, hasEnded] { return !ps || hasEnded(*ps); },
                         [this, action = std::move(action)] {
                           if (ps && action) action(ps.Get());
                         }));
}

void ParticlesWrapper::OnEmit(std::function<void(ParticleSystem*, const Particle&)> action) {
  if (ps && action) StartRoutine(Watch(std::move(action)));
}

engine::Routine ParticlesWrapper::Watch(std::function<void(ParticleSystem*, const Particle&)> action) {
  co_await engine::Until([this] { return !ps || ps->IsEmitting(); });
  Particle last;
  std::size_t count = ps ? ps->Particles().size() : 0;
  while (ps && ps->IsEmitting()) {
    const std::vector<Particle>& particles = ps->Particles();
    if (!particles.empty() && particles.size() != count) {
      const Particle newest = particles.back();
      const bool isNew = newest.remainingLifetime >= newest.startLifetime - engine::Time().delta;
      if (isNew && newest != last) {
        last = newest;
        action(ps.Get(), newest);
      }
    }
    count = ps ? ps->Particles().size() : 0;
    co_await engine::NextFrame();
  }
}

}  // namespace ElbrinExtra
