// uses: utility/presentation
// Spawning a template of 50 objects from a pool, beside copying and destroying it.
#include "utility/presentation/Pooling.h"
#include "benchmarks/Compare.h"
#include "engine/content/Instantiate.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/RenderWorld.h"
#include "engine/scene/Runtime.h"

using namespace engine;
using namespace ElbrinExtra::Pooling;

int main() {
  Runtime game;
  const auto mesh = Make<Mesh>();
  SceneObject* stock = Spawn("stock", nullptr, false);
  SceneObject* original = Spawn("truck", stock);
  // Counts from 1 because the truck itself is the first of the 50.
  for (int i = 1; i < 50; ++i) {
    // Most parts hang on the truck, but every seventh hangs on the truck's latest child, which
    // gives the tree a third level: part 7 goes under part 6, part 14 under part 13. All parts
    // share one mesh.
    Spawn("part", i % 7                          ? original
                  : original->Children().empty() ? original
                                                 : original->Children().back())
        ->Add<MeshRenderer>([&](MeshRenderer& r) { r.SetSharedMesh(mesh); });
  }
  SceneObject* yard = Spawn("yard");
  Compare(
      "50 objects from the pool, beside copies", 5,
      [&] {
        Pooling::Despawn(Pooling::Spawn(original, yard));
        RenderWorld::Current().Update();
      },
      [&] {
        Destroy(Instantiate(*original, yard));
        RenderWorld::Current().Update();
        // The copy is only marked by Destroy, and no frame runs here to clear it away, so it is
        // freed within the measured turn.
        FreeTheDead();
      });
}
