#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"
#include "utility/core/LogicOperatorType.h"

namespace ElbrinExtra::MonoAnim {

/// Plays one authored change on its object. It counts as running from Run on, also after its end, until it is
/// reverted, which puts back what Run has found, or stopped, which leaves things as they are.
class AMonoAnim : public engine::Component {
  DESCRIBED(AMonoAnim, engine::Component)
 public:
  struct ConfigBase {
    DESCRIBED(ConfigBase)
    std::string tags;  // with ' ', ',' or ';' between
    bool runOnEnable = false;
    bool revertBeforeRun = true;
    bool revertOnDisable = false;
    float duration = 0.25f;
    /// Two separators side by side have an empty tag between them.
    std::vector<std::string> Tags() const;
  };
  struct ConfigEvent {
    DESCRIBED(ConfigEvent)
    engine::WiredEvent<> onStart, onComplete, onRevert, onStop;
  };

  ConfigBase& BaseConfig() { return baseConfig_; }
  ConfigEvent& EventConfig() { return eventConfig_; }
  float Duration() const { return baseConfig_.duration; }

  virtual void Run();
  virtual void Revert();
  virtual void Stop();
  virtual void Pause() = 0;
  virtual void Resume() = 0;

  bool IsTagged(std::string_view tag) const;
  bool IsTagged(LogicOperatorType logic, const std::vector<std::string>& tags) const;

  void OnEnable() override;
  void OnDisable() override;

 protected:
  bool IsRunning() const { return isRunning_; }
  virtual void DefaultOnRun() { InvokeOnStart(); }
  virtual void DoRun() = 0;
  virtual void DoRevert() = 0;
  virtual void DoStop() = 0;
  virtual void InvokeOnStart() { eventConfig_.onStart(); }
  virtual void InvokeOnComplete() { eventConfig_.onComplete(); }
  virtual void InvokeOnRevert() { eventConfig_.onRevert(); }
  virtual void InvokeOnStop() { eventConfig_.onStop(); }

 private:
  ConfigBase baseConfig_;
  ConfigEvent eventConfig_;
  bool isRunning_ = false;
};

// ---- what concrete ones are told beside that

struct ConfigAnim {
  DESCRIBED(ConfigAnim)
};
struct ConfigAnimWithFrom : ConfigAnim {
  DESCRIBED(ConfigAnimWithFrom, ConfigAnim)
  bool useFrom = false;  // it begins at a value of its own, not at the one that it finds
};

template <class T> class IMonoAnimConfigured {
 public:
  virtual T& AnimConfig() = 0;

 protected:
  ~IMonoAnimConfigured() = default;
};

}  // namespace ElbrinExtra::MonoAnim
