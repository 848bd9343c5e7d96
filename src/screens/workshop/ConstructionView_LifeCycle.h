#pragma once
#include "ui/framework/LifeCycleView.h"
#include "workshop/Construction.h"

class ConstructionView;

/// Lets a list show each construction in the view on its row.
class ConstructionView_LifeCycle : public Corvane::LifeCycleView<Construction> {
  DESCRIBED(ConstructionView_LifeCycle, Corvane::LifeCycleView<Construction>)

 public:
  void Setup(const engine::Value& data) override;
  void TearDown() override;

 private:
  void Show(std::shared_ptr<Construction> construction);

  engine::Ref<ConstructionView> view_;
};
