#pragma once
#include "engine/reflect/Type.h"
#include "utility/runtime/SingletonMono.h"

/// Hosts routines, and survives the loading of scenes.
class SingletonCoroutineRunner : public ElbrinExtra::SingletonMono<SingletonCoroutineRunner> {
  DESCRIBED(SingletonCoroutineRunner, engine::Component)

 public:
  void OnNewSingletonInstance() override;
};
