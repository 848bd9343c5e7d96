#include "engine/animation/Animator.h"

#include <algorithm>
#include <cmath>

#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/FrameTime.h"

namespace engine {
namespace {

constexpr double kEnd = 0.9999;  // events at the very end still belong to this round of the clip

}  // namespace

DESCRIBE(Animator) {
  type.Property<&Animator::Controller, &Animator::SetController>("controller").Stored();
  type.Field<&Animator::speed>("speed");
  type.Field<&Animator::keepsStateWhenDisabled>("keepsStateWhenDisabled");
  type.Method<&Animator::PlayByName>("Play");
}

// ---- life

void Animator::SetController(Ref<AnimatorController> controller) {
  controller_ = controller;
  layers_.clear();
  if (IsActiveAndEnabled()) OnEnable();
}

void Animator::OnEnable() {
  if (partsOf_ != controller_) FindParts();
  if (!keepsStateWhenDisabled || layers_.empty()) Begin();
}

void Animator::Begin() {
  layers_.clear();
  if (!controller_) return;
  for (const auto& [name, value] : controller_->parameters)
    parameters_.try_emplace(AnimationName(name).Hash(), value);
  for (const AnimationLayer& layer : controller_->layers) {
    const AnimationState* first = layer.states.empty() ? nullptr : &layer.states.front();
    layers_.push_back({&layer, layer.weight, {first}, {}, 0, 0, {}});
  }
  TellAll(&AnimationStateBehaviour::OnStateEnter);
}

void Animator::FindParts() {
  partsOf_ = controller_;
  parts_.clear();
  movedBy_.clear();
  if (!controller_) return;
  std::unordered_map<std::string, std::size_t> numbers;
  for (const AnimationLayer& layer : controller_->layers) {
    for (const AnimationState& state : layer.states) {
      if (!state.clip) continue;
      std::vector<std::size_t>& moved =
          movedBy_.emplace_back(state.clip.Get(), std::vector<std::size_t>()).second;
      for (const AnimationTrack& track : state.clip->tracks) {
        const auto [number, isNew] = numbers.try_emplace(track.part, parts_.size());
        if (isNew) {
          SceneObject* object = track.part.empty() ? &Owner() : Owner().Find(track.part);
          parts_.push_back({object, object ? PartPose::Of(*object) : PartPose()});
        }
        moved.push_back(number->second);
        Part& part = parts_[number->second];
        part.moves |= !track.position.empty();
        part.turns |= !track.rotation.empty();
        part.grows |= !track.scale.empty();
      }
    }
  }
}

// ---- states

Animator::Layer* Animator::FindState(AnimationName name, int layer, const AnimationState*& state) {
  if (layer < 0 || layer >= LayerCount()) return nullptr;
  Layer& found = layers_[static_cast<std::size_t>(layer)];
  state = found.authored->Find(name);
  if (!state) LogWarning("An animator has no such state in layer " + std::to_string(layer), this);
  return state ? &found : nullptr;
}

void Animator::Play(AnimationName name, int number, float from) {
  const AnimationState* state = nullptr;
  Layer* layer = FindState(name, number, state);
  if (!layer) return;
  const Playing left = layer->now, alsoLeft = layer->next;
  layer->now = {state, from};
  layer->next = {};
  layer->left.reset();
  Tell(&AnimationStateBehaviour::OnStateExit, left, number);
  Tell(&AnimationStateBehaviour::OnStateExit, alsoLeft, number);
  Tell(&AnimationStateBehaviour::OnStateEnter, {state, from}, number);
}

void Animator::CrossFade(AnimationName state, float part, int layer, float from) {
  const AnimationStateInfo left = CurrentState(layer);
  const float pace = std::abs(left.speed) > 0 ? std::abs(left.speed) : 1;
  CrossFadeInSeconds(state, part * left.length / pace, layer, from);
}

void Animator::CrossFadeInSeconds(AnimationName name, float seconds, int number, float from) {
  if (seconds <= 0) return Play(name, number, from);
  const AnimationState* state = nullptr;
  Layer* layer = FindState(name, number, state);
  if (!layer) return;
  Playing brokenOff;
  if (layer->next.state) {
    std::vector<PartPose> rest, mixed;
    for (const Part& part : parts_) rest.push_back(part.rest);
    mixed = rest;
    const float weight = std::exchange(layer->weight, 1.0f);  // it is laid over the others later
    Mix(*layer, mixed);
    layer->weight = weight;
    layer->left.emplace();
    for (std::size_t i = 0; i < mixed.size(); ++i) {
      if (mixed[i] != rest[i]) layer->left->emplace_back(i, mixed[i]);
    }
    brokenOff = std::exchange(layer->now, layer->next);
  }
  layer->next = {state, from};
  layer->faded = 0;
  layer->fadeSeconds = seconds;
  Tell(&AnimationStateBehaviour::OnStateExit, brokenOff, number);
  Tell(&AnimationStateBehaviour::OnStateEnter, {state, from}, number);
}

double Animator::TimeOf(const Playing& playing) const {
  const AnimationState& state = *playing.state;
  if (!state.timeParameter.empty()) return Get(state.timeParameter);
  return playing.time + (state.offsetParameter.empty() ? 0 : Get(state.offsetParameter));
}

float Animator::SpeedOf(const AnimationState& state) const {
  return state.speedParameter.empty() ? state.speed : state.speed * GetFloat(state.speedParameter);
}

AnimationStateInfo Animator::InfoOf(const Playing& playing) const {
  if (!playing.state) return {};
  const AnimationState& state = *playing.state;
  return {AnimationName(state.name).Hash(),
          AnimationName(state.tag).Hash(),
          TimeOf(playing),
          state.clip ? state.clip->length : 1.0f,
          SpeedOf(state),
          state.clip && state.clip->loops};
}

AnimationStateInfo Animator::CurrentState(int layer) const {
  return layer >= 0 && layer < LayerCount() ? InfoOf(layers_[static_cast<std::size_t>(layer)].now)
                                            : AnimationStateInfo();
}
AnimationStateInfo Animator::NextState(int layer) const {
  return layer >= 0 && layer < LayerCount() ? InfoOf(layers_[static_cast<std::size_t>(layer)].next)
                                            : AnimationStateInfo();
}
bool Animator::IsInTransition(int layer) const {
  return layer >= 0 && layer < LayerCount() && layers_[static_cast<std::size_t>(layer)].next.state;
}

float Animator::LayerWeight(int layer) const {
  return layer >= 0 && layer < LayerCount() ? layers_[static_cast<std::size_t>(layer)].weight : 0;
}
void Animator::SetLayerWeight(int layer, float weight) {
  if (layer >= 0 && layer < LayerCount()) layers_[static_cast<std::size_t>(layer)].weight = weight;
}

double Animator::Get(AnimationName parameter) const {
  const auto found = parameters_.find(parameter.Hash());
  return found == parameters_.end() ? 0 : found->second;
}

void Animator::Tell(Notice notice, Playing playing, int layer) {
  if (!playing.IsFollowed()) return;
  const std::vector<Ref<AnimationStateBehaviour>> behaviours = playing.state->behaviours;
  const AnimationStateInfo info = InfoOf(playing);
  for (const Ref<AnimationStateBehaviour>& behaviour : behaviours) {
    if (behaviour) (behaviour.Get()->*notice)(*this, info, layer);
  }
}

void Animator::TellAll(Notice notice) {
  for (int i = 0; i < LayerCount(); ++i) {
    const Layer& layer = layers_[static_cast<std::size_t>(i)];
    const Playing now = layer.now, next = layer.next;
    if (now.IsFollowed()) Tell(notice, now, i);
    if (next.IsFollowed()) Tell(notice, next, i);
  }
}

// ---- time

void Animator::OnFrame() {
  for (int i = 0; i < LayerCount(); ++i) Advance(i, Time().delta * speed);
  TellAll(&AnimationStateBehaviour::OnStateUpdate);
  TellAll(&AnimationStateBehaviour::OnStateMove);
  Pose();
  TellAll(&AnimationStateBehaviour::OnStateReach);
}

void Animator::Advance(int number, float seconds) {
  const auto layer = [this, number] { return &layers_[static_cast<std::size_t>(number)]; };
  if (layer()->now.state) Move(layer()->now, seconds);
  if (number < LayerCount() && layer()->next.state) Move(layer()->next, seconds);
  if (number >= LayerCount()) return;  // an event has changed the controller
  if (layer()->next.state) {
    layer()->faded += std::abs(seconds) / layer()->fadeSeconds;
    if (layer()->faded >= 1) {
      const Playing left = std::exchange(layer()->now, std::exchange(layer()->next, {}));
      layer()->left.reset();
      Tell(&AnimationStateBehaviour::OnStateExit, left, number);
    }
  } else {
    FollowTransitions(number);
  }
}

void Animator::Move(Playing& playing, float seconds) {
  const Ref<AnimationClip> clip = playing.state->clip;
  const float length = clip ? clip->length : 1;
  if (length <= 0) return;
  const double from = TimeOf(playing);
  const double step = double{seconds} * double{SpeedOf(*playing.state)} / double{length};
  playing.time += step;
  if (!clip || clip->events.empty() || step <= 0) return;
  const double to = TimeOf(playing);
  for (std::size_t i = 0; clip && i < clip->events.size(); ++i) {
    const double at = std::min(double{clip->events[i].time} / double{length}, kEnd);
    const double laps = clip->loops ? std::ceil(to - at) - std::ceil(from - at) : from <= at && at < to;
    if (laps <= 0) continue;
    const AnimationClipEvent event = clip->events[i];  // it may change anything
    for (double lap = 0; lap < laps; ++lap) {
      if (IsActiveAndEnabled()) event.Raise(Owner());
    }
  }
}

void Animator::FollowTransitions(int number) {
  const Playing now = layers_[static_cast<std::size_t>(number)].now;
  if (!now.state) return;
  for (const AnimationTransition& transition : now.state->next) {
    if (transition.trigger.empty() ? TimeOf(now) < 1 : !GetBool(transition.trigger)) continue;
    if (!transition.trigger.empty()) SetBool(transition.trigger, false);
    return CrossFadeInSeconds(transition.to, transition.fade, number);
  }
}

// ---- pose

void Animator::Apply(const Playing& playing, std::vector<PartPose>& poses) const {
  if (!playing.state || !playing.state->clip) return;
  const AnimationClip& clip = *playing.state->clip;
  const auto moved = std::ranges::find(movedBy_, &clip, &decltype(movedBy_)::value_type::first);
  if (moved == movedBy_.end()) return;
  const float t = clip.At(TimeOf(playing));
  const std::size_t count = std::min(clip.tracks.size(), moved->second.size());
  for (std::size_t i = 0; i < count; ++i) clip.Pose(i, t, poses[moved->second[i]]);
}

/// Lays the layer over what stands in `poses`.
void Animator::Mix(const Layer& layer, std::vector<PartPose>& poses) const {
  const bool isAlone = !layer.next.state && layer.weight >= 1;
  const std::vector<PartPose> below = isAlone ? std::vector<PartPose>() : poses;
  if (layer.left) {
    for (const auto& [part, pose] : *layer.left) poses[part] = pose;
  } else {
    Apply(layer.now, poses);
  }
  if (isAlone) return;
  if (layer.next.state) {
    std::vector<PartPose> next = below;
    Apply(layer.next, next);
    for (std::size_t i = 0; i < poses.size(); ++i)
      poses[i] = PartPose::Between(poses[i], next[i], layer.faded);
  }
  for (std::size_t i = 0; i < poses.size(); ++i)
    poses[i] = PartPose::Between(below[i], poses[i], layer.weight);
}

void Animator::Pose() {
  static std::vector<PartPose> poses;  // keeps its memory
  poses.clear();
  for (const Part& part : parts_) poses.push_back(part.rest);
  for (const Layer& layer : layers_) {
    if (layer.weight > 0) Mix(layer, poses);
  }
  for (std::size_t i = 0; i < parts_.size(); ++i) {
    SceneObject* object = parts_[i].object.Get();
    if (!object) continue;
    const PartPose& pose = poses[i];
    if (parts_[i].moves && object->LocalPosition() != pose.position) object->SetLocalPosition(pose.position);
    if (parts_[i].turns && object->LocalRotation() != pose.rotation) object->SetLocalRotation(pose.rotation);
    if (parts_[i].grows && object->LocalScale() != pose.scale) object->SetLocalScale(pose.scale);
  }
}

}  // namespace engine
