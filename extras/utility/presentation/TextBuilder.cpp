#include "utility/presentation/TextBuilder.h"

#include <algorithm>

#include "engine/canvas/Text.h"
#include "utility/core/ColorUtils.h"
#include "utility/presentation/TextBuilderOverrider.h"

using Builder = TextBuilder_V1;

namespace {

template <class T> const T* Find(const std::vector<T>& records, std::int32_t index) {
  const auto found = std::find_if(records.begin(), records.end(),
                                  [index](const T& record) { return record.index == index; });
  return found == records.end() ? nullptr : &*found;
}

template <class T> void Remove(std::vector<T>& records, std::int32_t index) {
  std::erase_if(records, [index](const T& record) { return record.index == index; });
}

/// Changes the first record of that index, or appends one.
template <class T, class V> void Put(std::vector<T>& records, std::int32_t index, const V& value) {
  if (const T* record = Find(records, index))
    const_cast<T*>(record)->value = value;
  else
    records.push_back({index, value});
}

template <class T> std::int32_t CountOf(const std::vector<T>& records) {
  std::int32_t count = 0;
  for (const T& record : records) count = std::max(count, record.index + 1);
  return count;
}

constexpr const char* kPieces[] = {"Piece0", "Piece1", "Piece2", "Piece3", "Piece4", "Piece5",
                                   "Piece6", "Piece7", "Piece8", "Piece9", "Piece10"};
constexpr const char* kShowPieces[] = {"ShowPiece0", "ShowPiece1", "ShowPiece2", "ShowPiece3",
                                       "ShowPiece4", "ShowPiece5", "ShowPiece6", "ShowPiece7",
                                       "ShowPiece8", "ShowPiece9", "ShowPiece10"};
constexpr const char* kColors[] = {"Color0", "Color1", "Color2", "Color3", "Color4", "Color5",
                                   "Color6", "Color7", "Color8", "Color9", "Color10"};

}  // namespace

DESCRIBE(PieceValueStatic) { type.Field<&PieceValueStatic::useAsFormat>("useAsFormat"); }
DESCRIBE(Builder::ConfigBase) {
  type.Field<&Builder::ConfigBase::autoSetText>("autoSetText");
  type.Field<&Builder::ConfigBase::useOverriders>("useOverriders");
  type.Field<&Builder::ConfigBase::skipColors>("skipColors");
  type.Field<&Builder::ConfigBase::countByDynamicPieces>("countByDynamicPieces");
  type.Field<&Builder::ConfigBase::useCountLimit>("useCountLimit");
  type.Field<&Builder::ConfigBase::countLimit>("countLimit");
  type.Field<&Builder::ConfigBase::useOverrideColor>("useOverrideColor");
  type.Field<&Builder::ConfigBase::overrideColor>("overrideColor");
}
DESCRIBE(Builder::ConfigEvents) { type.Field<&Builder::ConfigEvents::onTextChanged>("onTextChanged"); }
DESCRIBE(Builder) {
  type.Field<&Builder::separator>("separator");
  type.Field<&Builder::staticPieces>("staticPieces");
  type.Field<&Builder::colors>("colors");
  type.Field<&Builder::config>("config");
  type.Field<&Builder::events>("events");
  [&type]<std::int32_t... i>(std::integer_sequence<std::int32_t, i...>) {
    (type.Property<&Builder::Piece<i>, &Builder::PutPiece<i>>(kPieces[i]), ...);
    (type.Property<&Builder::ShowPiece<i>, &Builder::PutShowPiece<i>>(kShowPieces[i]), ...);
    (type.Property<&Builder::PieceColorOf<i>, &Builder::PutColor<i>>(kColors[i]), ...);
  }
  (std::make_integer_sequence<std::int32_t, 11>());
  type.Property<&Builder::SkipColors, &Builder::SetSkipColors>("SkipColors");
  type.Property<&Builder::UseCountLimit, &Builder::SetUseCountLimit>("UseCountLimit");
  type.Property<&Builder::CountLimit, &Builder::SetCountLimit>("CountLimit");
  type.Property<&Builder::UseOverrideColor, &Builder::SetUseOverrideColor>("UseOverrideColor");
  type.Property<&Builder::OverrideColor, &Builder::SetOverrideColor>("OverrideColor");
  type.Property<&Builder::UseOverriders, &Builder::SetUseOverriders>("UseOverriders");
  type.Property<&Builder::GetFinalText>("FinalText");
  type.Method<&Builder::SetPiece>("SetPiece");
  type.Method<&Builder::ClearDynamics>("ClearDynamics");
}

