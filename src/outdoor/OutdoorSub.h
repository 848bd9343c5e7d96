#pragma once
#include "app/life/WorldSub.h"

class Forest;
class ForestGroup;
class Outdoor;

/// The base of what stands outside the factory.
class OutdoorSub : public WorldSub {
 public:
  /// On its object or above it, or null.
  ::Outdoor* Outdoor() const;

 private:
  mutable engine::Ref<::Outdoor> outdoor_;
};

/// The base of what belongs to the forests.
class ForestGroupSub : public OutdoorSub {
 public:
  ::ForestGroup* ForestGroup() const;

 private:
  mutable engine::Ref<::ForestGroup> forestGroup_;
};

/// The base of what belongs to one forest.
class ForestSub : public ForestGroupSub {
 public:
  ::Forest* Forest() const;

 private:
  mutable engine::Ref<::Forest> forest_;
};
