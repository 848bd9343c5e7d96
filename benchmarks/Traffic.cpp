// uses: motion/paths
// 500 vehicles that drive through a network of 1,000 nodes to ever new places, beside as many points that are
// moved along lines of the same length; and what a search through that network takes.
#include <cstdlib>
#include <new>

#include "benchmarks/Compare.h"
#include "engine/base/Random.h"
#include "engine/scene/Runtime.h"
#include "motion/paths/NodeMover.h"

using namespace engine;
using namespace ElbrinExtra::Pathing;

namespace {

constexpr int kColumns = 50, kRows = 20, kVehicles = 500;
constexpr float kStep = 12, kFrame = 1 / 60.0f;

// Raised by the operator new below for the whole program, so only the difference between two
// readings means anything.
long allocations = 0;

/// Streets that go one way each, by turns there and back.
struct Town {
  Town() {
    for (int i = 0; i < kColumns * kRows; ++i) {
      SceneObject* object = Spawn("node");
      // Numbered row by row: node 103 is in column 3 of row 2 and stands at x 36, z 24.
      object->SetPosition(
          {kStep * static_cast<float>(i % kColumns), 0, kStep * static_cast<float>(i / kColumns)});
      nodes.push_back(object->Add<OWNode>());
    }
    for (int x = 0; x < kColumns; ++x) {
      for (int z = 0; z < kRows; ++z) {
        // Even rows lead to higher x and odd ones back; odd columns lead to higher z and even ones
        // back. As both counts are even, the four outer streets form a ring, and every street
        // begins and ends on it. So each node can be reached from each other one; an odd count
        // would leave corners without a way out or in.
        const int right = z % 2 ? x - 1 : x + 1, ahead = x % 2 ? z + 1 : z - 1;
        if (right >= 0 && right < kColumns) At(x, z)->Connect(*At(right, z));
        if (ahead >= 0 && ahead < kRows) At(x, z)->Connect(*At(x, ahead));
      }
    }
  }
  OWNode* At(int x, int z) const { return nodes[static_cast<std::size_t>(z * kColumns + x)]; }
  // Relies on Range leaving out its upper bound, for an index of 1000 would lie past the last
  // node.
  OWNode* Any() { return nodes[static_cast<std::size_t>(random.Range(0, static_cast<int>(nodes.size())))]; }

  std::vector<OWNode*> nodes;
  Random random;
};

// Drives to a random node and, on arrival, calls itself for the next drive, so a vehicle never
// runs out of ways. The callback holds town and mover by reference, and both must outlive the
// drive.
void Send(Town& town, NodeMover& mover) {
  mover.Stop();
  const auto params = std::make_shared<NodeMover::MoveParams>();
  params->onComplete = {&mover, [&] { Send(town, mover); }};
  // Starts from the last node reached, which must be set before the first call.
  mover.MoveNodes(mover.LastAt(), town.Any(), params);
}

void SendPoint(SceneObject& point, Random& random) {
  const glm::vec3 way = kStep * (random.Range(0, 2) ? glm::vec3(1, 0, 0) : glm::vec3(0, 0, 1));
  // Turns a point back once x and z together pass 300: at x 200 and z 110 the next line leads
  // towards lower values. This keeps the points in about the area of the town.
  const float there = point.Position().x + point.Position().z > 300 ? -1 : 1;
  MoveTo(point, point.Position() + way * there, kStep / 5)
      .SetEase(Ease::Linear)
      .SetId(&point)
      .OnComplete([&] { SendPoint(point, random); });
}

}  // namespace

// Replaces the global operator to count calls. The memory comes from malloc, so both forms of
// delete below must give it to free.
void* operator new(std::size_t size) {
  ++allocations;
  return std::malloc(size);
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

int main() {
  Runtime game;
  Town town;
  std::vector<SceneObject*> vehicles, points;
  for (int i = 0; i < kVehicles; ++i) {
    OWNode* start = town.Any();
    // The start node is set while the component is added, before Send asks for it.
    auto* mover = Spawn("vehicle")->Add<NodeMover>([start](NodeMover& m) { m.SetLastAt(start); });
    mover->Owner().SetPosition(start->Pos());
    Send(town, *mover);
    vehicles.push_back(&mover->Owner());
    points.push_back(Spawn("point"));
    SendPoint(*points.back(), town.random);
  }
  // Each kind moves while the other one rests, and is looked at, as for a picture.
  const auto run = [&](const std::vector<SceneObject*>& moving, int frames) {
    // Tells by the address of the list which kind is to move, so callers must pass one of these
    // two lists and no copy.
    for (SceneObject* vehicle : vehicles) vehicle->SetActive(&moving == &vehicles);
    for (SceneObject* point : points) (&moving == &points ? Tweens::Resume : Tweens::Pause)(point);
    const auto frame = [&] {
      game.Frame(kFrame);
      // Asks for the matrix of each moving object, so that any work put off until someone looks is
      // counted too.
      for (const SceneObject* object : moving) Keep(object->LocalToWorld());
    };
    return compare::Measure(frame, frames);
  };
  // A minute of game time that isn't counted lets the vehicles spread out from their first drives.
  run(vehicles, 3600);
  compare::Times times;
  for (int turn = 0; turn < 15; ++turn) {
    // The kinds take turns and the least time of fifteen counts, because disturbance by other work
    // only ever adds time.
    times.ours = std::min(times.ours, run(vehicles, 200));
    times.peer = std::min(times.peer, run(points, 200));
  }
  std::printf("%-40s", "500 vehicles, beside points on lines");
  compare::PrintTime(times.ours);
  compare::PrintTime(times.peer);
  const double ratio = times.ours / times.peer;
  std::printf("%9.2f  <= %-5g %s\n", ratio, 3.0, ratio <= 3 ? "ok" : "short");

  // One vector serves all searches and keeps the capacity it has gained.
  std::vector<OWNode*> path;
  const auto search = [&] { Keep(NodeMoverUtils::FindPath(town.Any(), town.Any(), path)); };
  // The first thousand let every buffer grow to its size; only the second thousand has to manage
  // with no allocation at all.
  for (int i = 0; i < 1000; ++i) search();
  const long before = allocations;
  for (int i = 0; i < 1000; ++i) search();
  const long made = allocations - before;
  std::printf("%-40s%9ld   %12s%9s  <= %-5d %s\n", "allocations of 1,000 searches", made, "", "", 0,
              made == 0 ? "ok" : "short");
}
