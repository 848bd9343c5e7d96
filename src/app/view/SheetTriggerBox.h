#pragma once
#include "app/view/MouseClickBox.h"
#include "ui/framework/sheets/ISheetData.h"
#include "utility/runtime/IntervalLimiter.h"

/// A thing of the world that opens its sheet when it is tapped. The camera frames it while the sheet shows.
class SheetTriggerBox : public MouseClickBox {
  DESCRIBED(SheetTriggerBox, MouseClickBox)

 public:
  engine::Ref<engine::Object> sheetDataProvider;       // an ISheetDataProvider; none: the nearest above it
  engine::Bounds viewBounds{{0, 0, 5}, {40, 10, 40}};  // in its own space

  /// The box of what a sheet shows, or null.
  static SheetTriggerBox* Of(const engine::Object* identifier);
  /// From now on it is the box of this. Of several, the one that was tapped last is asked for.
  void Register(engine::Object* identifier);

  /// Null without one.
  virtual Corvane::ISheetDataProvider* Provider() const;
  /// What the camera frames.
  virtual std::array<glm::vec3, 8> WorldViewPoints() const;

  bool CanTap() override;
  void ProcessTapped() override;
  void OnWorldInit() override;
  void OnWorldShutdown() override;
  void OnFrame() override;

 private:
  void OnSheetDismissed() { tapLimiter_.ShouldContinue(); }

  Tavomir::IntervalLimiter tapLimiter_;  // between two taps, and after a sheet has closed
};
