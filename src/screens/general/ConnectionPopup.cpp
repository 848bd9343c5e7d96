#include "screens/general/ConnectionPopup.h"

#include "engine/reflect/Describe.h"
#include "engine/reflect/Shared.h"

DESCRIBE(ConnectionPopup) {}

void ConnectionPopup::OnBeginShow(const engine::Value& data, bool /*animated*/) {
  data_ = engine::Shared<Data>(data);
}

void ConnectionPopup::OnDismissed() {
  if (const auto data = std::exchange(data_, nullptr)) data->retry();  // which may open it again
}
