#include "ui/framework/SubViewList.h"

#include "engine/canvas/Layout.h"
#include "engine/content/Instantiate.h"
#include "utility/runtime/Logger.h"

namespace Corvane {

DESCRIBE(ISubViewListData) {}
DESCRIBE(SubViewList) { type.Field<&SubViewList::rowTemplate>("template"); }

void SubViewList::Setup(const engine::Value& data) {
  if (!dynamicViews_.empty()) TearDown();
  LifeCycleView::Setup(data);
  const auto* view = rowTemplate ? rowTemplate->Get<ALifeCycleView>() : nullptr;
  if (!view) {
    Logger::Error<SubViewList>(this, "The template is not a life-cycle view");
    return;
  }
  const ISubViewListData* list = Data();
  if (!list) return;
  if (!list->ElementType().Is(view->DataType())) {
    Logger::Error<SubViewList>(this, "DataType {0} is not compatible with {1}", view->DataType().FullName(),
                               list->ElementType().FullName());
    return;
  }

  const bool isShown = rowTemplate->ActiveSelf();
  rowTemplate->SetActive(false);  // so that copies wake once they have their name
  for (std::int32_t i = 0; i < list->Count(); ++i) {
    ALifeCycleView& row = NextRow();
    row.Owner().SetName(engine::Format("{0} ({1})", rowTemplate->Name(), i + 1));
    row.Owner().SetActive(true);
    row.Setup(list->Get(i));
    dynamicViews_.emplace_back(&row);
  }
  rowTemplate->SetActive(isShown);
  if (auto* rect = engine::RectTransform::Of(Owner())) {
    engine::Layout::Settle(*rect);
  } else {
    Logger::Error<SubViewList>(this, "transform is not a RectTransfrom");
  }
}

ALifeCycleView& SubViewList::NextRow() {
  while (!cachedDynamicViews_.empty()) {
    const auto row = cachedDynamicViews_.front();
    cachedDynamicViews_.pop_front();
    if (row) return *row;
  }
  return *engine::Instantiate(*rowTemplate, &Owner())->Get<ALifeCycleView>();
}

void SubViewList::TearDown() {
  LifeCycleView::TearDown();
  const auto rows = std::exchange(dynamicViews_, {});
  for (const auto& row : rows) {
    if (!row) continue;
    row->TearDown();
    row->Owner().SetActive(false);
  }
  // Before those that were not needed: the next list has them in the order in which they stand.
  cachedDynamicViews_.insert(cachedDynamicViews_.begin(), rows.begin(), rows.end());
}

}  // namespace Corvane
