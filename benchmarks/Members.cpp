// uses: engine/reflect
// links: rttr_core
#include <rttr/registration>

#include "benchmarks/Compare.h"
#include "engine/reflect/Describe.h"

namespace {

class Tree : public engine::Object {
  DESCRIBED(Tree, engine::Object)

 public:
  float height = 2;
  int Age() const { return age_; }

 private:
  int age_ = 7;
};

DESCRIBE(Tree) {
  type.Field<&Tree::height>("height");
  type.Property<&Tree::Age>("Age");
}

}  // namespace

RTTR_REGISTRATION {
  rttr::registration::class_<Tree>("Tree")
      .property("height", &Tree::height)
      .property_readonly("Age", &Tree::Age);
}

int main() {
  static constexpr int kReads = 10;
  Tree tree;
  const engine::Type& type = engine::TypeOf<Tree>();
  const rttr::type peer = rttr::type::get<Tree>();
  for (const auto& [name, bar] : {std::pair("height", 3.0), std::pair("Age", 2.0)}) {
    const engine::Accessor ours = type.Find(name);
    const rttr::property theirs = peer.get_property(name);
    const engine::Seen seen = engine::See(tree);
    engine::Value value;
    Compare((std::string("reading 10 times the member ") + name).c_str(), bar,
            [&] {
              for (int i = 0; i < kReads; ++i) {
                ours.Read(seen, value);
                Keep(value);
              }
            },
            [&] {
              for (int i = 0; i < kReads; ++i) {
                const rttr::variant read = theirs.get_value(tree);
                Keep(read);
              }
            });
  }
}
