#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "ui/framework/IDataProvider.h"
#include "ui/framework/sheets/ISheetData.h"

namespace Corvane {

/// Opens a sheet for a button.
class SheetTrigger : public engine::Component {
  DESCRIBED(SheetTrigger, engine::Component)

 public:
  engine::Ref<engine::Object> dataProvider;  // an ISheetDataProvider

  std::shared_ptr<ISheetData> SheetData() const;
  void Show();
};

/// Holds the data of a sheet for buttons that lead there.
class SheetNavigator : public engine::Component, public ISheetDataProvider, public IDataProvider {
  DESCRIBED(SheetNavigator, engine::Component, ISheetDataProvider, IDataProvider)

 public:
  ISheetDataProvider* FinalProvider() override { return nullptr; }
  std::shared_ptr<ISheetData> SheetData() override { return sheetData_; }
  void SetSheetData(const std::shared_ptr<ISheetData>& data);
  bool HasData() const { return sheetData_ != nullptr; }
  bool Navigable() const { return sheetData_ && sheetData_->Navigable(); }

  const engine::Type* GetDataType() const override { return &TypeObject(); }
  engine::Value GetData() const override { return this; }

 private:
  std::shared_ptr<ISheetData> sheetData_;
};

}  // namespace Corvane
