#pragma once
#include "engine/object/Event.h"

/// Opens a VideoCard.
struct VideoCardData : engine::Object {
  engine::Callback<bool> onClosed;  // whether it was seen to its end; once, however it ends
};
