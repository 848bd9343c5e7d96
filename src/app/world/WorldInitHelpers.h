#pragma once

class WorldVisual;

/// Completes what is seen of a world, before and after its parts begin.
namespace WorldInitHelpers {

inline void PreInit(WorldVisual& /*worldVisual*/) {}
void PostInit(WorldVisual& worldVisual);
/// Names the nodes of its roads by their places among all of them: 0, 1, ...
void NicifyNodes(WorldVisual& worldVisual);
/// Below each pile that stands on the ground.
void AddStorageShadow(WorldVisual& worldVisual);
/// For whoever tunes a factory.
void AddStorageAnalyst(WorldVisual& worldVisual);

}  // namespace WorldInitHelpers
