#include "screens/hud/MainUI.h"

#include <algorithm>

#include "engine/reflect/Describe.h"

DESCRIBE(MainUI) {
  type.Field<&MainUI::header>("header");
  type.Field<&MainUI::top>("top");
  type.Field<&MainUI::left>("left");
  type.Field<&MainUI::right>("right");
  type.Field<&MainUI::bottom>("bottom");
  type.Property<&MainUI::AllState, &MainUI::SetAllState>("AllState");
  type.Property<&MainUI::ExceptHeaderState, &MainUI::SetExceptHeaderState>("ExceptHeaderState");
  type.Method<&MainUI::ToggleLayers>("ToggleLayers");
  type.Method<&MainUI::ToggleHideAllExceptHeader>("ToggleHideAllExceptHeader");
  type.Method<&MainUI::ToggleShowAllExceptHeader>("ToggleShowAllExceptHeader");
}

namespace {
constexpr auto kExceptHeader =
    MainUI::Layers::TOP | MainUI::Layers::LEFT | MainUI::Layers::RIGHT | MainUI::Layers::BOTTOM;
}  // namespace

void MainUI::ToggleLayers(Layers layers, bool state) {
  activeLayers_ = layers;
  const std::pair<Layers, MainUILayer*> all[] = {{Layers::HEADER, header.Get()},
                                                 {Layers::TOP, top.Get()},
                                                 {Layers::LEFT, left.Get()},
                                                 {Layers::RIGHT, right.Get()},
                                                 {Layers::BOTTOM, bottom.Get()}};
  for (const auto& [name, layer] : all) {
    const auto asked = static_cast<std::int32_t>(layers),
               these = static_cast<std::int32_t>(name | Layers::ALL);
    if (!layer || !(asked & these)) continue;
    state ? layer->Show() : layer->HideToSafePlace();
  }
}

void MainUI::SetAllState(bool state) {
  allState_ = state;
  ToggleLayers(Layers::ALL, state);
}

void MainUI::SetExceptHeaderState(bool state) {
  exceptHeaderState_ += state ? 1 : -1;
  ToggleLayers(kExceptHeader, ExceptHeaderState());
}

void MainUI::ToggleHideAllExceptHeader(std::int32_t id) {
  if (std::find(hiders_.begin(), hiders_.end(), id) != hiders_.end()) return;
  hiders_.push_back(id);
  SetExceptHeaderState(false);
}

void MainUI::ToggleShowAllExceptHeader(std::int32_t id) {
  if (std::erase(hiders_, id) > 0) SetExceptHeaderState(true);
  if (ExceptHeaderState()) hiders_.clear();
}
