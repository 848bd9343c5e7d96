#include "services/persistence/PersistentData.h"

#include "services/persistence/IDataPersistent.h"

namespace Corvane {

template class AbstractPersistentData<std::string, PersistentValue>;

void PersistentData::Store(IDataPersistent& model, bool root) {
  if (root) {
    model.SavePersistentData(*this);
  } else {
    const auto child = GetOrCreate<PersistentData>(model.Key());
    model.SavePersistentData(*child);
  }
}

void PersistentData::Load(IDataPersistent& model, bool root) {
  if (root) {
    model.LoadPersistentData(*this);
  } else {
    Load(model.Key(), model);
  }
}

void PersistentData::Store(std::string_view key, IDataPersistent& model) {
  auto child = std::make_shared<PersistentData>();
  model.SavePersistentData(*child);
  Set(key, std::move(child));
}

void PersistentData::Load(std::string_view key, IDataPersistent& model) {
  if (const auto child = Get<PersistentData>(key)) model.LoadPersistentData(*child);
}

void PersistentData::ClearMaintainChildren() {
  data_.RemoveIf([](const std::string&, const PersistentValue& value) {
    const auto* child = std::get_if<std::shared_ptr<PersistentData>>(&value.Content());
    if (child) (*child)->ClearMaintainChildren();
    return !child;
  });
}

}  // namespace Corvane
