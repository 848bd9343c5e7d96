#pragma once
#include <memory>
#include <vector>

#include "model/idle/AbstractEvaluator.h"

namespace Corvane::Idle {

/// A level that pays a lasting factor, and may make of a machine its next generation.
class MicroBoost : public engine::Object {
  DESCRIBED(MicroBoost, engine::Object)

 public:
  enum class Type : std::int32_t { Speed, Value };
  friend DESCRIBED_ENUM(Type, Speed, Value);

  std::int32_t level = 0;
  Type type = Type::Speed;
  double multiplier = 2;
  bool evolved = false;

  bool Activated() const { return activated_; }
  /// Which generation it brings.
  int EvolvedIndex() const { return evolvedIndex_; }
  IParameter& Parameter() const { return *parameter_; }
  void Setup();

 private:
  friend class MicroBoosts;
  bool activated_ = false;
  int evolvedIndex_ = 0;
  std::shared_ptr<Idle::Parameter> parameter_ = engine::Make<Idle::Parameter>();
};

/// The milestones of one upgradable, and the product of those that it has reached.
class MicroBoosts : public engine::Object {
  DESCRIBED(MicroBoosts, engine::Object)

 public:
  std::vector<std::shared_ptr<MicroBoost>> boosts;  // in any order

  /// Reached just now; not told of those that a saved level brings along.
  engine::Event<MicroBoost&> BoostActivated;

  int EvolvedIndex() const { return evolvedIndex_; }
  int MaxEvolvedIndex() const;
  int CurrentLevel() const { return currentLevel_; }
  MicroBoost* NextBoost() const { return next_; }
  MicroBoost* LastBoost() const { return last_; }
  MicroBoost* FinalBoost() const { return boosts.empty() ? nullptr : boosts.back().get(); }
  const std::vector<MicroBoost*>& Sorted() const { return sorted_; }
  std::vector<MicroBoost*> ActiveBoosts() const;
  MicroBoost* GetBoost(int level) const;
  /// Its own node, or the one that a set of parameters has for it.
  AbstractEvaluator& Total() const;
  void SetTotal(IParameter* total);

  void Setup();
  void UpdateLevel(int level, bool silent);
  void Prestige(int startLevel);
  void Activate(MicroBoost& boost, bool silent);

 private:
  std::vector<MicroBoost*> sorted_;
  MicroBoost *next_ = nullptr, *last_ = nullptr;
  int evolvedIndex_ = 0, currentLevel_ = -1;
  std::shared_ptr<AbstractEvaluator> ownTotal_ = engine::Make<ProductEvaluator>();
  engine::Ref<AbstractEvaluator> total_;
};

}  // namespace Corvane::Idle
