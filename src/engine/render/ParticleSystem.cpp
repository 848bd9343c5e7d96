#include "engine/render/ParticleSystem.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/Ramp.h"
#include "engine/base/Vectors.h"
#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "engine/render/DrawList.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/FrameTime.h"

namespace engine {

DESCRIBE(ParticleBurst) {
  type.Field<&ParticleBurst::time>("time");
  type.Field<&ParticleBurst::count>("count");
}

DESCRIBE(ParticleSystem) {
  type.Field<&ParticleSystem::duration>("duration");
  type.Field<&ParticleSystem::loops>("loops");
  type.Field<&ParticleSystem::playsOnEnable>("playsOnEnable");
  type.Field<&ParticleSystem::inWorld>("inWorld");
  type.Field<&ParticleSystem::rate>("rate");
  type.Field<&ParticleSystem::ratePerMetre>("ratePerMetre");
  type.Field<&ParticleSystem::bursts>("bursts");
  type.Field<&ParticleSystem::most>("most");
  type.Field<&ParticleSystem::lifetime>("lifetime");
  type.Field<&ParticleSystem::speed>("speed");
  type.Field<&ParticleSystem::size>("size");
  type.Field<&ParticleSystem::spin>("spin");
  type.Field<&ParticleSystem::color>("color");
  type.Field<&ParticleSystem::spread>("spread");
  type.Field<&ParticleSystem::origin>("origin");
  type.Field<&ParticleSystem::gravity>("gravity");
  type.Field<&ParticleSystem::drag>("drag");
  type.Field<&ParticleSystem::sizeOverLife>("sizeOverLife");
  type.Field<&ParticleSystem::colorOverLife>("colorOverLife");
  type.Field<&ParticleSystem::mesh>("mesh");
  type.Method<&ParticleSystem::Play>("Play");
  type.Method<&ParticleSystem::Pause>("Pause");
  type.Method<&ParticleSystem::Stop>("Stop");
  type.Method<&ParticleSystem::Clear>("Clear");
  type.Method<&ParticleSystem::Emit>("Emit");
}

namespace {

constexpr float kShortestLife = 1e-3f;  // in seconds

/// A soft round spot.
struct SpotTexture : Texture {
  SpotTexture() : Texture(32, 32) {
    repeat = false;
    std::vector<Color32>& pixels = Change();
    for (int i = 0; i < 32 * 32; ++i) {
      const glm::vec2 p = (glm::vec2(i % 32, i / 32) - 15.5f) / 15.5f;
      const float near = std::max(0.0f, 1 - glm::dot(p, p));
      pixels[static_cast<std::size_t>(i)] = ToColor32({1, 1, 1, near * near});
    }
  }
};

struct SpotMaterial : Material {
  SpotMaterial() {
    CopyFrom(PictureMaterial());
    SetMainTexture(&Static<SpotTexture>());
  }
};

}  // namespace

const Material& ParticleSystem::PlainMaterial() const {
  return mesh ? WhiteMaterial() : Static<SpotMaterial>();
}

template <class F> void ParticleSystem::ForAll(bool withChildren, F&& function) {
  if (!withChildren) return function(*this);
  for (ParticleSystem* system : Owner().GetAllInChildren<ParticleSystem>(true)) function(*system);
}

void ParticleSystem::Play(bool withChildren) {
  ForAll(withChildren, [](ParticleSystem& p) {
    if (p.state_ == State::Stopped || !p.givesOut_) {
      p.time_ = p.due_ = 0;
      p.lastPlace_.reset();
    }
    if (p.state_ != State::Paused) p.givesOut_ = true;
    p.state_ = State::Playing;
  });
}

void ParticleSystem::Pause(bool withChildren) {
  ForAll(withChildren, [](ParticleSystem& p) {
    if (p.state_ == State::Playing) p.state_ = State::Paused;
  });
}

void ParticleSystem::Stop(bool withChildren) {
  ForAll(withChildren, [](ParticleSystem& p) {
    p.givesOut_ = false;
    p.state_ = p.particles_.empty() ? State::Stopped : State::Playing;
  });
}

void ParticleSystem::Clear(bool withChildren) {
  ForAll(withChildren, [](ParticleSystem& p) { p.particles_.clear(); });
}

bool ParticleSystem::IsDone(bool withChildren) const {
  if (!withChildren) return !IsActiveAndEnabled() || (!givesOut_ && particles_.empty());
  const auto all = Owner().GetAllInChildren<ParticleSystem>(true);
  return std::all_of(all.begin(), all.end(), [](const ParticleSystem* p) { return p->IsDone(false); });
}

void ParticleSystem::OnEnable() {
  random_.Seed(GetLife().slot);
  Renderer::OnEnable();
  if (playsOnEnable) Play(false);
}

void ParticleSystem::OnDisable() {
  Renderer::OnDisable();
  particles_.clear();
  lastPlace_.reset();
  givesOut_ = false;
  state_ = State::Stopped;
}

void ParticleSystem::Emit(int count) {
  const glm::mat4 place = inWorld ? Owner().LocalToWorld() : glm::mat4(1);
  const auto draw = [this](glm::vec2 range) { return random_.Range(range.x, range.y); };
  const auto room = static_cast<int>(most) - static_cast<int>(particles_.size());
  for (int i = 0; i < std::min(count, room); ++i) {
    Particle p;
    const glm::vec3 from(draw({-1, 1}), draw({-1, 1}), draw({-1, 1}));
    const float aside = glm::radians(spread) * std::sqrt(random_.Value()), around = draw({0, 6.2831853f});
    const glm::vec3 way(std::sin(aside) * std::cos(around), std::sin(aside) * std::sin(around),
                        std::cos(aside));
    p.position = glm::vec3(place * glm::vec4(from * origin, 1));
    p.velocity = glm::vec3(place * glm::vec4(way, 0)) * draw(speed);
    p.size = draw(size);
    p.turn = draw({0, 6.2831853f});
    p.spin = glm::radians(draw(spin));
    p.color = color;
    p.startLifetime = p.remainingLifetime = std::max(draw(lifetime), kShortestLife);
    particles_.push_back(p);
  }
  if (state_ == State::Stopped && !particles_.empty()) state_ = State::Playing;
}

/// How far the object has moved since this was asked last.
float ParticleSystem::TakeWay() {
  const glm::vec3 place = Owner().Position(), from = lastPlace_.value_or(place);
  lastPlace_ = place;
  return glm::distance(from, place);
}

/// What comes in the next `seconds`.
void ParticleSystem::GiveOut(float seconds) {
  if (ratePerMetre > 0) {
    const float way = TakeWay();
    if (givesOut_) due_ += ratePerMetre * way;
  }
  while (seconds > 0 && givesOut_) {
    const float step = std::min(seconds, duration - time_), end = time_ + step;
    for (const ParticleBurst& burst : bursts) {
      if (burst.time >= time_ && burst.time < end) Emit(burst.count);
    }
    due_ += rate * step;
    const float whole = std::floor(due_ + 1e-3f);
    due_ -= whole;
    Emit(static_cast<int>(whole));
    seconds -= step;
    time_ = end;
    if (time_ < duration) continue;
    time_ = 0;
    givesOut_ = loops && duration > 0;
  }
}

void ParticleSystem::OnFrame() {
  if (state_ != State::Playing) return;
  const float seconds = Time().delta;
  const glm::vec3 down(0, -gravity * seconds, 0);
  const glm::vec3 fall = inWorld ? down : Owner().DirectionToLocal(down);
  for (Particle& p : particles_) {
    p.remainingLifetime -= seconds;
    p.velocity += fall;
    p.velocity *= std::max(0.0f, 1 - drag * seconds);
    p.position += p.velocity * seconds;
    p.turn += p.spin * seconds;
  }
  std::erase_if(particles_, [](const Particle& p) { return p.remainingLifetime <= 0; });
  GiveOut(seconds);
  if (!givesOut_ && particles_.empty()) state_ = State::Stopped;
}

Bounds ParticleSystem::WorldBounds() const {
  if (particles_.empty()) return {Owner().Position(), glm::vec3(0)};
  Bounds bounds{particles_.front().position, glm::vec3(0)};
  float largest = 0;
  for (const Particle& p : particles_) {
    bounds.Include(p.position);
    largest = std::max(largest, p.size);
  }
  bounds.size += largest;
  return inWorld ? bounds : bounds.At(Owner().LocalToWorld());
}

void ParticleSystem::AddTo(DrawList& list) {
  if (particles_.empty()) return;
  const glm::mat4 place = inWorld ? glm::mat4(1) : Owner().LocalToWorld();
  const glm::mat4 toCamera = glm::mat4(glm::transpose(glm::mat3(list.view.view)));
  std::vector<Copy> copies;
  copies.reserve(particles_.size());
  for (const Particle& p : particles_) {
    const float age = 1 - p.remainingLifetime / p.startLifetime;
    const float half = p.size * 0.5f * RampAt(sizeOverLife, age);
    const Color over = RampAt(colorOverLife, age);
    const glm::vec3 at = glm::vec3(place * glm::vec4(p.position, 1));
    // Solid ones tumble, spots turn like a wheel that faces the camera.
    const glm::mat4 turned = mesh ? glm::rotate(glm::mat4(1), p.turn, glm::normalize(glm::vec3(1, 2, 1)))
                                  : toCamera * glm::rotate(glm::mat4(1), p.turn, kForward);
    copies.push_back({glm::translate(glm::mat4(1), at) * turned * glm::scale(glm::mat4(1), glm::vec3(half)),
                      {p.color.r * over.r, p.color.g * over.g, p.color.b * over.b, p.color.a * over.a}});
  }
  list.AddCopies(*this, mesh ? *mesh : UnitSquare(), copies);
}

}  // namespace engine
