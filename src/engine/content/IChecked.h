#pragma once

namespace engine {

struct ContentCheck;

/// A component that reports what files say of it wrongly, as assets do.
class IChecked {
 public:
  virtual ~IChecked() = default;
  virtual void Check(const ContentCheck& check) const = 0;
};

}  // namespace engine
