#pragma once
#include "screens/developer/MasterTool.h"

/// Stands beside the Bootstrap, and lets a developer fetch the variants of split tests anew.
class AppBoosterTool : public engine::Component, public MasterTool::IToolable {
  DESCRIBED(AppBoosterTool, engine::Component, MasterTool::IToolable)

 public:
  std::int32_t Order() const override { return 1; }
  std::string Label() const override { return "AppBooster"; }
  void FetchAppBoosterData();
};
