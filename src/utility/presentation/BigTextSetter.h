#pragma once
#include <string>
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/reflect/Value.h"
#include "engine/scene/Component.h"

namespace engine {
class Text;
}

/// Shows values in a format on the text of its object.
class BigTextSetter : public engine::Component {
  DESCRIBED(BigTextSetter, engine::Component)

 public:
  std::string defaultStr;       // stands for {0} while there are no values
  bool replaceBracket = false;  // the format is written with [0] in place of {0}

  const std::string& Format() const { return format_; }
  void SetFormat(const std::string& format);
  const std::vector<engine::Value>& Datas() const { return datas_; }
  void SetDatas(std::vector<engine::Value> datas);
  /// The first value; nothing without one.
  engine::Value Data() const { return datas_.empty() ? engine::Value() : datas_.front(); }
  void SetData(const engine::Value& data) { SetDatas({data}); }
  template <class... A> void SetData(const A&... datas) { SetDatas({ValueOf(datas)...}); }

  void Set();
  void ForceText(const std::string& s);

  /// Null without one.
  engine::Text* TargetComponent();
  engine::Text* GetTarget() const;

 private:
  /// Also of a struct, such as a secured number.
  template <class T> static engine::Value ValueOf(const T& data) {
    if constexpr (std::is_convertible_v<const T&, engine::Value>) {
      return data;
    } else {
      return engine::StructValue{std::make_shared<T>(data), &engine::TypeOf<T>()};
    }
  }

  std::string format_;
  std::vector<engine::Value> datas_;
  engine::Ref<engine::Text> targetComponent_;
};
