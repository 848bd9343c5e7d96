#pragma once
#include "model/idlekit/DataObject.h"
#include "model/idlekit/DataSaver.h"

namespace ElbrinExtra::Idle {

using DataObjectSaver = DataSaverOf<DataObject>;

/// One file for an owner and all that it owns.
namespace SavableUtils {

void Save(DataObjectSaver dataSaver, ISaveable& savable);
void Load(DataObjectSaver dataSaver, ISaveable& savable);

namespace detail {
void LogMismatch(const ISaveable& savable, const engine::Object* record, const engine::Type& type);
}
/// The record as a T; for any other, or none, there is an error in the log, and it is null.
template <class T> const T* Expect(const ISaveable& savable, const std::shared_ptr<ISaveableData>& record) {
  const auto* own = dynamic_cast<const T*>(record.get());
  if (!own) detail::LogMismatch(savable, record.get(), engine::TypeOf<T>());
  return own;
}

/// Stored numbers that are not finite count as 0.
inline double Finite(double stored) { return std::isfinite(stored) ? stored : 0; }

}  // namespace SavableUtils
}  // namespace ElbrinExtra::Idle
