#pragma once
#include <vector>

#include "app/assets/AssetSelector.h"
#include "engine/scene/Component.h"

class WorkerAvatar;

/// Puts a figure that is drawn by lot under its object, in place of the one there. An entry without a figure
/// leaves that one. Files list it before all that looks for the figure.
class WorkerAvatarRnd : public engine::Component {
  DESCRIBED(WorkerAvatarRnd, engine::Component)

 public:
  struct Entry {
    DESCRIBED(Entry)
    engine::Ref<WorkerAvatar> avatar;  // not used: the selector names the figure
    AssetSelector avatarSelector;
    float weight = 1;
  };
  std::vector<Entry> list;
  bool rndOnAwake = true;
  bool rndOnEnable = false;  // each time

  void Randomize();

  void OnWake() override;
  void OnEnable() override;
};
