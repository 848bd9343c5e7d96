#pragma once
#include <memory>

#include "engine/object/Event.h"

/// What a popup with one question tells its caller.
template <class... A> struct ConsentData : engine::Object {
  engine::Callback<A...> callback;

  static std::shared_ptr<engine::Object> Of(engine::Callback<A...> callback) {
    const auto data = engine::Make<ConsentData>();
    data->callback = std::move(callback);
    return data;
  }
};
