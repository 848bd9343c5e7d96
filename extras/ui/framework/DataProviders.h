#pragma once
#include "engine/scene/Component.h"
#include "model/values/SecuredDouble.h"
#include "model/values/SecuredInt.h"
#include "model/values/SecuredLong.h"
#include "ui/framework/IDataProvider.h"

namespace Corvane {

/// Shows whatever object it is given.
class ObjectDataProvider : public engine::Component, public IDataProvider {
  DESCRIBED(ObjectDataProvider, engine::Component, IDataProvider)

 public:
  engine::Ref<engine::Object> data;

  engine::Object* Data() const { return data.Get(); }
  void SetData(engine::Object* object);
  const engine::Type* GetDataType() const override;
  engine::Value GetData() const override { return data; }
};

/// Holds one plain value of each kind for whoever shows it.
class PrimitiveDataProvider : public engine::Component, public IDataProvider {
  DESCRIBED(PrimitiveDataProvider, engine::Component, IDataProvider)

 public:
  std::int32_t anInt = 0;
  float aFloat = 0;
  double aDouble = 0;
  bool aBool = false;
  glm::vec2 vector2{0};
  glm::vec3 vector3{0};
  glm::vec4 vector4{0};
  SecuredInt securedInt;
  SecuredLong securedLong;
  SecuredDouble securedDouble;
  std::string aString;
  std::string aChar;  // one character

  void TriggerChanged();
  const engine::Type* GetDataType() const override { return &TypeObject(); }
  engine::Value GetData() const override { return this; }
};

/// Shows the static members of a class. It never tells of a change.
class StaticDataProvider : public engine::Component, public IDataProvider {
  DESCRIBED(StaticDataProvider, engine::Component, IDataProvider)

 public:
  engine::Value GetData() const override { return {}; }
};

class ConstantDataProvider : public StaticDataProvider {
  DESCRIBED(ConstantDataProvider, StaticDataProvider)

 public:
  const engine::Type* GetDataType() const override;
};

/// How much work goes into the picture.
class QualitySettingDataProvider : public StaticDataProvider {
  DESCRIBED(QualitySettingDataProvider, StaticDataProvider)

 public:
  const engine::Type* GetDataType() const override;
};

/// Shows the static members of the class of that name.
class ScriptDataProvider : public engine::Component, public IDataProvider {
  DESCRIBED(ScriptDataProvider, engine::Component, IDataProvider)

 public:
  std::string type;

  const engine::Type* GetDataType() const override;
  engine::Value GetData() const override { return {}; }
};

}  // namespace Corvane
