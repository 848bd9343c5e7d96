#include "utility/presentation/ObjectPicture.h"

#include <algorithm>

#include "engine/animation/AnimationClip.h"
#include "engine/base/Vectors.h"
#include "engine/content/Instantiate.h"
#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Device.h"
#include "engine/render/Lights.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/RenderWorld.h"
#include "engine/render/ScalableImage.h"
#include "engine/scene/Runtime.h"
#include "utility/presentation/PreviewGenerator.h"
#include "utility/presentation/TextureUtils.h"
#include "utility/runtime/DummyMono.h"

using namespace engine;

namespace ElbrinExtra {

DESCRIBE(ObjectPicture) {
  type.Field<&ObjectPicture::subject>("subject");
  type.Field<&ObjectPicture::view>("view");
  type.Field<&ObjectPicture::clip>("clip");
  type.Field<&ObjectPicture::moment>("moment");
  type.Field<&ObjectPicture::size>("size");
}

namespace {

constexpr float kSharpness = 2;       // pixels for each unit
constexpr float kTurnOfCameras = 38;  // in the worlds, in degrees

Sun* CurrentSun() {
  const auto& suns = RenderWorld::Current().suns;
  return suns.empty() ? nullptr : suns.back();
}

/// Has the sun shine into a picture as it does into the view of the world.
class SunTurner {
 public:
  SunTurner(Sun& sun, float pitch) : sun_(sun.Owner()), before_(sun_.Rotation()) {
    sun_.SetRotation(glm::inverse(FromEuler({pitch, kTurnOfCameras, 0})) * before_);
  }
  ~SunTurner() { sun_.SetRotation(before_); }
  SunTurner(const SunTurner&) = delete;

 private:
  SceneObject& sun_;
  const glm::quat before_;
};

}  // namespace

class ObjectPicture::Taken final : public ScalableImage {
 public:
  explicit Taken(std::shared_ptr<Texture> texture) : texture_(std::move(texture)) {}
  glm::vec2 Size() const override { return glm::vec2(texture_->Width(), texture_->Height()) / kSharpness; }
  void DrawTo(Texture& texture) const override { TextureUtils::DrawScaled(*texture_, texture); }
  Texture* GetTexture() const { return texture_.get(); }

 private:
  std::shared_ptr<Texture> texture_;
};

/// Takes the pictures that somebody waits for, one in each frame.
class ObjectPicture::Photographer {
 public:
  void Ask(const ObjectPicture& picture) {
    if (!host_) {
      host_ = DummyMono::CreateHost("Pictures", {});
      host_->StartRoutine(Work());
    }
    const Ref<const ObjectPicture> one(&picture);
    if (std::find(waiting_.begin(), waiting_.end(), one) == waiting_.end()) waiting_.push_back(one);
  }
  std::size_t Waiting() const { return waiting_.size(); }

 private:
  Routine Work() {
    for (;;) {
      co_await NextFrame();
      co_await Until([this] { return !waiting_.empty(); });
      const Ref<const ObjectPicture> next = waiting_.front();
      waiting_.erase(waiting_.begin());
      if (next) detail::Guard("taking a picture", next.Get(), [next] { next->Take(); });
    }
  }

  std::vector<Ref<const ObjectPicture>> waiting_;
  Ref<DummyMono> host_;
};

std::size_t ObjectPicture::Waiting() { return Static<Photographer>().Waiting(); }

ObjectPicture::ObjectPicture() = default;
ObjectPicture::~ObjectPicture() = default;

Texture* ObjectPicture::GetTexture() const { return taken_ ? taken_->GetTexture() : nullptr; }

const ScalableImage* ObjectPicture::Drawing() const {
  const Sun* light = CurrentSun();
  if (light && light_.Get() != light && Device::Current()) Static<Photographer>().Ask(*this);
  return taken_.get();
}

/// A copy of which only the shapes are left.
SceneObject* ObjectPicture::Pose() const {
  SceneObject* copy = InstantiateAsleep(*subject);
  for (Component* component : copy->GetAllInChildren<Component>(true)) {
    if (auto* shape = dynamic_cast<MeshRenderer*>(component)) {
      shape->SetContactShadow(0);
    } else {
      Destroy(component);
    }
  }
  if (clip) clip->Sample(*copy, moment);
  copy->SetRotation(glm::inverse(FromEuler(view)));
  copy->SetActive(true);
  return copy;
}

void ObjectPicture::Take() const {
  Sun* sun = CurrentSun();
  light_ = sun;
  if (!subject || !sun) return;
  PreviewGenerator generator;
  generator.imageFilterMode = FilterMode::Bilinear;
  generator.sizingType = ImageSizeType::Fit;
  generator.width = generator.height = static_cast<int>(size * kSharpness);
  const SunTurner turner(*sun, view.x);
  SceneObject* copy = Pose();
  const auto whole = generator.CreatePreview(copy, false);
  Destroy(copy);
  const auto texture = whole ? TextureUtils::TrimTexture(*whole) : nullptr;
  if (!texture) return;
  taken_ = std::make_unique<Taken>(texture);
  ++revision_;
  changed_();
}

}  // namespace ElbrinExtra
