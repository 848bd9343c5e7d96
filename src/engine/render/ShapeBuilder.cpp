#include "engine/render/ShapeBuilder.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <map>

#include "engine/render/Outline.h"
#include "engine/render/Palette.h"

namespace engine {
namespace {

using glm::vec2;
using glm::vec3;

/// The same number from 0 to 1 for the same input, on every machine.
float Scattered(std::uint32_t n) {
  n = (n ^ 61) ^ (n >> 16);
  n *= 9;
  n ^= n >> 4;
  n *= 0x27d4eb2d;
  n ^= n >> 15;
  return static_cast<float>(n & 0xffffff) / 16777216.0f;
}

/// Smooth patches from 0 to 1, about one unit wide.
float Noise(vec2 p) {
  const vec2 cell = glm::floor(p);
  vec2 in = p - cell;
  in = in * in * (3.0f - 2.0f * in);
  const auto at = [cell](int dx, int dy) {
    const int x = static_cast<int>(cell.x) + dx, y = static_cast<int>(cell.y) + dy;
    return Scattered(static_cast<std::uint32_t>(x) * 374761u + static_cast<std::uint32_t>(y) * 668265263u +
                     77u);
  };
  return glm::mix(glm::mix(at(0, 0), at(1, 0), in.x), glm::mix(at(0, 1), at(1, 1), in.x), in.y);
}

Color Mix(const Color& a, const Color& b, float t) {
  return {a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t};
}
Color Times(const Color& c, float factor) {
  return {std::min(c.r * factor, 1.0f), std::min(c.g * factor, 1.0f), std::min(c.b * factor, 1.0f)};
}

vec3 At(vec2 p, float y) { return {p.x, y, p.y}; }

}  // namespace

void ShapeBuilder::SetPlace(const glm::mat4& place) {
  place_ = place;
  mirrored_ = glm::determinant(glm::mat3(place)) < 0;
}

void ShapeBuilder::Begin(vec3 low, vec3 high) {
  low_ = low;
  size_ = glm::max(high - low, vec3(1e-6f));
}

float ShapeBuilder::NextShade() {
  return style.glow ? 1 : 1 + (Scattered(seed_++ * 7919u) - 0.5f) * 2 * style.vary;
}

void ShapeBuilder::Triangle(vec3 a, vec3 b, vec3 c, float shade) {
  const vec3 own = glm::abs(glm::cross(b - a, c - a));
  const bool level = own.y > own.x && own.y > own.z, sideways = own.x > own.z;
  if (mirrored_) std::swap(b, c);
  const vec3 corners[] = {a, b, c};
  vec3 placed[3];
  for (int i = 0; i < 3; ++i) placed[i] = vec3(place_ * glm::vec4(corners[i], 1));
  vec3 normal = glm::cross(placed[1] - placed[0], placed[2] - placed[0]);
  const float length = glm::length(normal);
  if (length < 1e-9f) return;
  normal = style.glow ? vec3(0) : normal / length;
  for (int i = 0; i < 3; ++i) {
    const vec3 part = glm::clamp((corners[i] - low_) / size_, 0.0f, 1.0f);
    data_.triangles[0].push_back(static_cast<std::uint32_t>(data_.positions.size()));
    data_.positions.push_back(placed[i]);
    data_.normals.push_back(normal);
    data_.colors.push_back(Times(Mix(style.foot, style.top, part.y), shade));
    // The first coordinate runs up the sides, so that a log can change along its length.
    data_.texCoords[0].push_back(level ? vec2(part.x, part.z) : vec2(part.y, sideways ? part.z : part.x));
  }
}

void ShapeBuilder::Quad(vec3 a, vec3 b, vec3 c, vec3 d) {
  const float shade = NextShade();
  const auto cells = [this](vec3 edge) {
    return std::clamp(static_cast<int>(std::ceil(glm::length(edge) / style.cell)), 1, 24);
  };
  const int columns = cells(b - a), rows = cells(d - a);
  const auto at = [&](int x, int y) {
    const float s = static_cast<float>(x) / static_cast<float>(columns);
    return glm::mix(glm::mix(a, b, s), glm::mix(d, c, s), static_cast<float>(y) / static_cast<float>(rows));
  };
  for (int x = 0; x < columns; ++x) {
    for (int y = 0; y < rows; ++y) {
      Triangle(at(x, y), at(x + 1, y), at(x + 1, y + 1), shade);
      Triangle(at(x, y), at(x + 1, y + 1), at(x, y + 1), shade);
    }
  }
}

void ShapeBuilder::Add(const ShapeBox& box) {
  const vec3 half(box.size.x / 2, box.size.y / 2, box.size.z / 2), middle(0, half.y, 0);
  const float bevel = std::min({box.bevel, half.x, half.y, half.z});
  Begin(middle - half, middle + half);
  // A corner of the face that lies across `axis`.
  const auto corner = [&](int x, int y, int z, int axis) {
    vec3 inset(bevel);
    inset[axis] = 0;
    return middle + vec3(x, y, z) * (half - inset);
  };
  // The two other axes go around each face.
  for (int axis = 0; axis < 3; ++axis) {
    for (const int side : {-1, 1}) {
      const auto on = [&](int u, int v) {
        int at[3];
        at[axis] = side;
        at[(axis + 1) % 3] = u;
        at[(axis + 2) % 3] = v;
        return corner(at[0], at[1], at[2], axis);
      };
      if (side > 0) {
        Quad(on(-1, -1), on(1, -1), on(1, 1), on(-1, 1));
      } else {
        Quad(on(-1, -1), on(-1, 1), on(1, 1), on(1, -1));
      }
    }
  }
  if (bevel <= 0) return;
  const auto outwards = [&](vec3 a, vec3 b, vec3 c, vec3 d) {
    if (glm::dot(glm::cross(b - a, c - a), (a + c) * 0.5f - middle) < 0) std::swap(b, d);
    Quad(a, b, c, d);
  };
  for (const int i : {-1, 1}) {
    for (const int j : {-1, 1}) {
      outwards(corner(-1, i, j, 1), corner(1, i, j, 1), corner(1, i, j, 2), corner(-1, i, j, 2));
      outwards(corner(i, j, -1, 0), corner(i, j, 1, 0), corner(i, j, 1, 1), corner(i, j, -1, 1));
      outwards(corner(i, -1, j, 0), corner(i, 1, j, 0), corner(i, 1, j, 2), corner(i, -1, j, 2));
      for (const int k : {-1, 1}) {
        const vec3 a = corner(i, j, k, 0);
        vec3 b = corner(i, j, k, 1), c = corner(i, j, k, 2);
        if (glm::dot(glm::cross(b - a, c - a), a - middle) < 0) std::swap(b, c);
        Triangle(a, b, c, 1.05f);
      }
    }
  }
}

namespace {

vec3 OnRing(float radius, float y, int i, int sides) {
  const float angle = glm::two_pi<float>() * static_cast<float>(i % sides) / static_cast<float>(sides);
  return {std::cos(angle) * radius, y, std::sin(angle) * radius};
}

}  // namespace

void ShapeBuilder::Cap(float radius, float y, int sides, bool up, const std::string& color) {
  const Style before = style;
  if (!color.empty()) style.foot = style.top = Palette::Find(color);
  const auto disc = [&](float r, float at) {
    for (int i = 0; i < sides; ++i) {
      const vec3 a = OnRing(r, at, i, sides), b = OnRing(r, at, i + 1, sides);
      up ? Triangle({0, at, 0}, b, a, 1) : Triangle({0, at, 0}, a, b, 1);
    }
  };
  disc(radius, y);
  if (!color.empty()) {
    style.foot = style.top = Times(style.foot, 0.82f);
    disc(radius * 0.5f, y + (up ? radius : -radius) * 0.03f);
  }
  style = before;
}

void ShapeBuilder::Add(const ShapeCylinder& c) {
  const float top = c.top.value_or(c.radius), widest = std::max(c.radius, top);
  Begin({-widest, 0, -widest}, {widest, c.height, widest});
  for (int i = 0; i < c.sides; ++i) {
    const vec3 a = OnRing(c.radius, 0, i, c.sides), b = OnRing(c.radius, 0, i + 1, c.sides);
    const vec3 above = OnRing(top, c.height, i, c.sides), next = OnRing(top, c.height, i + 1, c.sides);
    const float shade = NextShade();
    Triangle(above, next, b, shade);
    Triangle(above, b, a, shade);
  }
  Cap(top, c.height, c.sides, true, c.cap);
  Cap(c.radius, 0, c.sides, false, c.cap);
}

void ShapeBuilder::Add(const ShapeCone& c) {
  Begin({-c.radius, 0, -c.radius}, {c.radius, c.height, c.radius});
  const auto corner = [&c](int i) {
    const bool out = i % c.sides % 2 == 0;
    const float lift = c.jag > 0 && !out ? c.height * 0.06f : 0;
    return OnRing(c.radius * (out ? 1 + c.jag : 1 - c.jag), lift, i, c.sides);
  };
  for (int i = 0; i < c.sides; ++i) {
    Triangle({0, c.height, 0}, corner(i + 1), corner(i), NextShade());
    Triangle(vec3(0), corner(i), corner(i + 1), 1);
  }
}

void ShapeBuilder::Add(const ShapeSphere& sphere) {
  constexpr float g = 1.618034f;  // an icosahedron, divided again and again
  std::vector<vec3> points{{-1, g, 0},  {1, g, 0},  {-1, -g, 0}, {1, -g, 0}, {0, -1, g},  {0, 1, g},
                           {0, -1, -g}, {0, 1, -g}, {g, 0, -1},  {g, 0, 1},  {-g, 0, -1}, {-g, 0, 1}};
  for (vec3& p : points) p = glm::normalize(p);
  std::vector<int> corners{0, 11, 5,  0, 5,  1, 0, 1, 7, 0, 7,  10, 0, 10, 11, 1, 5, 9, 5, 11,
                           4, 11, 10, 2, 10, 7, 6, 7, 1, 8, 3,  9,  4, 3,  4,  2, 3, 2, 6, 3,
                           6, 8,  3,  8, 9,  4, 9, 5, 2, 4, 11, 6,  2, 10, 8,  6, 7, 9, 8, 1};
  for (int level = 0; level < sphere.detail; ++level) {
    std::map<std::pair<int, int>, int> middles;
    const auto middle = [&](int a, int b) {
      const auto [found, isNew] = middles.try_emplace(std::minmax(a, b), static_cast<int>(points.size()));
      if (isNew) {
        points.push_back(
            glm::normalize(points[static_cast<std::size_t>(a)] + points[static_cast<std::size_t>(b)]));
      }
      return found->second;
    };
    std::vector<int> finer;
    for (std::size_t i = 0; i < corners.size(); i += 3) {
      const int a = corners[i], b = corners[i + 1], c = corners[i + 2];
      const int ab = middle(a, b), bc = middle(b, c), ca = middle(c, a);
      finer.insert(finer.end(), {a, ab, ca, b, bc, ab, c, ca, bc, ab, bc, ca});
    }
    corners = std::move(finer);
  }

  const vec3 half = sphere.size * 0.5f, center(0, half.y, 0);
  Begin(center - half, center + half);
  const std::uint32_t base = seed_ += 31;
  for (std::size_t i = 0; i < points.size(); ++i) {
    const float off = (Scattered(base * 131u + static_cast<std::uint32_t>(i)) - 0.5f) * 2 * sphere.jag;
    points[i] = points[i] * (1 + off) * half + center;
  }
  for (std::size_t i = 0; i < corners.size(); i += 3) {
    const vec3 a = points[static_cast<std::size_t>(corners[i])];
    vec3 b = points[static_cast<std::size_t>(corners[i + 1])],
         c = points[static_cast<std::size_t>(corners[i + 2])];
    if (glm::dot(glm::cross(b - a, c - a), (a + b + c) / 3.0f - center) < 0) std::swap(b, c);
    Triangle(a, b, c, NextShade());
  }
}

void ShapeBuilder::Add(const ShapePrism& prism) {
  const std::vector<vec2> foot = Counterclockwise(RoundCorners(prism.outline, prism.round));
  if (foot.size() < 3) return;
  const std::vector<vec2> top = prism.bevel > 0 ? Inset(foot, prism.bevel) : foot;
  vec2 low = foot[0], high = foot[0];
  for (const vec2 p : foot) {
    low = glm::min(low, p);
    high = glm::max(high, p);
  }
  Begin(At(low, 0), At(high, prism.height));
  const float edge = prism.height - prism.bevel * 0.6f;
  for (std::size_t i = 0; i < foot.size(); ++i) {
    const std::size_t j = (i + 1) % foot.size();
    Quad(At(foot[i], edge), At(foot[j], edge), At(foot[j], 0), At(foot[i], 0));
    if (prism.bevel > 0) {
      Quad(At(top[i], prism.height), At(top[j], prism.height), At(foot[j], edge), At(foot[i], edge));
    }
  }
  for (const auto& [a, b, c] : Triangulate(top)) {
    Triangle(At(top[a], prism.height), At(top[c], prism.height), At(top[b], prism.height), 1);
  }
}

void ShapeBuilder::Add(const ShapePath& path) {
  const std::vector<vec2> line = SmoothLine(path.points);
  if (line.size() < 2) return;
  vec2 low = line[0], high = line[0];
  for (const vec2 p : line) {
    low = glm::min(low, p);
    high = glm::max(high, p);
  }
  Begin(At(low - path.width, 0), At(high + path.width, path.height));
  const auto beside = [&line](std::size_t i, float offset) {
    const vec2 way = glm::normalize(line[std::min(i + 1, line.size() - 1)] - line[i ? i - 1 : 0]);
    return line[i] + vec2(-way.y, way.x) * offset;
  };
  const float vary = std::exchange(style.vary, 0.0f), inner = path.width / 2 - path.bevel,
              outer = path.width / 2;
  for (std::size_t i = 0; i + 1 < line.size(); ++i) {
    const auto strip = [&](float left, float leftY, float right, float rightY) {
      Quad(At(beside(i, left), leftY), At(beside(i + 1, left), leftY), At(beside(i + 1, right), rightY),
           At(beside(i, right), rightY));
    };
    strip(inner, path.height, -inner, path.height);
    if (path.bevel <= 0) continue;
    strip(outer, 0, inner, path.height);
    strip(-inner, path.height, -outer, 0);
  }
  style.vary = vary;
}

void ShapeBuilder::Add(const ShapeField& field) {
  const int columns = static_cast<int>(field.size.x / field.cell),
            rows = static_cast<int>(field.size.y / field.cell);
  const Style whole = style;
  Begin(At(field.size * -0.5f, 0), At(field.size * 0.5f, 0));
  const auto at = [&field](int x, int z) {
    const std::uint32_t key =
        static_cast<std::uint32_t>(x) * 7919u + static_cast<std::uint32_t>(z) * 104729u + 5u;
    const vec2 off = (vec2(Scattered(key), Scattered(key + 1)) - 0.5f) * 0.6f;
    return At((vec2(x, z) + off) * field.cell - field.size * 0.5f, -field.bump * Scattered(key + 3));
  };
  const auto facet = [&](vec3 a, vec3 b, vec3 c) {
    const vec2 middle = vec2(a.x + b.x + c.x, a.z + b.z + c.z) / 3.0f / field.patch;
    const float patch = Noise(middle) * 0.65f + Noise(vec2(middle.y, middle.x) * 2.7f) * 0.35f;
    style.foot = style.top = Mix(whole.foot, whole.top, glm::smoothstep(0.38f, 0.62f, patch));
    Triangle(a, b, c, NextShade());
  };
  for (int x = 0; x < columns; ++x) {
    for (int z = 0; z < rows; ++z) {
      const vec3 a = at(x, z), b = at(x + 1, z), c = at(x + 1, z + 1), d = at(x, z + 1);
      if ((x + z) % 2) {
        facet(d, c, b);
        facet(d, b, a);
      } else {
        facet(d, c, a);
        facet(c, b, a);
      }
    }
  }
  style = whole;
}

}  // namespace engine
