#pragma once
#include <string>

#include "engine/reflect/Member.h"

namespace Corvane {

/// Names a method without parameters, and calls it.
class MethodTrigger {
  DESCRIBED(MethodTrigger)

 public:
  engine::Ref<engine::Object> target;
  std::string method;

  /// Does nothing when there is no such method. It is looked up once.
  void Trigger();

 private:
  engine::Accessor found_;
  bool inited_ = false;
};

}  // namespace Corvane
