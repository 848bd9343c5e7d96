#pragma once
#include <string>

#include "engine/object/Event.h"
#include "engine/render/Sprite.h"

/// Opens a PaymentSheet.
struct PaymentSheetData : engine::Object {
  std::string name, price;
  std::string terms;      // empty for what is paid once
  bool isForSale = true;  // otherwise the terms say why not
  engine::Ref<engine::Sprite> picture;
  engine::Callback<bool> onClosed;  // whether the player buys it; once, however it ends
};
