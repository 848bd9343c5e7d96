#pragma once
#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"
#include "ui/framework/IDataProvider.h"

class OrderManager;
namespace Corvane::Idle {
class World;
}

/// A part of the orders popup that takes up room only while it has something to show.
class IOrderSection {
  DESCRIBED(IOrderSection)

 public:
  virtual ~IOrderSection() = default;
  virtual bool IsNeeded() const = 0;
};

/// One that is shown by itself. It looks at the order book of the current world whenever it is asked.
class AOrderSection : public engine::Component, public Corvane::IDataProvider, public IOrderSection {
  DESCRIBED(AOrderSection, engine::Component, Corvane::IDataProvider, IOrderSection)

 public:
  /// It may need another height by now. True when it has just been enabled, and nobody has seen it before.
  engine::WiredEvent<bool> onNeedResize;

  Corvane::Idle::World* World() const;  // null before there is one
  ::OrderManager* OrderManager() const;
  static std::string NextOneText(double seconds);  // when it comes

  const engine::Type* GetDataType() const override { return engine::See(*this).type; }
  engine::Value GetData() const override { return this; }
  /// "default", "interval"
  const std::vector<std::string>& BindingFilters() const override;
};
