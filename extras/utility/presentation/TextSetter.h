#pragma once
#include <span>
#include <string>

#include "engine/canvas/RichText.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"

/// Writes into the text on its object, whatever kind of text that is.
class AbstractTextSetter : public engine::Component {
  DESCRIBED(AbstractTextSetter, engine::Component)

 public:
  std::string replaceTemplate;  // takes the values as {0}, {1} ...

  /// Without values the template is written as it stands.
  template <class... A> void Set(const A&... values) {
    const engine::FormatArgument list[] = {engine::FormatArgument(values)..., engine::FormatArgument("")};
    SetAll(std::span(list, sizeof...(A)));
  }
  void SetAll(std::span<const engine::FormatArgument> values);
  void OverrideSet(const std::string& s) { DoSet(s); }

 protected:
  virtual void DoSet(const std::string& s) = 0;
};

template <class T> class AbstractTextSetterOf : public AbstractTextSetter {
  DESCRIBED_TEMPLATE(AbstractTextSetterOf, AbstractTextSetter) {}

 public:
  /// Null without one.
  T* text() {
    if (!text_) text_ = Owner().template Get<T>();
    return text_.Get();
  }

 protected:
  void DoSet(const std::string& s) override {
    if (T* target = text()) target->SetText(s);
  }

 private:
  engine::Ref<T> text_;
};

class TextSetter : public AbstractTextSetterOf<engine::Text> {
  DESCRIBED(TextSetter, AbstractTextSetterOf<engine::Text>)
};

class TextSetter_TMP : public AbstractTextSetterOf<engine::RichText> {
  DESCRIBED(TextSetter_TMP, AbstractTextSetterOf<engine::RichText>)
};

/// The same for a text in the world: its canvas stands there.
class TextSetter_TextMesh : public AbstractTextSetterOf<engine::Text> {
  DESCRIBED(TextSetter_TextMesh, AbstractTextSetterOf<engine::Text>)
};
