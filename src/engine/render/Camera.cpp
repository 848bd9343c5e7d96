#include "engine/render/Camera.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/platform/Screen.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Device.h"
#include "engine/render/RenderWorld.h"
#include "engine/scene/SceneObject.h"

namespace engine {

DESCRIBE(Camera) {
  type.Field<&Camera::orthographic>("orthographic");
  type.Field<&Camera::orthographicSize>("orthographicSize");
  type.Field<&Camera::fieldOfView>("fieldOfView");
  type.Field<&Camera::nearPlane>("nearPlane");
  type.Field<&Camera::farPlane>("farPlane");
  type.Field<&Camera::aspect>("aspect");
  type.Field<&Camera::shift>("shift");
  type.Field<&Camera::viewport>("viewport");
  type.Field<&Camera::depth>("depth");
  type.Field<&Camera::layers>("layers");
  type.Field<&Camera::clear>("clear");
  type.Field<&Camera::background>("background");
  type.Field<&Camera::target>("target");
  type.Field<&Camera::effect>("effect");
}

void Camera::OnEnable() { RenderWorld::Current().cameras.push_back(this); }
void Camera::OnDisable() { std::erase(RenderWorld::Current().cameras, this); }

Camera* Camera::Main() {
  Camera* main = nullptr;
  for (Camera* camera : RenderWorld::Current().cameras) {
    if (!camera->target && (!main || camera->depth < main->depth)) main = camera;
  }
  return main;
}

glm::ivec2 Camera::TargetSize() const {
  if (const Texture* texture = target.Get()) return {texture->Width(), texture->Height()};
  return {Screen::Current().width, Screen::Current().height};
}

float Camera::Aspect() const {
  if (aspect > 0) return aspect;
  const glm::vec2 size = glm::vec2(TargetSize()) * viewport.Size();
  return size.y > 0 ? size.x / size.y : 1;
}

const View& Camera::GetView() const {
  const Lens lens{Owner().Position(), Owner().Rotation(), orthographic,
                  orthographicSize,   fieldOfView,        nearPlane,
                  farPlane,           Aspect(),           shift};
  if (seenThrough_ != lens) {
    static std::uint32_t views = 0;
    seenThrough_ = lens;
    view_ = FindView();
    viewNumber_ = ++views;
  }
  return view_;
}

std::uint32_t Camera::ViewNumber() const {
  GetView();
  return viewNumber_;
}

View Camera::FindView() const {
  View v;
  v.eye = Owner().Position();
  v.view = glm::lookAtLH(v.eye, v.eye + Owner().Forward(), Owner().Up());
  if (orthographic) {
    const float y = orthographicSize, x = y * Aspect();
    v.projection = glm::orthoLH_NO(-x, x, -y, y, nearPlane, farPlane);
    v.projection[3] += glm::vec4(shift, 0, 0);
  } else {
    v.projection = glm::perspectiveLH_NO(glm::radians(fieldOfView), Aspect(), nearPlane, farPlane);
    v.projection[2] += glm::vec4(shift, 0, 0);
  }
  return v;
}

glm::vec3 Camera::WorldToViewport(glm::vec3 point) const {
  const View& v = GetView();
  const glm::vec4 seen = v.view * glm::vec4(point, 1), clip = v.projection * seen;
  return {clip.x / clip.w * 0.5f + 0.5f, clip.y / clip.w * 0.5f + 0.5f, seen.z};
}

glm::vec3 Camera::ViewportToWorld(glm::vec3 point) const {
  const View& v = GetView();
  const float w = orthographic ? 1 : point.z;
  const glm::vec2 clip = (glm::vec2(point) * 2.0f - 1.0f) * w;
  // The projection only scales and shifts x and y.
  const glm::vec2 moved = orthographic ? glm::vec2(v.projection[3]) : glm::vec2(v.projection[2]) * point.z;
  const glm::vec2 seen = (clip - moved) / glm::vec2(v.projection[0][0], v.projection[1][1]);
  return glm::vec3(glm::inverse(v.view) * glm::vec4(seen, point.z, 1));
}

glm::vec3 Camera::ViewportToScreen(glm::vec3 point) const {
  return glm::vec3((viewport.Position() + glm::vec2(point) * viewport.Size()) * glm::vec2(TargetSize()),
                   point.z);
}

glm::vec3 Camera::ScreenToViewport(glm::vec3 point) const {
  return glm::vec3((glm::vec2(point) / glm::vec2(TargetSize()) - viewport.Position()) / viewport.Size(),
                   point.z);
}

Ray Camera::ViewportRay(glm::vec2 point) const {
  const glm::vec3 from = ViewportToWorld({point, nearPlane}), to = ViewportToWorld({point, farPlane});
  return {from, glm::normalize(to - from)};
}

Ray Camera::ScreenRay(glm::vec2 point) const { return ViewportRay(glm::vec2(ScreenToViewport({point, 0}))); }

void Camera::DrawTo(Texture& texture) {
  const Ref<Texture> before = std::exchange(target, &texture);
  RenderWorld& world = RenderWorld::Current();
  world.Update();
  if (Device* device = Device::Current()) {
    DrawList list;
    world.See(*this, list);
    device->Draw(list);
  }
  target = before;
}

}  // namespace engine
