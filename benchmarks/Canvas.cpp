// uses: engine/canvas
// One number changes on a canvas of 500 elements, beside all of them changing.
#include "engine/canvas/Canvas.h"
#include "benchmarks/Compare.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/LayoutElement.h"
#include "engine/canvas/LayoutGroup.h"
#include "engine/canvas/PanelStyle.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Runtime.h"

using namespace engine;

namespace {

/// 100 rows of a panel, a tile, a name, a number and a button, in a list that fits itself around them.
struct Screenful {
  Screenful() {
    style->radius = 20;
    style->lip = 8;
    style->shadow = 6;
    SceneObject* list = Spawn("list", &canvas->Owner());
    list->Add<VerticalLayoutGroup>([](VerticalLayoutGroup& g) { g.SetSpacing(2); });
    list->Add<ContentSizeFitter>([](ContentSizeFitter& f) { f.SetFitsHeight(true); });
    for (int i = 0; i < 100; ++i) {
      SceneObject* row = Spawn("row", list);
      AddPanel(row);
      row->Add<HorizontalLayoutGroup>([](HorizontalLayoutGroup& g) { g.SetSpacing(10); });
      AddPanel(Spawn("tile", row), 16);
      texts.push_back(Spawn("name", row)->Add<Text>());
      texts.push_back(Spawn("number", row)->Add<Text>());
      AddPanel(Spawn("button", row), 60);
    }
    ChangeAll();
  }

  void AddPanel(SceneObject* object, float width = -1) {
    images.push_back(object->Add<Image>([this](Image& image) { image.SetPanel(style); }));
    if (width > 0) object->Add<LayoutElement>([width](LayoutElement& e) { e.SetSize({width, 16}); });
  }
  void Show() {
    Canvas::UpdateAll();
    Keep(canvas->GetDrawing());
  }
  void ChangeOne() {
    texts[101]->SetText(std::to_string(++count));
    Show();
  }
  void ChangeAll() {
    for (std::size_t i = 0; i < texts.size(); ++i) {
      texts[i]->SetFontSize(12);
      texts[i]->SetText((i % 2 ? "" : "Saw speed ") + std::to_string(++count));
    }
    for (Image* image : images) image->Changed();
    Show();
  }

  Canvas* canvas = Spawn("canvas")->Add<Canvas>();
  std::shared_ptr<PanelStyle> style = Make<PanelStyle>();
  std::vector<Text*> texts;
  std::vector<Image*> images;
  int count = 10'000;
};

}  // namespace

int main() {
  Runtime runtime;
  Screenful screenful;
  AtMost(
      "canvas of 500, one number changes", 0.05, [&] { screenful.ChangeOne(); },
      [&] { screenful.ChangeAll(); });
}
