#pragma once
#include <memory>
#include <vector>

#include "ui/framework/IEscapeResponder.h"
#include "ui/framework/popups/Popup.h"

struct VideoCardData;
namespace engine {
class Image;
class Text;
}  // namespace engine

/// An advertisement over the whole screen. It ends by itself when its time is over; who closes it earlier has
/// not seen it. Whatever ends it, who opened it is told.
class VideoCard : public Corvane::Popup, public IEscapeResponder {
  DESCRIBED(VideoCard, Corvane::Popup)

 public:
  float seconds = 8;
  std::vector<engine::Ref<engine::SceneObject>> films;  // they take turns
  engine::Ref<engine::Text> left;
  engine::Ref<engine::Image> ring;

  void Close() { Dismiss(true, 0.4f); }
  bool HandleEscape() override;

  void OnFrame() override;
  void OnDestroy() override { Tell(); }

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;
  void OnBeginDismiss(bool animated, float duration) override;

 private:
  void Tell();

  std::shared_ptr<VideoCardData> data_;
  float shownFor_ = 0;
  std::int32_t film_ = -1;  // drawn for the first time, then one after the other
};
