#include "screens/ads/VideoCard.h"

#include <algorithm>
#include <cmath>

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/reflect/Describe.h"
#include "engine/reflect/Shared.h"
#include "engine/time/FrameTime.h"
#include "services/ads/VideoCardData.h"

DESCRIBE(VideoCard) {
  type.Field<&VideoCard::seconds>("seconds");
  type.Field<&VideoCard::films>("films");
  type.Field<&VideoCard::left>("left");
  type.Field<&VideoCard::ring>("ring");
  type.Method<&VideoCard::Close>("Close");
}

void VideoCard::OnBeginShow(const engine::Value& data, bool /*animated*/) {
  data_ = engine::Shared<VideoCardData>(data);
  shownFor_ = 0;
  for (std::size_t i = 0; i < films.size(); ++i) films[i]->SetActive(i == nextFilm_);
  nextFilm_ = (nextFilm_ + 1) % std::max<std::size_t>(films.size(), 1);
}

void VideoCard::OnFrame() {
  if (IsDismissing()) return;
  shownFor_ = std::min(shownFor_ + engine::Time().realDelta, seconds);
  ring->SetFillAmount(1 - shownFor_ / seconds);
  left->SetText(std::to_string(static_cast<int>(std::ceil(seconds - shownFor_))));
  if (shownFor_ >= seconds) Close();
}

bool VideoCard::HandleEscape() {
  Close();
  return true;
}

void VideoCard::Tell() {
  if (const auto data = std::exchange(data_, nullptr)) data->onClosed(shownFor_ >= seconds);
}
