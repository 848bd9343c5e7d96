#include "factory/machines/works/PeelingLog.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "factory/logistics/PackageFactory.h"

using namespace engine;

static const PackageFactory::Kind kPeelingLog("PeelingLog", engine::TypeOf<PeelingLog>());

DESCRIBE(PeelingLog) {
  type.Field<&PeelingLog::meshRenderer>("meshRenderer");
  type.Field<&PeelingLog::gradientMap>("gradientMap");
}

void PeelingLog::Show() {
  if (meshRenderer) meshRenderer->SetProperties(mpb_);
}

void PeelingLog::Init() {
  if (mpb_.IsEmpty() && meshRenderer) mpb_ = meshRenderer->Properties();
  if (gradientMap) mpb_.SetTexture(kBlendTexture, gradientMap);
}

void PeelingLog::ResetVisual() {
  Init();
  UpdateVisual();
}

void PeelingLog::UpdateVisualByProgress(float progress) {
  mpb_.SetFloat(kBlend, std::clamp(1 - progress, 0.0f, 1.0f));
  Show();
}

void PeelingLog::SetGradientMap(Ref<Texture> map) {
  gradientMap = map;
  mpb_.SetTexture(kBlendTexture, map);
  Show();
}

void PeelingLog::SetBlendindMode(std::int32_t mode) {
  mpb_.SetFloat(kBlendFromBothEnds, static_cast<float>(mode));
  Show();
}
