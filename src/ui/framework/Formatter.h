#pragma once
#include "ui/framework/AbstractTextFormatter.h"

namespace Corvane {

/// Two texts in the places {0} and {1} of a template.
class Formatter : public AbstractTextFormatter {
  DESCRIBED(Formatter, AbstractTextFormatter)

 public:
  const std::string& Template() const { return template_; }
  const std::string& Param1() const { return param1_; }
  const std::string& Param2() const { return param2_; }
  void SetTemplate(const std::string& text) { Change(template_, text); }
  void SetParam1(const std::string& text) { Change(param1_, text); }
  void SetParam2(const std::string& text) { Change(param2_, text); }
  std::string Text() const override;

 private:
  std::string template_ = "{0}", param1_, param2_;
};

/// Two texts with a connector between them, or only the first.
class TextConnector : public AbstractTextFormatter {
  DESCRIBED(TextConnector, AbstractTextFormatter)

 public:
  const std::string& Param1() const { return param1_; }
  const std::string& Connector() const { return connector_; }
  const std::string& Param2() const { return param2_; }
  bool Connect() const { return connect_; }
  void SetParam1(const std::string& text) { Change(param1_, text); }
  void SetConnector(const std::string& text) { Change(connector_, text); }
  void SetParam2(const std::string& text) { Change(param2_, text); }
  void SetConnect(bool connect) { Change(connect_, connect); }
  std::string Text() const override { return connect_ ? param1_ + connector_ + param2_ : param1_; }

 private:
  std::string param1_, connector_ = " -> ", param2_;
  bool connect_ = false;
};

/// A text without its markup, on one line.
class TextFlatten : public AbstractTextFormatter {
  DESCRIBED(TextFlatten, AbstractTextFormatter)

 public:
  bool removeXml = true, singleLine = true;

  const std::string& Template() const { return template_; }
  void SetTemplate(const std::string& text) { Change(template_, text); }
  std::string Text() const override;

 private:
  std::string template_;
};

}  // namespace Corvane
