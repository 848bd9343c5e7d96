#include "utility/presentation/GraphicModifier.h"

#include "engine/canvas/RichText.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Material.h"
#include "utility/presentation/RectExtensions.h"

using engine::Color;
using engine::Graphic;

namespace ElbrinExtra {

DESCRIBE(GraphicModifier) {
  type.Field<&GraphicModifier::manualGraphics>("manualGraphics");
  type.Field<&GraphicModifier::autoChildGraphics>("autoChildGraphics");
  type.Field<&GraphicModifier::overrideMaterial>("overrideMaterial");
  type.Field<&GraphicModifier::overrideMaterial_TMPText>("overrideMaterial_TMPText");
  type.Method<&GraphicModifier::SetAlpha>("Alpha");
  type.Method<&GraphicModifier::SetColor>("Color");
  type.Method<&GraphicModifier::SetUseOverrideMaterial>("UseOverrideMaterial");
  type.Method<&GraphicModifier::SetUseNormalMaterial>("UseNormalMaterial");
  type.Method<&GraphicModifier::RefreshAutoGraphics>("RefreshAutoGraphics");
}

const std::vector<engine::Ref<Graphic>>& GraphicModifier::Graphics() {
  if (!manualGraphics.empty()) return manualGraphics;
  if (!autoGraphics_) {
    const auto found =
        autoChildGraphics ? Owner().GetAllInChildren<Graphic>(true) : Owner().GetAll<Graphic>();
    autoGraphics_.emplace(found.begin(), found.end());
  }
  return *autoGraphics_;
}

void GraphicModifier::SetAlpha(float alpha) {
  ForEach([alpha](Graphic& graphic) { ElbrinExtra::ObjectExtensions::SetAlpha(graphic, alpha); });
}

void GraphicModifier::SetColor(const Color& color) {
  ForEach([&color](Graphic& graphic) { graphic.SetColor(color); });
}

void GraphicModifier::SetUseOverrideMaterial(bool use) {
  ForEach([this, use](Graphic& graphic) {
    const bool isRich = overrideMaterial_TMPText && dynamic_cast<engine::RichText*>(&graphic);
    graphic.SetMaterial(!use ? nullptr : isRich ? overrideMaterial_TMPText : overrideMaterial);
  });
}

void GraphicModifier::CrossfadeAlpha(float alpha, float duration, bool ignoreTimescale) {
  ForEach([&](Graphic& graphic) { graphic.CrossfadeAlpha(alpha, duration, ignoreTimescale); });
}

void GraphicModifier::CrossfadeColor(const Color& color, float duration, bool ignoreTimescale, bool useAlpha,
                                     bool useRGB) {
  ForEach(
      [&](Graphic& graphic) { graphic.CrossfadeColor(color, duration, ignoreTimescale, useAlpha, useRGB); });
}

}  // namespace ElbrinExtra
