#pragma once
#include "app/life/LifeCycle.h"
#include "engine/content/Asset.h"
#include "model/values/EventedValue.h"

/// Something that a world offers its player now and then.
class AReward : public engine::Asset, public Corvane::IRedata {
  DESCRIBED(AReward, engine::Asset)

 public:
  Corvane::Idle::World* World() const { return world_; }

  ElbrinExtra::DataArchitecture::EventedBool IsAvailable;
  engine::Event<AReward&> OnAvail, OnConsume, OnReject;

  /// The offer has an end, and so much of its time is left, from 1 to 0.
  virtual bool HasOfferCountdown() const { return false; }
  virtual float OfferCountdownFactor() const { return 0; }

  /// As new: nobody listens to its availability any more.
  virtual void Reset();
  virtual void Wakeup(Corvane::Idle::World* world) { world_ = world; }
  virtual void ToggleAvail();
  virtual void Avail();
  virtual void Consume();
  virtual void Reject();

  void BeforeRedata() override { IsAvailable.SetValue(false); }
  void RedataReset() override { IsAvailable.SetValue(false); }
  void AfterRedata() override { IsAvailable.SetValue(bool{IsAvailable}); }

 private:
  Corvane::Idle::World* world_ = nullptr;  // an asset, which lives as long as this one
};
