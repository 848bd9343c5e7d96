#pragma once

class WorldVisual;

/// Finishes what is seen of a world, once all its parts have begun.
namespace WorldInitHelpers {

void PostInit(WorldVisual& worldVisual);
/// Names the nodes of its roads by their places among all of them: 0, 1, ...
void NicifyNodes(WorldVisual& worldVisual);
/// Below each pile that stands on the ground.
void AddStorageShadow(WorldVisual& worldVisual);
/// For whoever tunes a factory.
void AddStorageAnalyst(WorldVisual& worldVisual);

}  // namespace WorldInitHelpers
