#pragma once
#include <string>

#include "engine/scene/Component.h"
#include "model/values/IDataHolder.h"

/// Puts a text into a format, for data binding.
class TextTransformer : public engine::Component, public ElbrinExtra::DataArchitecture::IDataHolder {
  DESCRIBED(TextTransformer, engine::Component, ElbrinExtra::DataArchitecture::IDataHolder)

 public:
  const std::string& Content() const { return content_; }
  void SetContent(const std::string& content);
  const std::string& Format() const { return format_; }
  void SetFormat(const std::string& format);
  std::string Result() const;

 private:
  std::string content_ = "ABC", format_ = "<color=red>{0}</color>";
};
