#include "ui/framework/BlockUI.h"

#include "engine/reflect/Describe.h"

DESCRIBE(BlockUI) { type.Property<&BlockUI::IsBlocking>("IsBlocking"); }

void BlockUI::RegisterBlocker(const std::string& blocker) {
  blockers_.insert(blocker);
  TriggerChanged(-1);
}

void BlockUI::UnregisterBlocker(const std::string& blocker) {
  blockers_.erase(blocker);
  TriggerChanged(-1);
}
