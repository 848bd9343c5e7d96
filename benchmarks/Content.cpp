// uses: engine/content engine/scene engine/platform
#include <yaml.h>

#include "benchmarks/Compare.h"
#include "engine/content/Content.h"
#include "engine/content/Instantiate.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/Runtime.h"

using namespace engine;

namespace {

struct Level {
  DESCRIBED(Level)
  int cost = 0;
  float speed = 0;
  std::string icon;
};
DESCRIBE(Level) {
  type.Field<&Level::cost>("cost");
  type.Field<&Level::speed>("speed");
  type.Field<&Level::icon>("icon");
}

class Machine : public Asset {
  DESCRIBED(Machine, Asset)

 public:
  std::string title;
  glm::vec3 place{0};
  std::vector<Level> levels;
};
DESCRIBE(Machine) {
  type.Field<&Machine::title>("title");
  type.Field<&Machine::place>("place");
  type.Field<&Machine::levels>("levels");
}

class Leaf : public Component {
  DESCRIBED(Leaf, Component)

 public:
  float size = 1;
  int kind = 0;
  std::string label;
  glm::vec3 wind{0};
  Ref<Leaf> next;
};
DESCRIBE(Leaf) {
  type.Field<&Leaf::size>("size");
  type.Field<&Leaf::kind>("kind");
  type.Field<&Leaf::label>("label");
  type.Field<&Leaf::wind>("wind");
  type.Field<&Leaf::next>("next");
}

/// About two megabytes in a hundred files.
std::vector<ContentFile> Machines() {
  std::vector<ContentFile> files;
  for (int i = 0; i < 100; ++i) {
    std::string text = "!Machine\ntitle: machine " + std::to_string(i) + "\nplace: [1, 2.5, 3]\nlevels:\n";
    while (text.size() < 20'000) {
      text +=
          "  - cost: " + std::to_string(text.size()) + "\n    speed: 1.25\n    icon: icons/machines/saw\n";
    }
    files.push_back({"machines/" + std::to_string(i), "machine.yaml", text});
  }
  return files;
}

void ParseOnly(const std::vector<ContentFile>& files) {
  for (const ContentFile& file : files) {
    yaml_parser_t parser;
    yaml_parser_initialize(&parser);
    yaml_parser_set_input_string(&parser, reinterpret_cast<const unsigned char*>(file.text.data()),
                                 file.text.size());
    for (bool done = false; !done;) {
      yaml_event_t event;
      yaml_parser_parse(&parser, &event);
      done = event.type == YAML_STREAM_END_EVENT;
      yaml_event_delete(&event);
    }
    yaml_parser_delete(&parser);
  }
}

constexpr int kLeaves = 50;

SceneObject* BuildByHand(SceneObject* parent) {
  SceneObject* root = Spawn("tree", parent, false);
  Leaf* before = nullptr;
  for (int i = 1; i < kLeaves; ++i) {
    SceneObject* object = Spawn("leaf", root);
    object->SetLocalPosition({1, 2, 3});
    before = object->Add<Leaf>([&](Leaf& leaf) {
      leaf.size = 2;
      leaf.kind = 3;
      leaf.label = "a leaf in the wind";
      leaf.wind = {1, 0, 0};
      leaf.next = before;
    });
  }
  root->SetActive(true);
  return root;
}

}  // namespace

int main() {
  const auto files = Machines();
  AtMost(
      "loading 2 MB of content", 2,
      [&] {
        Runtime runtime;
        if (!Content::Current().Load(files)) std::puts(Content::Current().Errors().front().c_str());
      },
      [&] { ParseOnly(files); });

  Runtime runtime;
  SceneObject* original = BuildByHand(&Content::Current().Stock());
  AtMost(
      "copying a template of 50 objects", 1.5,
      [&] {
        Destroy(Instantiate(*original));
        FreeTheDead();
      },
      [&] {
        Destroy(BuildByHand(nullptr));
        FreeTheDead();
      });
}
