#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Object.h"
#include "engine/reflect/Type.h"

class ICondition;

namespace Corvane {

/// What a sheet shows: one thing of the world, and its neighbours. Each of them has a panel of its own, which
/// knows exactly this class.
class ISheetData : public engine::Object {
  DESCRIBED(ISheetData, engine::Object)

 public:
  /// Its neighbours; null where there is none.
  virtual std::shared_ptr<ISheetData> Next() const { return nullptr; }
  virtual std::shared_ptr<ISheetData> Previous() const { return nullptr; }
  /// What an arrow says that leads to it.
  virtual std::string DisplayName() const { return {}; }
  /// Whether the player may go there from a neighbour.
  virtual bool Navigable() const { return true; }
  /// What decides about that, and who its neighbours are, if it can change while one of them shows.
  virtual std::vector<ICondition*> NavigableConditions() const { return {}; }

  /// The thing itself, by which the camera finds it.
  engine::Object* Identifier() const { return identifier_.Get(); }
  void SetIdentifier(engine::Ref<engine::Object> identifier) { identifier_ = identifier; }

 private:
  engine::Ref<engine::Object> identifier_;
};

/// Something with a sheet.
class ISheetDataProvider {
  DESCRIBED(ISheetDataProvider)

 public:
  virtual ~ISheetDataProvider() = default;
  /// Who answers for it: a thing of the scene names its model. Null when nobody does.
  virtual ISheetDataProvider* FinalProvider() { return this; }
  /// A new one each time.
  virtual std::shared_ptr<ISheetData> SheetData() = 0;
};

}  // namespace Corvane
