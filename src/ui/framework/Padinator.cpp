/*
 * Works out how much room to leave at each edge and shrinks or moves the rectangle by it. The
 * padding is the sum of the safe area, if wanted, and of the pads whose conditions hold on this
 * device. Apply starts from the original values, which are read once and kept, so calling it again
 * does not add the padding twice. For this to work, originals have to be read before the rectangle
 * is changed.
 */
#include "ui/framework/Padinator.h"

#include <algorithm>
#include <array>

#include "engine/canvas/RectTransform.h"
#include "engine/object/Log.h"
#include "engine/platform/Screen.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "utility/runtime/Device.h"

using engine::Format;
using engine::RectTransform;
using engine::Screen;

DESCRIBE(Padinator::Offsets) {
  type.Field<&Offsets::top>("top");
  type.Field<&Offsets::right>("right");
  type.Field<&Offsets::bottom>("bottom");
  type.Field<&Offsets::left>("left");
}
DESCRIBE(Padinator::ConditionInfo) {
  type.Field<&ConditionInfo::propertyName>("propertyName");
  type.Field<&ConditionInfo::negate>("negate");
}
DESCRIBE(Padinator::Pad) {
  type.Field<&Pad::offsets>("offsets");
  type.Field<&Pad::conditions>("conditions");
}
DESCRIBE(Padinator) {
  type.Field<&Padinator::applySafeArea>("applySafeArea");
  type.Field<&Padinator::reposition>("reposition");
  type.Field<&Padinator::pads>("pads");
  type.Method<&Padinator::Apply>("Apply");
  type.Method<&Padinator::Restore>("Restore");
}

// ---- conditions

namespace {

namespace Device = Corvane::Device;

// A named test of the device, with the words that ToString puts before the name.
struct Condition {
  const char* name;
  bool (*holds)();
  const char *positive = "Is", *negative = "Not";
};

// Pads refer to these names as text, so renaming one turns it into an unknown condition for them.
// With the two aspect tests, 0.75 is an AspectBasedTablet, 0.5 a LongDevice, and 0.6 neither.
constexpr std::array kConditions{
    Condition{"Android", Device::IsAndroid},
    Condition{"iOS", Device::IsIPhone},
    Condition{"iPhoneX", Device::iPhoneX},
    Condition{"Tablet", Device::IsTablet},
    Condition{"AspectBasedTablet", [] { return Device::Aspect() > 0.7f; }},
    Condition{"LongDevice", [] { return Device::Aspect() <= 0.5f; }},
    Condition{"BannerAds", [] { return false; }, "Has", "Not Has"},  // this edition shows none
};

const Condition* Find(const std::string& name) {
  const auto* found = std::find_if(kConditions.begin(), kConditions.end(),
                                   [&name](const Condition& condition) { return condition.name == name; });
  return found == kConditions.end() ? nullptr : found;
}

}  // namespace

bool Padinator::ConditionInfo::IsKnown() const { return Find(propertyName); }

bool Padinator::ConditionInfo::Value() const {
  const Condition* condition = Find(propertyName);
  // Comparing with negate flips the result: a test that holds gives true != true, hence false,
  // when negated. An unknown name counts as not holding, so negated it would be true; Pad::Applies
  // therefore asks IsKnown first.
  return (condition && condition->holds()) != negate;
}

std::string Padinator::ConditionInfo::ToString() const {
  const Condition* condition = Find(propertyName);
  // An unknown name borrows the words of the first condition, "Is" and "Not".
  const Condition& labels = condition ? *condition : kConditions.front();
  return Format("{0} {1}", negate ? labels.negative : labels.positive, propertyName);
}

bool Padinator::Pad::Applies() const {
  // A pad without conditions applies everywhere, and so does one whose conditions are all unknown.
  return std::all_of(conditions.begin(), conditions.end(),
                     [](const ConditionInfo& one) { return !one.IsKnown() || one.Value(); });
}

std::string Padinator::Pad::ToString() const {
  std::string text;
  for (const ConditionInfo& condition : conditions) {
    text += (text.empty() ? "" : " && ") + condition.ToString();
  }
  return text;
}

// ---- offsets

