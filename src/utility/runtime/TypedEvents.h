#pragma once
#include "engine/reflect/WiredEvent.h"

// Events with one argument, to which files can wire calls.
using IntEvent = engine::WiredEvent<std::int32_t>;
using LongEvent = engine::WiredEvent<std::int64_t>;
using FloatEvent = engine::WiredEvent<float>;
using DoubleEvent = engine::WiredEvent<double>;
using BoolEvent = engine::WiredEvent<bool>;
using StringEvent = engine::WiredEvent<std::string>;
using ObjectEvent = engine::WiredEvent<engine::Ref<engine::Object>>;
using ColorEvent = engine::WiredEvent<engine::Color>;
using Vector2Event = engine::WiredEvent<glm::vec2>;
using Vector3Event = engine::WiredEvent<glm::vec3>;
using Vector2IntEvent = engine::WiredEvent<glm::ivec2>;
using Vector3IntEvent = engine::WiredEvent<glm::ivec3>;
