#pragma once
#include <string>

#include "engine/reflect/Type.h"
#include "engine/reflect/Value.h"
#include "engine/scene/Component.h"
#include "model/values/ReflectionTarget.h"

namespace ElbrinExtra {

/// Hands the value of a wired event on to any member of any object.
class BridgeMethod : public engine::Component {
  DESCRIBED(BridgeMethod, engine::Component)

 public:
  DataArchitecture::ReflectionTarget target;
  bool safeTryCatch = false;  // what the member throws is logged, and does not reach the event

  void BridgeBool(bool value) { Bridge(value); }
  void BridgeInt(std::int32_t value) { Bridge(value); }
  void BridgeFloat(float value) { Bridge(value); }
  void BridgeLong(std::int64_t value) { Bridge(value); }
  void BridgeDouble(double value) { Bridge(value); }
  void BridgeString(const std::string& value) { Bridge(value); }
  void BridgeVector2(glm::vec2 value) { Bridge(value); }
  void BridgeVector2Int(glm::ivec2 value) { Bridge(value); }
  void BridgeVector3(glm::vec3 value) { Bridge(value); }
  void BridgeVector3Int(glm::ivec3 value) { Bridge(value); }
  void BridgeQuaternion(glm::quat value) { Bridge(value); }
  void BridgeObject(engine::Object* value) { Bridge(value); }

 private:
  void Bridge(const engine::Value& value);
};

}  // namespace ElbrinExtra
