#pragma once
#include "engine/canvas/Graphic.h"
#include "utility/runtime/ObjectExtensions.h"

namespace ElbrinExtra {

/// Changes several graphics at once: those it is given, else all on its object and below it.
class GraphicModifier : public engine::Component {
  DESCRIBED(GraphicModifier, engine::Component)
 public:
  std::vector<engine::Ref<engine::Graphic>> manualGraphics;
  bool autoChildGraphics = true;  // else only those of its object
  engine::Ref<engine::Material> overrideMaterial;
  engine::Ref<engine::Material> overrideMaterial_TMPText;  // for rich texts, if there is one

  const std::vector<engine::Ref<engine::Graphic>>& Graphics();
  /// Looks for them again.
  void RefreshAutoGraphics() { autoGraphics_.reset(); }

  void SetAlpha(float alpha);
  void SetColor(const engine::Color& color);
  void SetUseOverrideMaterial(bool use);
  void SetUseNormalMaterial(bool use) { SetUseOverrideMaterial(!use); }
  void CrossfadeAlpha(float alpha, float duration, bool ignoreTimescale);
  void CrossfadeColor(const engine::Color& color, float duration, bool ignoreTimescale, bool useAlpha,
                      bool useRGB);

 private:
  template <class F> void ForEach(F&& change) {
    for (const engine::Ref<engine::Graphic>& graphic : Graphics()) {
      if (graphic) change(*graphic);
    }
  }

  ObjectExtensions::CachedList<engine::Graphic> autoGraphics_;
};

}  // namespace ElbrinExtra
