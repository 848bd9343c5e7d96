// uses: engine/render
// Moving, culling and listing what to draw of a yard with 10,000 logs in 20 kinds and 500 moving parts,
// beside the same with a call of its own for everything that is seen.
#include <algorithm>
#include <tuple>

#include "benchmarks/Compare.h"
#include "engine/base/Random.h"
#include "engine/base/Vectors.h"
#include "engine/render/Appearance.h"
#include "engine/render/Camera.h"
#include "engine/render/Frustum.h"
#include "engine/render/Lights.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/RenderWorld.h"
#include "engine/render/SunView.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/SceneObject.h"

using namespace engine;

namespace {

struct Yard {
  Yard() {
    SceneObject* eye = Spawn("camera");
    eye->SetPose({-50, 70, -65}, FromEuler({40, 38, 0}));
    camera = eye->Add<Camera>([](Camera& c) {
      c.fieldOfView = 24;
      c.farPlane = 400;
    });
    Spawn("sun")->Add<Sun>()->Owner().SetEuler({31, 68, 0});
    // Kinds 0 to 19 are for the logs and kind 20 is for the moving parts. All have the same
    // square, but each is a mesh of its own, so objects of different kinds can't share a call.
    for (int i = 0; i < 21; ++i) {
      kinds.push_back(Make<Mesh>());
      kinds.back()->Change() = UnitSquare().Data();
    }
    Random random;
    for (int i = 0; i < 10'500; ++i) {
      SceneObject* object = Spawn("log");
      object->SetPosition(
          {random.Range(-15.0f, 15.0f), random.Range(0.0f, 3.0f), random.Range(-15.0f, 15.0f)});
      // The first 500 objects get kind 20. The other 10,000 go round the rest, which gives 500
      // logs to each kind.
      Mesh* mesh = kinds[static_cast<std::size_t>(i < 500 ? 20 : i % 20)].get();
      auto* renderer = object->Add<MeshRenderer>([&](MeshRenderer& r) {
        r.SetSharedMesh(mesh);
        r.SetSharedMaterial(bark);
      });
      all.push_back(renderer);
      // Kept in step with all: the same index must mean the same renderer in both lists.
      appearances.push_back(AppearanceOf(*renderer, Part()));
      if (i < 500) moving.push_back(object);
    }
  }

  // The step changes its sign on each call, so the parts go 0.1 back and then 0.1 forth and stay
  // where they were placed, however often the benchmark calls this.
  void Move() {
    step = -step;
    for (SceneObject* object : moving)
      object->SetLocalPosition(object->LocalPosition() + glm::vec3(step, 0, 0));
  }

  /// One instance and one call for each renderer and pass.
  void ListOneByOne(DrawList& list) {
    // Clearing keeps the capacity, so later turns fill the lists without growing them again.
    list.instances.clear();
    list.solid.clear();
    list.shadows.clear();
    list.view = camera->GetView();
    float range = 0;
    list.sun = SunView(list.view, {0.5f, -0.5f, 0.7f}, 300, range);
    const Frustum eye(list.view.ToClip()), sun(list.sun.ToClip());
    for (std::size_t i = 0; i < all.size(); ++i) {
      const MeshRenderer* renderer = all[i];
      const Bounds bounds = renderer->WorldBounds();
      // The sphere around the box, with half the diagonal as radius: a box of 2 by 2 by 1 has a
      // diagonal of 3 and a radius of 1.5. It can reach beyond the box, so some objects just out
      // of view are still listed.
      const glm::vec4 sphere(bounds.center, glm::length(bounds.size) * 0.5f);
      // The passes are tested apart, since something outside the picture can still throw a shadow
      // into it.
      const bool seen = eye.Meets(sphere), casts = renderer->CastsShadows() && sun.Meets(sphere);
      if (!seen && !casts) continue;
      Appearance& appearance = appearances[i];
      // Only the place is written anew; the rest of the appearance was worked out once in the
      // constructor.
      PlaceInstance(appearance.instance, renderer->Owner().LocalToWorld());
      DrawCall draw;
      draw.mesh = renderer->SharedMesh();
      draw.look = appearance.look;
      // The index that the instance is about to get, so this must come before the push below. Both
      // passes then refer to the same instance.
      draw.first = static_cast<std::uint32_t>(list.instances.size());
      draw.count = 1;
      list.instances.push_back(appearance.instance);
      if (seen) list.solid.push_back(draw);
      if (casts) list.shadows.push_back(draw);
    }
    // In the same order as ours: each change of mesh costs the device time.
    for (std::vector<DrawCall>* draws : {&list.solid, &list.shadows}) {
      std::sort(draws->begin(), draws->end(), [](const DrawCall& a, const DrawCall& b) {
        // Sorts by queue first and by the mesh's slot within it, which brings calls with the same
        // mesh together.
        return std::tuple(a.sorting.queue, a.mesh->GetLife().slot) <
               std::tuple(b.sorting.queue, b.mesh->GetLife().slot);
      });
    }
  }

  Camera* camera;
  std::vector<std::shared_ptr<Mesh>> kinds;
  // One material for everything, so objects differ in their mesh and place only.
  std::shared_ptr<Material> bark = Make<Material>();
  std::vector<MeshRenderer*> all;
  std::vector<Appearance> appearances;  // of each
  std::vector<SceneObject*> moving;
  float step = 0.1f;
};

}  // namespace

int main() {
  Runtime runtime;
  Yard yard;
  DrawList list;
  AtMost(
      "yard of 10,000 logs, beside one by one", 0.25,
      [&] {
        // Both sides move the parts first, so neither can show again what it worked out the turn
        // before.
        yard.Move();
        Keep(RenderWorld::Current().SeeAll());
      },
      [&] {
        yard.Move();
        // The list is made once outside and reused, as its memory is not what is being compared.
        yard.ListOneByOne(list);
        Keep(list);
      });
}
