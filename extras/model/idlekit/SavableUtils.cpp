#include "model/idlekit/SavableUtils.h"

#include "engine/object/Log.h"
#include "engine/text/Format.h"

namespace ElbrinExtra::Idle {

void SavableUtils::Save(DataObjectSaver dataSaver, ISaveable& savable) {
  DataObject data;
  for (const ISaveable* one : savable.AllSavables()) {
    if (auto record = one->GetSaveData()) data.SetObject(one->SaveKey(), std::move(record));
  }
  dataSaver.SaveData(data);
}

void SavableUtils::Load(DataObjectSaver dataSaver, ISaveable& savable) {
  const auto data = dataSaver.LoadData();
  if (!data) return;
  for (ISaveable* one : savable.AllSavables()) {
    one->LoadFromSaveData(data->GetObject<ISaveableData>(one->SaveKey()));
  }
}

void SavableUtils::detail::LogMismatch(const ISaveable& savable, const engine::Object* record,
                                       const engine::Type& type) {
  const auto* object = dynamic_cast<const engine::Object*>(&savable);
  engine::LogError(engine::Format("Loading {0} mismatch data type: data {1} >< type {2}",
                                  object ? object->ToString() : savable.SaveKey(),
                                  record ? record->ToString() : "", type.FullName()));
}

}  // namespace ElbrinExtra::Idle
