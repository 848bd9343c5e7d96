#pragma once
#include <optional>

#include "engine/base/Random.h"
#include "engine/reflect/Type.h"
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"

namespace engine {

struct Particle {
  glm::vec3 position{0}, velocity{0};  // in the space that the system keeps them in
  float size = 0, turn = 0, spin = 0;  // radians
  Color color;
  float startLifetime = 0, remainingLifetime = 0;
  bool operator==(const Particle&) const = default;
};

/// Many at once, at some moment after the start.
struct ParticleBurst {
  DESCRIBED(ParticleBurst)

  float time = 0;
  std::int32_t count = 10;
};

/// Smoke, sparks, sawdust: many small things that come, fly and go.
class ParticleSystem final : public Renderer {
  DESCRIBED(ParticleSystem, engine::Renderer)
 public:
  float duration = 1;  // of its giving out
  bool loops = true, playsOnEnable = true;
  bool inWorld = true;     // particles stay behind when the object moves
  float rate = 10;         // in a second
  float ratePerMetre = 0;  // on top of that, for each metre that the object moves
  std::vector<ParticleBurst> bursts;
  std::int32_t most = 1000;

  // Each particle draws its own between two ends.
  glm::vec2 lifetime{1, 1}, speed{1, 1}, size{0.2f, 0.2f}, spin{0, 0};  // spin in degrees a second
  Color color;
  float spread = 20;    // degrees around the forward direction of the object
  glm::vec3 origin{0};  // half the size of the box in which they begin
  float gravity = 0;    // metres a second, each second
  float drag = 0;       // the part of the speed that is lost in a second
  // Factors from its beginning to its end, in equal steps; nothing is 1, or white.
  std::vector<float> sizeOverLife;
  std::vector<Color> colorOverLife;
  Ref<Mesh> mesh;  // without one, soft round spots

  void Play(bool withChildren = true);
  void Pause(bool withChildren = true);
  /// No more come; those that fly live on.
  void Stop(bool withChildren = true);
  void Clear(bool withChildren = true);
  void Emit(int count);

  bool IsPlaying() const { return state_ == State::Playing; }
  bool IsPaused() const { return state_ == State::Paused; }
  bool IsStopped() const { return state_ == State::Stopped; }
  bool IsEmitting() const { return IsPlaying() && givesOut_; }
  /// Nothing flies any more, nor will.
  bool IsDone(bool withChildren = true) const;
  const std::vector<Particle>& Particles() const { return particles_; }

  Bounds WorldBounds() const override;
  void OnEnable() override;
  void OnDisable() override;
  void OnFrame() override;

 protected:
  bool JoinsPictures() const override { return true; }
  void AddTo(DrawList& list) override;
  const Material& PlainMaterial() const override;

 private:
  enum class State : std::uint8_t { Stopped, Playing, Paused };
  template <class F> void ForAll(bool withChildren, F&& function);
  void GiveOut(float seconds);
  float TakeWay();

  std::vector<Particle> particles_;
  Random random_;
  State state_ = State::Stopped;
  bool givesOut_ = false;
  float time_ = 0, due_ = 0;  // since the start; the part of the next particle that is already due
  std::optional<glm::vec3> lastPlace_;
};

}  // namespace engine
