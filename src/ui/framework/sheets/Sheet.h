#pragma once
#include "ui/framework/LifeCycleView.h"
#include "ui/framework/sheets/ISheetData.h"

namespace Corvane {

/// What the SheetController needs of a panel.
class ISheet {
 public:
  virtual ~ISheet() = default;
  engine::Event<ISheet&> OnBeginShow, OnShown, OnBeginDismiss, OnDismissed;
  virtual void ShowData(const std::shared_ptr<ISheetData>& data) = 0;
  /// It stays in view while it slides away; then the controller hides it.
  virtual void Dismiss(bool animate) = 0;
};

/// The panel for all data of the class T, and of no class derived from it.
template <class T> class Sheet : public LifeCycleView<T>, public ISheet {
  DESCRIBED_TEMPLATE(Sheet, LifeCycleView<T>) { type.template Method<&Sheet::Dismiss>("Dismiss"); }

 public:
  void Show(const std::shared_ptr<T>& data) {
    this->Owner().SetActive(true);
    this->Setup(data);
    OnBeginShow(*this);
  }
  void ShowData(const std::shared_ptr<ISheetData>& data) override { Show(std::static_pointer_cast<T>(data)); }
  void Dismiss(bool animate) override {
    this->TearDown();
    if (!animate) this->Owner().SetActive(false);
    OnDismissed(*this);
  }
};

}  // namespace Corvane
