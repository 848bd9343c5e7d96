#pragma once
#include <functional>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Brings work of other threads to the main thread: one action a frame, in the order in which they came.
class MainThreadExecutor : public engine::Component {
  DESCRIBED(MainThreadExecutor, engine::Component)

 public:
  static MainThreadExecutor* Instance();
  /// From any thread, also before there is an executor.
  static void Queue(std::function<void()> action);

  void OnWake() override;
  void OnFrame() override;
  void OnDestroy() override;
};
