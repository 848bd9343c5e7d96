// uses: engine/scene
#include <string>
#include <vector>

#include "benchmarks/Compare.h"
#include "engine/scene/Runtime.h"

using namespace engine;

namespace {

struct Mover : Component {
  // Each frame writes to the object, so the engine has a real call to make for every Mover.
  float speed = 1;
  void OnFrame() override { speed += 1; }
};
struct Counter : Component {
  int awake = 0;
  void OnWake() override { ++awake; }
};
struct Mark : Component {};

/// As large as ours, and as empty.
template <class T> struct Plain {
  virtual ~Plain() = default;
  // The virtual destructor already costs one table pointer, so the array fills only the rest:
  // where T takes 64 bytes and a pointer 8, 56 zeroed bytes are left.
  char members[sizeof(T) - sizeof(void*)] = {};
};
struct PlainObject : Plain<SceneObject> {
  std::string name = "an object";
  std::vector<Plain<Component>*> components;
};

void Children(int count) {
  SceneObject* parent = Spawn("parent");
  for (int i = 0; i < count; ++i) Spawn("child", parent);
  Destroy(parent);
  // No frame runs in here, so the dead are freed by hand and their cost falls inside the measured
  // time.
  FreeTheDead();
}

}  // namespace

int main() {
  Runtime game;
  std::vector<SceneObject*> objects(1000);
  std::vector<PlainObject*> plain(1000);
  AtMost(
      "1000 objects made and destroyed", 3,
      [&] {
        for (SceneObject*& object : objects) {
          object = Spawn("an object");
          object->Add<Mover>();
          object->Add<Counter>();
          object->Add<Mark>();
        }
        for (SceneObject* object : objects) Destroy(object);
        game.Frame(0.01f);
      },
      [&] {
        for (PlainObject*& object : plain) {
          object = new PlainObject;
          object->components = {new Plain<Component>, new Plain<Component>, new Plain<Component>};
          Keep(*object);
        }
        for (PlainObject* object : plain) {
          // The vector holds bare pointers and would not delete what they point to.
          for (Plain<Component>* component : object->components) delete component;
          delete object;
        }
      });
  // Both sides make 100,000 children. If each child cost the same, the ratio would be near 1; if
  // each cost as much as it has siblings, it would be near 10.
  AtMost(
      "100000 children, beside 10 times 10000", 2, [] { Children(100'000); },
      [] {
        for (int i = 0; i < 10; ++i) Children(10'000);
      });
}
