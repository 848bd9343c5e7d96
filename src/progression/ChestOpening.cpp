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
  LifecycleHelper::RequestSave(SaveRequestSource::ReceiveChest);
  if (isLast) chest.InactivateChest();
  return opened;
}

void ChestOpening::Open(Chest& chest, int count) {
  const bool shows = screen_.Get();
  if (shows && !isShowing_) {
    isShowing_ = true;
    batch_ = &chest;
    ShowNext();
    return;
  }
  for (int i = 0; i < count && chest.ClosedInBatch() > 0; ++i) {
    Opened opened = OpenOne(chest);
    if (shows) waiting_.push_back(std::move(opened));
  }
}

bool ChestOpening::ShowNext() {
  Opened next;
  if (batch_ && batch_->ClosedInBatch() > 0) {
    next = OpenOne(*batch_);
  } else if (!waiting_.empty()) {
    next = std::move(waiting_.front());
    waiting_.pop_front();
  } else {
    isShowing_ = false;
    return false;
  }
  if (screen_ && next.chest) screen_->ShowChest(*next.chest, next.rewards);
  return true;
}

void ChestOpening::Close() {
  isShowing_ = false;
  waiting_.clear();
  if (Chest* batch = std::exchange(batch_, {}).Get()) batch->ReturnBatch();
}
