#pragma once
#include "app/life/WorldSub.h"

class ChopperGroup;
class Forest;
class ForestGroup;
class Outdoor;
class PlanterGroup;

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

/// The base of what belongs to the choppers. These are an AForestWorker as well, which is why the OutdoorSub
/// of both is virtual.
class ChopperGroupSub : public virtual OutdoorSub {
 public:
  ::ChopperGroup* ChopperGroup() const;

 private:
  mutable engine::Ref<::ChopperGroup> chopperGroup_;
};

/// The base of what belongs to the planters.
class PlanterGroupSub : public virtual OutdoorSub {
 public:
  ::PlanterGroup* PlanterGroup() const;

 private:
  mutable engine::Ref<::PlanterGroup> planterGroup_;
};

/// The base of what belongs to one forest.
class ForestSub : public ForestGroupSub {
 public:
  ::Forest* Forest() const;

 private:
  mutable engine::Ref<::Forest> forest_;
};
