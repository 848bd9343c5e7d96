#pragma once
#include "factory/machines/MachineGroup.h"

/// Knows the works of all chains below its object.
class MachineChainGroup : public engine::Component, public ElbrinExtra::IGalleryItemProvider {
  DESCRIBED(MachineChainGroup, engine::Component, ElbrinExtra::IGalleryItemProvider)

 public:
  const std::vector<engine::Ref<MachineChain>>& Chains() const;
  /// A group for each chain.
  std::vector<ElbrinExtra::GalleryItem> Items() const override;

 private:
  mutable ElbrinExtra::ObjectExtensions::CachedList<MachineChain> chains_;
};
