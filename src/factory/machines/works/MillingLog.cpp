#include "factory/machines/works/MillingLog.h"

#include <cmath>

#include "engine/content/Instantiate.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Material.h"
#include "factory/logistics/PackageFactory.h"
#include "utility/meshes/MeshCutter.h"

static const PackageFactory::Kind kMillingLog("MillingLog", engine::TypeOf<MillingLog>());

DESCRIBE(MillingLog) {
  type.Field<&MillingLog::numBoards>("numBoards");
  type.Field<&MillingLog::diameter>("diameter");
  type.Field<&MillingLog::log>("log");
  type.Field<&MillingLog::material>("material");
}

void MillingLog::SetNumBoards(std::int32_t count) {
  numBoards = count;
  ResetVisual();
}

void MillingLog::ResetVisual() {
  if (!log) return;
  if (logToCut_) Destroy(logToCut_.Get());
  logToCut_ = engine::Instantiate(*log, log->Parent());
  logToCut_->SetActive(true);
  prevPercentage_ = 0;
  UpdateVisual();
}

void MillingLog::CutTheMesh(float progress) {
  constexpr float kRounding = 1e-3f;  // a third of three boards is one
  const auto boards = static_cast<float>(numBoards);
  const float cut = std::floor(boards * progress + kRounding) / boards;
  if (cut <= prevPercentage_ || !logToCut_) return;
  prevPercentage_ = cut;
  const glm::vec3 up = logToCut_->Up();
  Tavomir::MeshCutter::Cut(*logToCut_, logToCut_->Position() + up * (diameter * (0.5f - cut)), up,
                           /*keepRightSide=*/false, material);
}
