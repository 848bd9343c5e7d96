#pragma once
#include <deque>

#include "ui/framework/LifeCycleView.h"

namespace Corvane {

/// What a list of views shows, one row for each element.
class ISubViewListData {
  DESCRIBED(ISubViewListData)

 public:
  virtual ~ISubViewListData() = default;
  virtual const engine::Type& ElementType() const = 0;
  virtual std::int32_t Count() const = 0;
  virtual engine::Value Get(std::int32_t i) const = 0;
};

/// `view->Setup(engine::Make<SimpleSubViewListData<Order>>(orders))`, where orders holds Order*, Ref<Order>
/// or shared_ptr<Order>.
template <class T> class SimpleSubViewListData : public engine::Object, public ISubViewListData {
  DESCRIBED_TEMPLATE(SimpleSubViewListData, engine::Object, ISubViewListData) {}

 public:
  template <class L> explicit SimpleSubViewListData(const L& items) : items_(items.begin(), items.end()) {}

  const engine::Type& ElementType() const override { return engine::TypeOf<T>(); }
  std::int32_t Count() const override { return static_cast<std::int32_t>(items_.size()); }
  engine::Value Get(std::int32_t i) const override { return items_.at(static_cast<std::size_t>(i)); }
  const std::vector<engine::Value>& Items() const { return items_; }

 private:
  std::vector<engine::Value> items_;
};

/// Shows each element of a list in a row of its own, a copy of the template. Rows that are not needed wait
/// for the next Setup.
class SubViewList : public LifeCycleView<ISubViewListData> {
  DESCRIBED(SubViewList, LifeCycleView<ISubViewListData>)

 public:
  engine::Ref<engine::SceneObject> rowTemplate;

  void Setup(const engine::Value& data) override;
  void TearDown() override;

  /// The rows in use, in the order of their elements.
  const std::vector<engine::Ref<ALifeCycleView>>& DynamicViews() const { return dynamicViews_; }

 private:
  ALifeCycleView& NextRow();

  std::vector<engine::Ref<ALifeCycleView>> dynamicViews_;
  std::deque<engine::Ref<ALifeCycleView>> cachedDynamicViews_;
};

}  // namespace Corvane
