#pragma once
#include <set>
#include <string>

#include "ui/framework/IDataProvider.h"
#include "utility/runtime/SingletonMono.h"

/// Why the player has to wait at this moment. Whoever asks for an answer from elsewhere registers a text of
/// his own until it has come.
class BlockUI : public ElbrinExtra::SingletonMono<BlockUI>, public Corvane::IDataProvider {
  DESCRIBED(BlockUI, engine::Component, Corvane::IDataProvider)

 public:
  void RegisterBlocker(const std::string& blocker);
  void UnregisterBlocker(const std::string& blocker);
  const std::set<std::string>& Blockers() const { return blockers_; }
  bool IsBlocking() const { return !blockers_.empty(); }

  const engine::Type* GetDataType() const override { return &TypeObject(); }
  engine::Value GetData() const override { return this; }

 private:
  std::set<std::string> blockers_;
};
