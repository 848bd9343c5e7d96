/*
 * Shows one of several films for a set number of seconds and reports through onClosed whether that
 * time was reached. OnFrame adds up real time and drives the ring and the countdown. Dismissal and
 * destruction both go through Tell, which empties data_ first and so answers once per showing.
 */
#include "screens/ads/VideoCard.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Random.h"
#include "engine/canvas/CanvasGroup.h"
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
  const auto count = static_cast<std::int32_t>(films.size());
  // With three films and film_ at 2, (2 + 1) % 3 leads back to 0. The max keeps the divisor from
  // being zero when the list is empty.
  film_ = film_ < 0 ? engine::Random::Shared().Range(0, count) : (film_ + 1) % std::max(count, 1);
  for (std::int32_t i = 0; i < count; ++i) films[static_cast<std::size_t>(i)]->SetActive(i == film_);
}

void VideoCard::OnFrame() {
  // Without this, a card whose time is over would call Close again on each frame of its dismissal.
  if (IsDismissing()) return;
  // The clamp lets the time end at exactly seconds, so the ring stops at 0 and the comparison in
  // Tell holds.
  shownFor_ = std::min(shownFor_ + engine::Time().realDelta, seconds);
  ring->SetFillAmount(1 - shownFor_ / seconds);
  // Rounded up: 7.2 seconds left read as 8, and 0 appears only at the end.
  left->SetText(std::to_string(static_cast<int>(std::ceil(seconds - shownFor_))));
  if (shownFor_ >= seconds) Close();
}

bool VideoCard::HandleEscape() {
  Close();
  return true;
}

/// Who presses the cross as it ends means nothing that lies below: it catches touches until it has gone.
void VideoCard::OnBeginDismiss(bool /*animated*/, float /*duration*/) {
  Owner().Get<engine::CanvasGroup>()->SetBlocksHits(true);
  Tell();
}

void VideoCard::Tell() {
  if (const auto data = std::exchange(data_, nullptr)) data->onClosed(shownFor_ >= seconds);
}
