#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/reflect/Value.h"

/// The publisher's part of the game: advertisements, payments, statistics, and values that he can change. The
/// game knows it by the names of its methods alone. Some answer at once; of all else it tells the listener,
/// on a thread of its own.
class IPartner {
 public:
  using Arguments = std::vector<engine::Value>;
  using Listener = std::function<void(std::int32_t flag, std::int32_t code, const std::string& message)>;

  virtual ~IPartner() = default;
  virtual engine::Value Call(std::string_view method, const Arguments& arguments) = 0;
  virtual void SetListener(Listener listener) = 0;
  /// Until the listener knows all that has happened so far: for a game with a time of its own, which stands
  /// still meanwhile.
  virtual void WaitForAnswers() {}

  /// That of this run of the game: a LocalPartner, unless it was given another one before.
  static IPartner& Current();
  static void Use(std::unique_ptr<IPartner> partner);
  template <class... A> static engine::Value Ask(std::string_view method, const A&... arguments) {
    return Current().Call(method, {engine::Value(arguments)...});
  }
};
