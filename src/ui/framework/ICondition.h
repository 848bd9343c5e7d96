#pragma once
#include <string>

#include "engine/object/Event.h"
#include "engine/reflect/Type.h"

/// Something that holds or does not hold, and tells when that may have changed.
class ICondition {
  DESCRIBED(ICondition)

 public:
  virtual ~ICondition() = default;
  virtual bool Meets() const = 0;
  engine::Event<ICondition&> Changed;
  /// What does not hold yet; empty when all does.
  virtual std::string Description() const = 0;
  virtual void Setup() = 0;
  virtual void TearDown() = 0;

  template <auto Method, class R> void Listen(R* listener, bool listen) {
    listen ? Changed.Add<Method>(listener) : Changed.Remove<Method>(listener);
  }
};
