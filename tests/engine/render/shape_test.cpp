/*
 * Builds meshes from parts set up in code and from the content files of the game, and checks their
 * size, volume and colours. The fixture gives each of its tests a runtime, a palette with one
 * colour and an empty part to fill in; the mesh comes from Data and its outer limits from
 * GetBounds. Volume tells from the order of the corners whether the triangles face outward. The
 * tests outside the fixture load palette and shapes as content instead.
 */
#include "engine/render/Shape.h"
#include "Places.h"

#include <gtest/gtest.h>

#include "engine/content/Content.h"
#include "engine/render/Palette.h"
#include "tests/TestRuntime.h"

using namespace engine;

namespace {

class ShapeTest : public testing::Test {
 protected:
  ShapeTest() { palette->colors["wood"] = {0.8f, 0.4f, 0.2f}; }

  // Comes first among the members, so it exists before Make is called for the others and is
  // destroyed after they are released.
  TestRuntime game;
  std::shared_ptr<Palette> palette = Make<Palette>();
  std::shared_ptr<Shape> shape = Make<Shape>();
  ShapePart& part = shape->parts.emplace_back();
};

/// What the triangles enclose; it is positive when all of them show their front to the outside.
float Volume(const MeshData& data) {
  float volume = 0;
  const std::vector<std::uint32_t>& t = data.triangles[0];
  for (std::size_t i = 0; i < t.size(); i += 3) {
    const glm::vec3 a = data.positions[t[i]], b = data.positions[t[i + 1]], c = data.positions[t[i + 2]];
    // Each triangle and the origin span a pyramid of this signed volume; over a closed surface the
    // parts outside cancel out, wherever the origin lies. With a hole in the surface the sum means
    // nothing.
    volume += glm::dot(a, glm::cross(b, c)) / 6;
  }
  return volume;
}

}  // namespace

TEST_F(ShapeTest, PrimitivesStandOnTheirPlaceAndAreClosed) {
  struct Case {
    const char* name;
    void (*fill)(ShapePart&);
    glm::vec3 size;
    // The four-sided cylinder and cone have a square base with diagonals of 2, so an area of 2: 2
    // * 2 = 4 and 2 * 3 / 3 = 2. The sphere stays just below the 4.19 of a true ball, as its flat
    // faces cut inside it.
    float volume;
  };
  const Case cases[] = {
      {"box",
       [](ShapePart& p) {
         p.box.emplace().size = {2, 3, 4};
       },
       {2, 3, 4},
       24},
      {"bevelled box",
       [](ShapePart& p) {
         // The bevel takes about 0.1 * 0.1 / 2 from the cross-section along 36 of edges, which is
         // 0.18 of the 24.
         p.box = ShapeBox{{2, 3, 4}, 0.1f};
       },
       {2, 3, 4},
       23.8f},
      {"cylinder",
       [](ShapePart& p) {
         p.cylinder = ShapeCylinder{1, {}, 2, 4, {}};
       },
       {2, 2, 2},
       4},
      {"cone",
       [](ShapePart& p) {
         p.cone = ShapeCone{1, 3, 4, 0};
       },
       {2, 3, 2},
       2},
      {"sphere",
       [](ShapePart& p) {
         p.sphere = ShapeSphere{glm::vec3(2), 3, 0};
       },
       {2, 2, 2},
       4.15f},
      {"prism",
       [](ShapePart& p) {
         p.prism.emplace().outline = {{0, 0}, {2, 0}, {2, 2}, {1, 1}, {0, 2}};
       },
       {2, 1, 2},
       3},
  };
  for (const Case& c : cases) {
    const auto one = Make<Shape>();
    c.fill(one->parts.emplace_back());
    const Bounds bounds = one->GetBounds();
    EXPECT_NEAR(glm::length(bounds.size - c.size), 0, 0.02) << c.name;
    EXPECT_NEAR(bounds.Min().y, 0, 0.01) << c.name;
    if (std::string_view(c.name) == "prism") continue;  // it has no floor
    EXPECT_NEAR(Volume(one->Data()), c.volume, c.volume * 0.01) << c.name;
  }
}

TEST_F(ShapeTest, MirroredPartsShowTheirFrontToo) {
  part.box.emplace();
  // A negative scale reverses the order of the corners; unless the builder turns them back, the
  // sum would be -1.
  part.scale = {-1, 1, 1};
  EXPECT_NEAR(Volume(shape->Data()), 1, 1e-4);
}

TEST_F(ShapeTest, RepeatsAndNestsPartsAndWholeShapes) {
  const auto pair = Make<Shape>();
  ShapePart& box = pair->parts.emplace_back();
  box.box.emplace();
  box.repeat = ShapeRepeat{2, {2, 0, 0}, {}, {}};

  part.use = pair;
  part.at = {0, 5, 0};
  part.repeat = ShapeRepeat{3, {0, 0, 10}, {}, {}};
  // Two boxes at x = 0 and 2 reach from -0.5 to 2.5; three pairs 10 apart reach in z from -0.5 to
  // 20.5.
  EXPECT_EQ(shape->GetBounds(), Bounds::Between({-0.5f, 5, -0.5f}, {2.5f, 6, 20.5f}));
  EXPECT_EQ(shape->Data().positions.size(), pair->Data().positions.size() * 3);
}

TEST_F(ShapeTest, PartsInheritColoursOfThePalette) {
  part.color = "wood*0.5";
  part.vary = 0.0f;
  ShapePart& inner = part.parts.emplace_back();
  inner.box.emplace();
  inner.to = "#FF0000";
  const MeshData& data = shape->Data();
  for (std::size_t i = 0; i < data.positions.size(); ++i) {
    // The box has corners only at y = 0 and 1: those below carry the halved wood of the outer
    // part, those above the colour in to.
    const Color wanted = data.positions[i].y > 0.5f ? Color{1, 0, 0} : Color{0.4f, 0.2f, 0.1f};
    EXPECT_EQ(data.colors[i], wanted);
  }
  part.color = "gold";
  const auto unknown = Make<Shape>();
  unknown->parts.push_back(part);
  EXPECT_THROW(unknown->Data(), std::runtime_error);
}

TEST(Shapes, TellWhichColourThereIsNot) {
  TestRuntime game;
  Content& content = Content::Current();
  EXPECT_FALSE(content.Load({{"palette", "palette.yaml", "!Palette { colors: { bark: \"#7B4A34\" } }"},
                             {"log", "log.yaml", "!Shape { parts: [{ cylinder: { cap: barck } }] }"}}));
  EXPECT_EQ(content.Errors(),
            std::vector<std::string>{"log.yaml:1: there is no colour barck; did you mean bark?"});
}

TEST(Shapes, OfTheGameCanAllBeBuilt) {
  TestRuntime game;
  std::vector<ContentFile> files;
  const std::filesystem::path folder = kContentFolder;
  files.push_back({"palette", "palette.yaml", ReadFile(folder / "palette.yaml").value()});
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder / "shapes")) {
    if (!entry.is_regular_file()) continue;
    const std::filesystem::path name = relative(entry.path(), folder).replace_extension();
    files.push_back({name.string(), entry.path().string(), ReadFile(entry.path()).value()});
  }
  Content& content = Content::Current();
  ASSERT_TRUE(content.Load(files)) << testing::PrintToString(content.Errors());
  for (const Asset* asset : content.Assets()) {
    const auto* shape = dynamic_cast<const Shape*>(asset);
    if (!shape) continue;
    EXPECT_NO_THROW(EXPECT_FALSE(shape->Data().positions.empty()) << shape->Identity()) << shape->Identity();
  }
}
