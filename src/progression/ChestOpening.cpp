#include "progression/ChestOpening.h"

#include "app/world/LifecycleHelper.h"
#include "progression/Chest.h"
#include "progression/ChestRewards.h"

ChestOpening::Opened ChestOpening::OpenOne(Chest& chest) {
  chest.Setup();
  chest.TakeFromBatch();
  const bool isLast = chest.ClosedInBatch() < 1;
  if (isLast) chest.Prepare();
  Opened opened{&chest, chest.ChestRewards()};
  for (const auto& reward : opened.rewards) reward->Receive();
  if (isLast) chest.InactivateChest();
  return opened;
}

void ChestOpening::Open(Chest& chest, int count) {
  chest.AddToBatch(count);
  const bool shows = screen_.Get();
  if (shows && !isShowing_) {
    isShowing_ = true;
    batch_ = &chest;
    return Show(OpenOne(chest));
  }
  for (int i = 0; i < count && chest.ClosedInBatch() > 0; ++i) {
    Opened opened = OpenOne(chest);
    if (shows) waiting_.push_back(std::move(opened));
  }
}

void ChestOpening::ShowNext() {
  Opened next;
  if (batch_ && batch_->ClosedInBatch() > 0) {
    next = OpenOne(*batch_);
    LifecycleHelper::RequestSave(SaveRequestSource::ReceiveChest);
  } else if (!waiting_.empty()) {
    next = std::move(waiting_.front());
    waiting_.pop_front();
  } else {
    return Close();
  }
  Show(next);
}

void ChestOpening::Show(const Opened& opened) {
  if (screen_ && opened.chest) screen_->ShowChest(*opened.chest, opened.rewards);
}

int ChestOpening::CountLeft() const {
  return (batch_ ? batch_->ClosedInBatch() : 0) + static_cast<int>(waiting_.size());
}

void ChestOpening::Close() {
  const bool wasShowing = std::exchange(isShowing_, false);
  waiting_.clear();
  if (Chest* batch = std::exchange(batch_, {}).Get()) batch->ReturnBatch();
  if (screen_ && wasShowing) screen_->HideChest();
}
