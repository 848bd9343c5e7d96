#include "tests/screens/ScreenRules.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Selectable.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/TextLayout.h"
#include "engine/canvas/Toggle.h"
#include "engine/platform/Screen.h"
#include "engine/scene/SceneObject.h"
#include "ui/framework/Keys.h"

using namespace engine;

namespace {

// In units of the canvas.
constexpr float kLeastToTouch = 88, kLeastToRead = 22;
constexpr float kSlack = 1;

Rect Common(const Rect& a, const Rect& b) {
  const glm::vec2 low = glm::max(a.Position(), b.Position());
  return Rect::Between(low, glm::max(low, glm::min(a.Max(), b.Max())));
}
bool Overlap(const Rect& a, const Rect& b) {
  const glm::vec2 size = Common(a, b).Size();
  return size.x > kSlack && size.y > kSlack;
}
bool Holds(const Rect& outer, const Rect& inner) {
  const glm::vec2 low = inner.Position() + kSlack, high = inner.Max() - kSlack;
  return outer.Contains(low) && outer.Contains(high);
}
Rect OnScreen(const RectTransform& rect) {
  const auto corners = rect.WorldCorners();
  return Rect::Between(glm::vec2(corners[0]), glm::vec2(corners[2]));
}

/// What the lists around it leave of it; empty when nobody can see it.
Rect Seen(const Graphic& graphic) {
  Rect seen = OnScreen(graphic.Rectangle());
  float alpha = graphic.GetColor().a;
  for (const RectTransform* rect = &graphic.Rectangle(); rect; rect = rect->Parent()) {
    if (rect->mask) seen = Common(seen, OnScreen(*rect));
    if (rect->group) alpha *= rect->group->Alpha();
  }
  const Screen& screen = Screen::Current();
  const Rect whole{0, 0, static_cast<float>(screen.width), static_cast<float>(screen.height)};
  return alpha > 0.01f && Overlap(seen, whole) ? seen : Rect{};
}

/// The part of a toggle that its mark hides.
bool IsHidden(const SceneObject& object) {
  const auto* toggle = object.GetInParents<Toggle>();
  return toggle && toggle->mark && toggle->IsOn() && !object.IsChildOf(toggle->mark->Owner());
}

class Search {
 public:
  explicit Search(SceneObject& shown) : shown_(shown) {
    LookAtTexts();
    LookAtControls();
    LookAtPictures();
  }
  std::vector<std::string> mistakes;

 private:
  using Places = std::vector<std::pair<Rect, std::string>>;

  void Need(bool holds, const std::string& who, std::string_view what) {
    if (!holds) mistakes.push_back(who + " " + std::string(what));
  }
  /// None of them lies on another.
  void Place(Places& others, const Rect& rect, const std::string& name) {
    Need(Holds(Screen::Current().SafeArea(), rect), name, "leaves the screen");
    for (const auto& [other, otherName] : others) Need(!Overlap(rect, other), name, "lies on " + otherName);
    others.emplace_back(rect, name);
  }

  void LookAtTexts() {
    Places places;
    for (Text* text : shown_.GetAllInChildren<Text>()) {
      const Rect seen = Seen(*text);
      const std::string& words = text->GetText();
      if (words.empty() || seen == Rect{} || IsHidden(text->Owner())) continue;
      const std::string name = '"' + words + '"';
      const glm::vec2 room = text->Rectangle().Size() + kSlack - text->Lines().Size();
      Need(room.x >= 0 && room.y >= 0 && !text->Lines().CutsWords(), name, "is longer than its place");
      Need(text->ShownSize() >= kLeastToRead, name, "is tiny");
      const bool isKey = Corvane::Keys::Instance()->Contains(words);
      Need(!isKey && words.find("{0") == std::string::npos, name, "is not for players");
      Place(places, seen, name);
    }
  }

  void LookAtControls() {
    Places places;
    for (const Selectable* control : shown_.GetAllInChildren<Selectable>()) {
      const Graphic* graphic = control->graphic ? control->graphic.Get() : control->Owner().Get<Graphic>();
      const Rect seen = graphic ? Seen(*graphic) : Rect{};
      if (!control->IsActiveAndEnabled() || seen == Rect{}) continue;
      if (Holds(seen, Screen::Current().SafeArea())) continue;  // a touch beside all others
      const glm::vec2 size = graphic->Rectangle().Size() + 2 * graphic->hitMargin;
      Need(std::min(size.x, size.y) >= kLeastToTouch, NameOf(*control), "is too small for a finger");
      Place(places, seen, NameOf(*control));
    }
  }

  void LookAtPictures() {
    for (const Image* image : shown_.GetAllInChildren<Image>()) {
      const bool isBlank = !image->GetSprite() && !image->GetPanel() && image->GetColor() == Color();
      Need(!isBlank || Seen(*image) == Rect{}, NameOf(*image), "has no picture");
    }
  }

  std::string NameOf(const Component& part) const {
    std::string name = part.Name();
    for (const SceneObject* above = part.Owner().Parent(); above && above != &shown_;
         above = above->Parent()) {
      name = above->Name() + "/" + name;
    }
    return name;
  }

  SceneObject& shown_;
};

}  // namespace

std::vector<std::string> MistakesOf(SceneObject& shown) { return Search(shown).mistakes; }