Padinator::Offsets Padinator::Offsets::operator+(const Offsets& o) const {
  return {top + o.top, right + o.right, bottom + o.bottom, left + o.left};
}
Padinator::Offsets Padinator::Offsets::operator-(const Offsets& o) const {
  return {top - o.top, right - o.right, bottom - o.bottom, left - o.left};
}
std::string Padinator::Offsets::ToString() const {
  return Format("({0}, {1}, {2}, {3})", top, right, bottom, left);
}

Padinator::Offsets Padinator::SafeAreaOffsets() const {
  const Screen& screen = Screen::Current();
  const engine::Rect safe = screen.SafeArea();
  if (std::abs(safe.y) < 1) return {};
  // Converts screen pixels to units of the rectangle, using its original size so that padding does
  // not alter the scale. If it is 400 high on a screen of 800, a unit is 0.5 and a safe area
  // beginning at y 68 gives 34 at the bottom.
  const glm::vec2 unit = OriginalRect().Size() / glm::vec2(screen.width, screen.height);
  return {unit.y * (static_cast<float>(screen.height) - safe.yMax()),
          unit.x * (static_cast<float>(screen.width) - safe.xMax()), unit.y * safe.y, unit.x * safe.x};
}

Padinator::Offsets Padinator::CalculateOffsets() const {
  Offsets all = applySafeArea ? SafeAreaOffsets() : Offsets();
  for (const Pad& pad : pads) {
    // Pads add up: two that apply with bottoms of 60 and 10 give 70, on top of the safe area.
    if (pad.Applies()) all = all + pad.offsets;
  }
  return all;
}

void Padinator::LogInfo() const {
  engine::LogInfo(Format("SafeArea Offets {0}, Total Offsets {1}", SafeAreaOffsets().ToString(),
                         CalculateOffsets().ToString()));
}

// ---- the rectangle

RectTransform& Padinator::Rectangle() const { return RectTransform::Need(Owner()); }

namespace {

// The first call stores the value and later ones return it, ignoring what is passed.
template <class T> const T& Keep(std::optional<T>& original, const T& now) {
  if (!original) original = now;
  return *original;
}

}  // namespace

glm::vec2 Padinator::OriginalPosition() const {
  return Keep(originalPosition_, Rectangle().AnchoredPosition());
}
glm::vec2 Padinator::OriginalOffsetMin() const { return Keep(originalOffsetMin_, Rectangle().OffsetMin()); }
glm::vec2 Padinator::OriginalOffsetMax() const { return Keep(originalOffsetMax_, Rectangle().OffsetMax()); }
engine::Rect Padinator::OriginalRect() const { return Keep(originalRect_, Rectangle().OwnRect()); }

void Padinator::Apply() {
  const Offsets pad = CalculateOffsets();
  if (reposition) {
    // Opposite edges work against each other: 85 at the top and 60 at the bottom move it by 60 -
    // 85 = -25.
    Rectangle().SetAnchoredPosition(OriginalPosition() +
                                    glm::vec2(pad.left - pad.right, pad.bottom - pad.top));
    return;
  }
  // Both corners are read before either is written, so originals taken here for the first time
  // come from an unpadded rectangle. From offsets of zero, a pad of 85 at the top and 60 at the
  // bottom gives (0, 60) and (0, -85).
  const glm::vec2 low = OriginalOffsetMin() + glm::vec2(pad.left, pad.bottom);
  const glm::vec2 high = OriginalOffsetMax() - glm::vec2(pad.right, pad.top);
  Rectangle().SetOffsetMin(low);
  Rectangle().SetOffsetMax(high);
}

void Padinator::Restore() {
  // Only the values of the present mode are put back, so reposition must be the same as when Apply
  // ran.
  if (reposition) return Rectangle().SetAnchoredPosition(OriginalPosition());
  const glm::vec2 low = OriginalOffsetMin(), high = OriginalOffsetMax();
  Rectangle().SetOffsetMin(low);
  Rectangle().SetOffsetMax(high);
}

void Padinator::ResetAndApply() {
  // The rectangle is not restored first, so padding still on it becomes part of the new originals.
  originalPosition_ = originalOffsetMin_ = originalOffsetMax_ = std::nullopt;
  originalRect_.reset();
  Apply();
}

/// Its room is another one now.
void Padinator::ApplyNewResolution() {
  // The padding must be off before the size is measured again, or the safe area would be scaled by
  // the smaller rectangle. Position and offsets keep their originals.
  Restore();
  originalRect_.reset();
  Apply();
}
