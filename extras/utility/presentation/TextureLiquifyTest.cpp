#include "utility/presentation/TextureLiquifyTest.h"

#include "engine/base/Numbers.h"
#include "engine/input/Input.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Camera.h"
#include "engine/time/FrameTime.h"
#include "utility/core/LineEquation.h"
#include "utility/core/MathExtensions.h"

namespace ElbrinExtra::Textures {

DESCRIBE(TextureLiquifyTest) {
  type.Field<&TextureLiquifyTest::sr>("sr");
  type.Field<&TextureLiquifyTest::allowMixing>("allowMixing");
  type.Field<&TextureLiquifyTest::pixelSize>("pixelSize");
  type.Field<&TextureLiquifyTest::radius>("radius");
  type.Field<&TextureLiquifyTest::step>("step");
  type.Field<&TextureLiquifyTest::duration>("duration");
  type.Field<&TextureLiquifyTest::lifeCurve>("lifeCurve");
  type.Field<&TextureLiquifyTest::twirling>("twirling");
  type.Field<&TextureLiquifyTest::twirlSpeed>("twirlSpeed");
  type.Field<&TextureLiquifyTest::twirlThreshold>("twirlThreshold");
  type.Field<&TextureLiquifyTest::maxTwirlPoints>("maxTwirlPoints");
}

int TextureLiquifyTest::PixelRadius() const { return engine::ToInt(radius * static_cast<float>(pixelSize)); }

void TextureLiquifyTest::Setup() {
  tex_ = engine::Make<engine::Texture>(pixelSize, pixelSize);
  std::vector<engine::Color32>& pixels = tex_->Change();
  const auto stripe = [this](int i) {
    const float t = 3 * static_cast<float>(i) / static_cast<float>(pixelSize);
    return t - std::floor(t);
  };
  for (int j = 0; j < pixelSize; ++j) {
    for (int i = 0; i < pixelSize; ++i)
      pixels[static_cast<std::size_t>(i + j * pixelSize)] = engine::ToColor32({stripe(i), stripe(j), 0, 1});
  }
  sprite_ = engine::Make<engine::Sprite>();
  sprite_->texture = tex_;
  sprite_->pixelsPerUnit = static_cast<float>(pixelSize);
  if (sr) sr->SetSprite(sprite_);
  liquify_.Writer = std::make_shared<TextureWriter>(pixelSize, pixelSize);
  liquify_.Writer->Read(*tex_);
  liquify_.ColorBlending = allowMixing;
}

void TextureLiquifyTest::OnFrame() {
  if (!tex_) return;
  if (twirling) {
    UpdateTwirlPoints();
    UpdateTwirl();
  }
  UpdateMouse();
}

void TextureLiquifyTest::UpdateMouse() {
  const engine::Finger* finger = engine::Input::Current().Find(0);
  const engine::Camera* camera = engine::Camera::Main();
  if (!finger || !finger->IsDown() || !camera) return lastPoint_.reset();
  const engine::Ray ray = camera->ScreenRay(finger->position);
  const auto place = LineEquation{ray.origin, ray.direction}.EvaluateAt({}, 0, {});
  if (!place) return;
  const glm::vec2 point(place->x, place->z);
  const float way = lastPoint_ ? glm::distance(*lastPoint_, point) : 0;
  if (twirling && step > 0 && way >= step) {
    for (int i = 0; static_cast<float>(i) * step <= way; ++i)
      AddTwirlPoint(glm::mix(*lastPoint_, point, static_cast<float>(i) * step / way));
  } else if (twirling) {
    AddTwirlPoint(point);
  }
  lastPoint_ = point;
}

void TextureLiquifyTest::AddTwirlPoint(glm::vec2 p) {
  const glm::ivec2 pixel = MathExtensions::Floored<2>(p * static_cast<float>(pixelSize));
  std::erase_if(twirlPoints_, [pixel](const TwirlPoint& point) { return point.point == pixel; });
  twirlPoints_.push_back({pixel, 1});
  const auto surplus = static_cast<std::ptrdiff_t>(twirlPoints_.size()) - std::max(maxTwirlPoints, 0);
  if (surplus > 0) twirlPoints_.erase(twirlPoints_.begin(), twirlPoints_.begin() + surplus);
}

void TextureLiquifyTest::UpdateTwirlPoints() {
  const float aged = duration > 0 ? engine::Time().delta / duration : 1;
  for (TwirlPoint& point : twirlPoints_) point.factor -= aged;
  std::erase_if(twirlPoints_, [](const TwirlPoint& point) { return point.factor <= 0; });
}

void TextureLiquifyTest::UpdateTwirl() {
  for (auto point = twirlPoints_.rbegin(); point != twirlPoints_.rend(); ++point) {
    const float amount = twirlSpeed * lifeCurve.Evaluate(point->factor) * engine::Time().delta;
    if (amount >= twirlThreshold) liquify_.Twirl(point->point.x, point->point.y, PixelRadius(), amount);
  }
  liquify_.Writer->Write(*tex_);
}

}  // namespace ElbrinExtra::Textures
