#include "screens/general/ConnectionPopup.h"

#include "engine/reflect/Describe.h"

DESCRIBE(ConnectionPopup) {}

void ConnectionPopup::OnBeginShow(const engine::Value& data, bool /*animated*/) {
  const auto* object = data.As<std::shared_ptr<engine::Object>>();
  data_ = object ? std::dynamic_pointer_cast<Data>(*object) : nullptr;
}

void ConnectionPopup::OnDismissed() {
  if (const auto data = std::exchange(data_, nullptr)) data->retry();  // which may open it again
}