std::optional<engine::Color> Builder::ConfigBase::FinalOverrideColor() const {
  return useOverrideColor ? std::optional(overrideColor) : std::nullopt;
}

std::optional<std::string> Builder::GetPiece(std::int32_t index) const {
  if (!GetPieceVisibility(index)) return std::nullopt;
  const PieceValue* inPlay = Find(dynamicPieces_, index);
  const PieceValueStatic* authored = Find(staticPieces, index);
  std::optional<std::string> text;
  if (inPlay && !inPlay->value.empty())
    text = authored && authored->useAsFormat ? engine::Format(authored->value, inPlay->value) : inPlay->value;
  else if (authored)
    text = authored->value;
  const std::optional<engine::Color> color = config.skipColors ? std::nullopt : GetPieceColor(index);
  return color ? ElbrinExtra::ColorUtils::ColoredText(text.value_or(""), *color) : text;
}

void Builder::SetPiece(std::int32_t index, const std::string& text) {
  Remove(dynamicPieces_, index);
  if (!text.empty()) dynamicPieces_.push_back({index, text});
  InvokeTextChanged();
}

bool Builder::GetPieceVisibility(std::int32_t index) const {
  const PieceVisibility* record = Find(dynamicVisibility_, index);
  return !record || record->value;
}

void Builder::SetPieceVisibility(std::int32_t index, bool isShown) {
  Put(dynamicVisibility_, index, isShown);
  InvokeTextChanged();
}

std::optional<engine::Color> Builder::GetPieceColor(std::int32_t index) const {
  const PieceColor* record = Find(dynamicColors_, index);
  if (!record) record = Find(colors, index);
  return record ? std::optional(record->value) : std::nullopt;
}

void Builder::SetPieceColor(std::int32_t index, std::optional<engine::Color> color) {
  if (color)
    Put(dynamicColors_, index, *color);
  else
    Remove(dynamicColors_, index);
  InvokeTextChanged();
}

void Builder::ClearDynamics() {
  dynamicPieces_.clear();
  dynamicVisibility_.clear();
  InvokeTextChanged();
}

std::vector<std::optional<std::string>> Builder::GetFinalPieces() const {
  std::int32_t count = CountOf(dynamicPieces_);
  if (!config.countByDynamicPieces) count = std::max(count, CountOf(staticPieces));
  if (FinalCountLimit() >= 0) count = std::min(count, FinalCountLimit());
  std::vector<std::optional<std::string>> pieces;
  for (std::int32_t i = 0; i < count; ++i) pieces.push_back(GetPiece(i));
  return pieces;
}

std::string Builder::GetFinalText() const {
  std::string text;
  const std::string between = GetProcessedSeparator();
  for (const std::optional<std::string>& piece : GetFinalPieces()) {
    if (!piece || piece->empty()) continue;
    if (!text.empty()) text += between;
    text += *piece;
  }
  if (config.useOverrideColor) text = ElbrinExtra::ColorUtils::ColoredText(text, config.overrideColor);
  if (config.useOverriders)
    for (const engine::Ref<TextBuilderOverrider>& overrider : Overriders())
      if (overrider) text = overrider->ProcessText(text);
  return text;
}

std::string Builder::GetProcessedSeparator() const {
  std::string text = separator;
  for (std::size_t at = 0; (at = text.find("\\n", at)) != std::string::npos;) {
    text.erase(at, 1);
    text[at] = '\n';
  }
  return text;
}

const std::vector<engine::Ref<TextBuilderOverrider>>& Builder::Overriders() const {
  return ElbrinExtra::ObjectExtensions::AutoGetParentAndCache(this, overriders_, true);
}

engine::Text* Builder::AutoTarget() const {
  if (!autoTarget_) autoTarget_ = Owner().Get<engine::Text>();
  return autoTarget_.Get();
}

void Builder::InvokeTextChanged() {
  events.onTextChanged(GetFinalText());
  ElbrinExtra::DataArchitecture::IDataHolderUtils::InvokeDataChangedAll(*this);
  if (!config.autoSetText) return;
  if (engine::Text* target = AutoTarget()) target->SetText(GetFinalText());
}
