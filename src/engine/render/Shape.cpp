#include "engine/render/Shape.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/Random.h"
#include "engine/base/Vectors.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Palette.h"
#include "engine/render/ShapeBuilder.h"

namespace engine {

DESCRIBE(ShapeBox) {
  type.Field<&ShapeBox::size>("size");
  type.Field<&ShapeBox::bevel>("bevel");
}

DESCRIBE(ShapeCylinder) {
  type.Field<&ShapeCylinder::radius>("radius");
  type.Field<&ShapeCylinder::top>("top");
  type.Field<&ShapeCylinder::height>("height");
  type.Field<&ShapeCylinder::sides>("sides");
  type.Field<&ShapeCylinder::cap>("cap");
}

DESCRIBE(ShapeCone) {
  type.Field<&ShapeCone::radius>("radius");
  type.Field<&ShapeCone::height>("height");
  type.Field<&ShapeCone::sides>("sides");
  type.Field<&ShapeCone::jag>("jag");
}

DESCRIBE(ShapeSphere) {
  type.Field<&ShapeSphere::size>("size");
  type.Field<&ShapeSphere::detail>("detail");
  type.Field<&ShapeSphere::jag>("jag");
}

DESCRIBE(ShapePrism) {
  type.Field<&ShapePrism::outline>("outline");
  type.Field<&ShapePrism::height>("height");
  type.Field<&ShapePrism::bevel>("bevel");
  type.Field<&ShapePrism::round>("round");
}

DESCRIBE(ShapePath) {
  type.Field<&ShapePath::points>("points");
  type.Field<&ShapePath::width>("width");
  type.Field<&ShapePath::height>("height");
  type.Field<&ShapePath::bevel>("bevel");
}

DESCRIBE(ShapeField) {
  type.Field<&ShapeField::size>("size");
  type.Field<&ShapeField::cell>("cell");
  type.Field<&ShapeField::bump>("bump");
  type.Field<&ShapeField::patch>("patch");
}

DESCRIBE(ShapeRepeat) {
  type.Field<&ShapeRepeat::count>("count");
  type.Field<&ShapeRepeat::step>("step");
  type.Field<&ShapeRepeat::turn>("turn");
  type.Field<&ShapeRepeat::jitter>("jitter");
}

DESCRIBE(ShapePart) {
  type.Field<&ShapePart::box>("box");
  type.Field<&ShapePart::cylinder>("cylinder");
  type.Field<&ShapePart::cone>("cone");
  type.Field<&ShapePart::sphere>("sphere");
  type.Field<&ShapePart::prism>("prism");
  type.Field<&ShapePart::path>("path");
  type.Field<&ShapePart::field>("field");
  type.Field<&ShapePart::use>("use");
  type.Field<&ShapePart::parts>("parts");
  type.Field<&ShapePart::at>("at");
  type.Field<&ShapePart::turn>("turn");
  type.Field<&ShapePart::scale>("scale");
  type.Field<&ShapePart::repeat>("repeat");
  type.Field<&ShapePart::color>("color");
  type.Field<&ShapePart::to>("to");
  type.Field<&ShapePart::glow>("glow");
  type.Field<&ShapePart::vary>("vary");
  type.Field<&ShapePart::cell>("cell");
}

DESCRIBE(Shape) {
  type.Field<&Shape::parts>("parts");
  type.Field<&Shape::cell>("cell");
}

namespace {

constexpr int kDeepest = 32;  // a shape that uses itself has no end

void Build(ShapeBuilder& builder, const ShapePart& part, const glm::mat4& parent, Random& random, int depth) {
  if (depth > kDeepest) return;
  const ShapeBuilder::Style before = builder.style;
  if (!part.color.empty()) builder.style.foot = builder.style.top = Palette::Find(part.color);
  if (!part.to.empty()) builder.style.top = Palette::Find(part.to);
  builder.style.glow = part.glow.value_or(before.glow);
  builder.style.vary = part.vary.value_or(before.vary);
  builder.style.cell = part.cell.value_or(before.cell);

  const ShapeRepeat repeat = part.repeat.value_or(ShapeRepeat());
  for (int i = 0; i < repeat.count; ++i) {
    const auto n = static_cast<float>(i);
    const glm::vec3 off(random.Range(-1.0f, 1.0f), random.Range(-1.0f, 1.0f), random.Range(-1.0f, 1.0f));
    glm::mat4 place = glm::translate(parent, part.at + repeat.step * n + repeat.jitter * off);
    place = glm::scale(place * glm::mat4_cast(FromEuler(part.turn + repeat.turn * n)), part.scale);
    builder.SetPlace(place);
    if (part.box) builder.Add(*part.box);
    if (part.cylinder) builder.Add(*part.cylinder);
    if (part.cone) builder.Add(*part.cone);
    if (part.sphere) builder.Add(*part.sphere);
    if (part.prism) builder.Add(*part.prism);
    if (part.path) builder.Add(*part.path);
    if (part.field) builder.Add(*part.field);
    if (part.use) {
      for (const ShapePart& inner : part.use->parts) Build(builder, inner, place, random, depth + 1);
    }
    for (const ShapePart& inner : part.parts) Build(builder, inner, place, random, depth + 1);
  }
  builder.style = before;
}

void CheckColors(const std::vector<ShapePart>& parts, const ContentCheck& check) {
  for (const ShapePart& part : parts) {
    try {
      for (const std::string& color : {part.color, part.to, part.cylinder ? part.cylinder->cap : ""}) {
        if (!color.empty()) Palette::Find(color);
      }
    } catch (const std::runtime_error& error) {
      check.report(error.what());
    }
    CheckColors(part.parts, check);
  }
}

}  // namespace

void Shape::Check(const ContentCheck& check) const { CheckColors(parts, check); }

void Shape::Fill(MeshData& data) {
  ShapeBuilder builder(data);
  builder.style.cell = cell;
  Random random;
  for (const ShapePart& part : parts) Build(builder, part, glm::mat4(1), random, 0);
}

}  // namespace engine
