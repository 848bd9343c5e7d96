#pragma once
#include "screens/developer/MasterTool.h"

namespace Corvane {

/// Changes the language without a way through the settings.
class LanguageMenu : public engine::Component, public MasterTool::IToolable {
  DESCRIBED(LanguageMenu, engine::Component, MasterTool::IToolable)

 public:
  std::int32_t Order() const override { return -1; }
  std::string Label() const override { return "Language"; }
  /// The present one.
  std::string ShowInspectorMenu() const;
  void Next();
};

}  // namespace Corvane
