#pragma once
#include "ui/framework/popups/Popup.h"

class AssetManagerView;

/// Shows a developer what of the catalogue of assets is loaded. The popup of that name.
class AssetMenu : public Corvane::Popup {
  DESCRIBED(AssetMenu, Corvane::Popup)

 public:
  engine::Ref<AssetManagerView> view;

  void OnReleaseUnusedPressed();

  void OnEnable() override;
  void OnDisable() override;
};
