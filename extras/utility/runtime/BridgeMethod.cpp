#include "utility/runtime/BridgeMethod.h"

#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"

namespace ElbrinExtra {

DESCRIBE(BridgeMethod) {
  type.Field<&BridgeMethod::target>("target");
  type.Field<&BridgeMethod::safeTryCatch>("safeTryCatch");
  type.Method<&BridgeMethod::BridgeBool>("BridgeBool");
  type.Method<&BridgeMethod::BridgeInt>("BridgeInt");
  type.Method<&BridgeMethod::BridgeFloat>("BridgeFloat");
  type.Method<&BridgeMethod::BridgeLong>("BridgeLong");
  type.Method<&BridgeMethod::BridgeDouble>("BridgeDouble");
  type.Method<&BridgeMethod::BridgeString>("BridgeString");
  type.Method<&BridgeMethod::BridgeVector2>("BridgeVector2");
  type.Method<&BridgeMethod::BridgeVector2Int>("BridgeVector2Int");
  type.Method<&BridgeMethod::BridgeVector3>("BridgeVector3");
  type.Method<&BridgeMethod::BridgeVector3Int>("BridgeVector3Int");
  type.Method<&BridgeMethod::BridgeQuaternion>("BridgeQuaternion");
  type.Method<&BridgeMethod::BridgeObject>("BridgeObject");
}

void BridgeMethod::Bridge(const engine::Value& value) {
  if (!target.target) return;
  if (!safeTryCatch) return target.SetValue(value);
  try {
    target.SetValue(value);
  } catch (const std::exception& error) {
    engine::LogError(error.what(), this);
  }
}

}  // namespace ElbrinExtra
