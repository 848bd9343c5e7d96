#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "commerce/orders/Order.h"
#include "model/values/SecuredDouble.h"
#include "utility/core/Ranges.h"

class ICardHolder;
class Supervisor;

/// One thing that lies in a chest. What it is worth is known from the start.
class AChestReward : public engine::Object {
 public:
  bool Received = false;
  std::function<void()> OnReceived;

  static Corvane::Idle::World* World();
  virtual SecuredDouble Value() const = 0;
  /// The player gets it.
  virtual void Receive();
};

class CardChestReward : public AChestReward {
 public:
  using Supervisors = std::vector<::Supervisor*>;

  CardChestReward(::Supervisor* supervisor, SecuredDouble value);
  static std::shared_ptr<CardChestReward> Setup(::Supervisor* supervisor, SecuredDouble value);
  /// Any of them, or by these chances; what these leave over belongs to the first without one.
  static std::shared_ptr<CardChestReward> Setup(const Supervisors& pool, SecuredDouble value);
  static std::shared_ptr<CardChestReward> Setup(const Supervisors& pool, const std::vector<float>& chances,
                                                SecuredDouble value);

  ICardHolder* Target() const;
  ::Supervisor* Supervisor() const { return supervisor_.Get(); }
  SecuredDouble Value() const override { return value_; }
  // Once it is received: what he got of them, and diamonds in the place of cards that he has no use for.
  std::int32_t CardsAdded() const { return cardsAdded_; }
  SecuredDouble GemConverted;

  void Receive() override;

 private:
  engine::Ref<::Supervisor> supervisor_;
  SecuredDouble value_;
  std::int32_t cardsAdded_ = 0;
};

/// So many seconds of the world's income.
class GoldChestReward : public AChestReward {
 public:
  explicit GoldChestReward(SecuredDouble duration);
  SecuredDouble Duration() const { return duration_; }
  SecuredDouble Value() const override { return value_; }
  void Receive() override;

 private:
  SecuredDouble duration_, value_;
};

/// As many biz points as some orders of that size.
class BizPointChestReward : public AChestReward {
 public:
  BizPointChestReward(Order::QuantityType quantityType, const ElbrinExtra::RangeFloat& randomRange);
  /// Of one such order.
  SecuredDouble SmallOrderBizPoint() const;
  SecuredDouble Value() const override { return value_; }
  void Receive() override;

 private:
  Order::QuantityType quantityType_;
  SecuredDouble value_;
};
