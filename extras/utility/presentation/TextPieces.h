#pragma once
#include <cstdint>
#include <string>

#include "engine/base/Color.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"

/// What is known of one piece of a built text. In a list, the first record of an index counts.
template <class T> struct APieceMeta {
  DESCRIBED_TEMPLATE(APieceMeta) {
    type.template Field<&APieceMeta::index>("index");
    type.template Field<&APieceMeta::value>("value");
  }
  std::int32_t index = 0;
  T value{};

  std::string ToString() const { return engine::Format("{0}:{1}", index, engine::Value(value).ToString()); }
};

using PieceValue = APieceMeta<std::string>;
using PieceColor = APieceMeta<engine::Color>;
using PieceVisibility = APieceMeta<bool>;

struct PieceValueStatic : PieceValue {
  DESCRIBED(PieceValueStatic, PieceValue)
  bool useAsFormat = false;  // takes the text that is set in play as {0}
};
