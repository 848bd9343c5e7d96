// uses: engine/platform
#include <cstdlib>
#include <filesystem>
#include <string>

#include "Places.h"
#include "benchmarks/Compare.h"
#include "engine/platform/Files.h"

// What it costs to compile descriptions, as hundreds of classes have them.

namespace {

constexpr int kClasses = 60;
constexpr const char* kFields[] = {
    "int",       "float",       "double",           "bool",
    "glm::vec3", "std::string", "std::vector<int>", "engine::Ref<engine::Component>"};

/// Classes with 15 fields, 5 properties and 5 methods.
std::string Source(bool described) {
  std::string text =
      "#include <string>\n#include <vector>\n#include <glm/vec3.hpp>\n#include "
      "\"engine/scene/Component.h\"\n";
  if (described) text += "#include \"engine/reflect/Describe.h\"\n";
  for (int c = 0; c < kClasses; ++c) {
    const std::string name = "Class" + std::to_string(c);
    std::string members, functions, description;
    for (int i = 0; i < 15; ++i) {
      const std::string field = "field" + std::to_string(i);
      members += std::string(kFields[i % std::size(kFields)]) + " " + field + "{};\n";
      description += "type.Field<&" + name + "::" + field + ">(\"" + field + "\");\n";
    }
    for (int i = 0; i < 5; ++i) {
      const std::string number = std::to_string(i);
      members += "float Value" + number + "() const;\nvoid Set" + number + "(int x);\n";
      functions += "float " + name + "::Value" + number + "() const { return field1 * " + number + "; }\n";
      functions += "void " + name + "::Set" + number + "(int x) { field0 += x * " + number + "; }\n";
      description += "type.Property<&" + name + "::Value" + number + ">(\"Value" + number + "\");\n";
      description += "type.Method<&" + name + "::Set" + number + ">(\"Set" + number + "\");\n";
    }
    text += "class " + name + " : public engine::Component {\n";
    if (described) text += "DESCRIBED(" + name + ", engine::Component)\n";
    text += "public:\n" + members + "};\n" + functions;
    text += described ? "DESCRIBE(" + name + ") {\n" + description + "}\n"
                      : "engine::Object* Make" + name + "() { return engine::NewObject<" + name + ">(); }\n";
  }
  return text;
}

}  // namespace

int main() {
  const auto folder = std::filesystem::temp_directory_path() / "timbrex-describing";
  std::filesystem::create_directories(folder);
  const auto compile = [&](const char* name, bool described) {
    const auto source = folder / name;
    engine::WriteFile(source, Source(described));
    const std::string command = "c++ -std=c++20 -O2 -g1 -I" + std::string(kContentFolder) +
                                "/../src -c -o /dev/null " + source.string();
    return [command] {
      if (std::system(command.c_str()) != 0) std::puts("the compiler failed");
    };
  };
  AtMost("compiling 60 classes of 25 members", 3, compile("described.cpp", true), compile("plain.cpp", false),
         2);
  std::filesystem::remove_all(folder);
}
