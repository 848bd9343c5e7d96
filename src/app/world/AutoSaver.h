#pragma once
#include "engine/reflect/Type.h"
#include "utility/runtime/SingletonMono.h"

/// Saves the game every minute, some seconds after a purchase, and again when a save has failed.
class AutoSaver : public ElbrinExtra::SingletonMono<AutoSaver> {
  DESCRIBED(AutoSaver, engine::Component)

 public:
  static void OnPurchase();
  void OnFrame() override;

 private:
  void SaveWithin(double seconds);

  double due_ = 60;  // in real seconds of this run
};
