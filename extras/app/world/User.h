#pragma once
#include <cstdint>
#include <string>

#include "utility/core/OrderedMap.h"

/// The player, who belongs to one of two groups as long as he keeps his installation.
class User {
 public:
  static constexpr const char* SegmentNames[] = {"Crown", "Stars", "Easy", "Very Hard"};
  static constexpr std::int32_t SegmentCount = 2;

  static const User& Current();

  const std::string& ID() const { return id_; }
  std::int32_t Segment() const { return static_cast<std::int32_t>(RandomChoice(SegmentCount)); }
  std::string SegmentName() const { return SegmentNames[Segment()]; }
  OrderedMap<std::string, std::string> Properties() const;
  /// Always the same one for him. With 0 choices, a number that stands for him.
  std::uint32_t RandomChoice(std::int32_t choices) const;

  User();

 private:
  std::string id_;
};
