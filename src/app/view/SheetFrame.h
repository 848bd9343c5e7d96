#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace Corvane {
class ISheetData;
}

/// Shows what a sheet is about for as long as that is open. Several can belong to one sheet: all vehicles of
/// a group, and the pile from which they fetch.
class SheetFrame : public engine::Component {
  DESCRIBED(SheetFrame, engine::Component)

 public:
  engine::Ref<engine::Object> sheetDataProvider;  // an ISheetDataProvider; none: the nearest above it
  engine::Ref<engine::SceneObject> frame;

  void OnEnable() override;
  void OnDisable() override;
  void OnFrame() override;

 protected:
  /// Whether there is anything to be framed.
  virtual bool HasContent() const { return true; }

 private:
  void OnSheetShown(Corvane::ISheetData& sheet);
  void OnSheetDismissed();

  bool isMeant_ = false;  // by the open sheet
};
