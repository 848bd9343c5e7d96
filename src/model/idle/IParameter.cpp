#include "model/idle/IParameter.h"

#include <algorithm>
#include <unordered_set>

#include "engine/reflect/Describe.h"
#include "utility/runtime/Logger.h"

namespace Corvane::Idle {
namespace {

/// Marks the entries of an event that are links to other nodes.
void LinkMark() {}

}  // namespace

// ---- ChangedEvent

void ChangedEvent::Add(const Handler& handler) {
  AddEntry(handler.GetEntry());
  UpdateWatched();
}

bool ChangedEvent::Remove(const Handler& handler) {
  const bool removed = RemoveEntry(handler.GetEntry());
  if (removed) UpdateWatched();
  return removed;
}

void ChangedEvent::Link(IParameter& dependant) {
  AddEntry({&dependant, &LinkMark, dependant.GetLife()});
  UpdateWatched();
}
void ChangedEvent::Unlink(IParameter& dependant) {
  RemoveEntry({&dependant, &LinkMark, dependant.GetLife()});
  UpdateWatched();
}

void ChangedEvent::UpdateWatched() {
  const auto leadsToListener = [](const engine::detail::Entry& entry) {
    return entry.life.IsAlive() &&
           (entry.call != &LinkMark || static_cast<IParameter*>(entry.receiver)->Changed.watched_);
  };
  const bool watched =
      block_ && std::any_of(block_->Entries(), block_->Entries() + block_->count, leadsToListener);
  if (std::exchange(watched_, watched) == watched) return;
  for (IParameter* input : node_.inputs_) input->Changed.UpdateWatched();
}

void ChangedEvent::Walk(IParameter& argument) {
  if (!watched_ || !block_) return;
  bool hasDead = false;
  {
    const Pin pin(block_);
    const engine::detail::Entry* entries = pin.block->Entries();
    for (std::uint32_t i = 0, count = pin.block->count; i < count; ++i) {
      const engine::detail::Entry& entry = entries[i];
      if (!entry.life.IsAlive()) {
        hasDead = true;
      } else if (entry.call == &LinkMark) {
        auto& dependant = *static_cast<IParameter*>(entry.receiver);
        dependant.Changed.Walk(dependant);
      } else {
        reinterpret_cast<Handler::Call>(entry.call)(entry.receiver, argument);
      }
    }
  }
  if (!hasDead) return;
  if (block_) DropDead();
  UpdateWatched();
}

// ---- IParameter

DESCRIBE(IParameter) {
  type.Property<&IParameter::Value, &IParameter::SetValue>("Value");
  type.Property<&IParameter::Name>("Name");
}

IParameter::~IParameter() { IParameter::OnEnd(); }

void IParameter::OnEnd() {
  InvalidateDependants();
  while (!dependants_.empty()) {
    IParameter& dependant = *dependants_.back();
    dependant.OnInputLost(*this);
    dependant.Detach(*this);
  }
  while (!inputs_.empty()) Detach(*inputs_.back());
}

std::string IParameter::Description() const { return name_ + " (" + engine::TypeName(typeid(*this)) + ")"; }

double IParameter::Refresh() const {
  value_ = Compute();
  fresh_ = true;
  return value_;
}

void IParameter::Invalidate() {
  fresh_ = false;
  InvalidateDependants();
}

void IParameter::InvalidateDependants() {
  for (IParameter* dependant : dependants_) {
    if (dependant->fresh_) dependant->Invalidate();  // what depends on a stale one is stale already
  }
}

void IParameter::RaiseChanged() {
  InvalidateDependants();
  Changed.Walk(*this);
}

void IParameter::Renew() {
  Invalidate();
  Changed.Walk(*this);
}

bool IParameter::DependsOn(const IParameter& other) const {
  std::vector<const IParameter*> open{this};
  std::unordered_set<const IParameter*> seen;
  while (!open.empty()) {
    const IParameter* node = open.back();
    open.pop_back();
    if (node == &other) return true;
    if (seen.insert(node).second) open.insert(open.end(), node->inputs_.begin(), node->inputs_.end());
  }
  return false;
}

bool IParameter::Attach(IParameter& input) {
  if (input.DependsOn(*this)) {
    Logger::Error("Corvane.Idle.IParameter", "{0} cannot be made of {1}, which is made of it", Description(),
                  input.Description());
    return false;
  }
  inputs_.push_back(&input);
  input.dependants_.push_back(this);
  input.Changed.Link(*this);
  return true;
}

void IParameter::Detach(IParameter& input) {
  const auto at = std::find(inputs_.begin(), inputs_.end(), &input);
  if (at == inputs_.end()) return;
  inputs_.erase(at);
  input.dependants_.erase(std::find(input.dependants_.begin(), input.dependants_.end(), this));
  input.Changed.Unlink(*this);
}

void IParameter::Rewire(IParameter*& slot, IParameter* input) {
  if (input == slot || (input && !Attach(*input))) return;
  if (slot) Detach(*slot);
  slot = input;
  Renew();
}

}  // namespace Corvane::Idle
