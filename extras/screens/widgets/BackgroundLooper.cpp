#include "screens/widgets/BackgroundLooper.h"

#include "engine/base/Numbers.h"
#include "engine/content/Instantiate.h"
#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"

DESCRIBE(BackgroundLooper) {
  type.Field<&BackgroundLooper::mover>("mover");
  type.Field<&BackgroundLooper::container>("container");
  type.Method<&BackgroundLooper::Reset>("Reset");
}

void BackgroundLooper::OnWake() {
  const int count = NumImages();
  for (int i = 0; i < count; ++i) AddCopy(i);
  if (count > 0) mover->Owner().SetActive(false);
}

float BackgroundLooper::ScreenWidth() const { return engine::RectTransform::Need(Owner()).Size().x; }
float BackgroundLooper::TotalWidth() const { return mover->ImageWidth() * static_cast<float>(NumImages()); }

/// None of an image without width, which would never cover anything.
int BackgroundLooper::NumImages() const {
  const float screen = ScreenWidth(), image = mover->ImageWidth();
  if (image <= 0) return 0;
  return image > screen ? 2 : engine::ToInt(std::floor(screen / image)) + 2;
}

void BackgroundLooper::AddCopy(int index) {
  engine::RectTransform& bound = engine::RectTransform::Need(Owner());
  BackgroundMover* copy = engine::Instantiate(mover->Owner(), container.Get())->Get<BackgroundMover>();
  copy->Setup(bound);
  const float image = mover->ImageWidth();
  copy->Owner().SetLocalPosition({(image - bound.Size().x) * 0.5f + image * static_cast<float>(index),
                                  mover->Owner().Position().y - container->Position().y, 0});
  copy->OnOutOfScreen.Set<&BackgroundLooper::OnOutOfScreen>(this);
  movers_.emplace_back(copy);
  last_ = copy;
}

void BackgroundLooper::OnOutOfScreen(BackgroundMover& first) {
  first.SetPos({last_->X() + first.ImageWidth(), first.Pos().y, first.Pos().z});
  first.Reset();
  last_ = &first;
  engine::LogDetail(first.Name() + " has left the screen");
}

void BackgroundLooper::Reset() {
  mover->Owner().SetActive(true);
  for (const auto& copy : std::exchange(movers_, {})) Destroy(&copy->Owner());
}
