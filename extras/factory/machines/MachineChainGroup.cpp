#include "factory/machines/MachineChainGroup.h"

#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "factory/machines/Machine.h"
#include "factory/machines/MachineGenerations.h"

DESCRIBE(MachineChainGroup) {}

const std::vector<engine::Ref<MachineChain>>& MachineChainGroup::Chains() const {
  return ElbrinExtra::ObjectExtensions::AutoGetAndCache(this, chains_, true);
}

std::vector<ElbrinExtra::GalleryItem> MachineChainGroup::Items() const {
  std::vector<ElbrinExtra::GalleryItem> items;
  int number = 0;
  for (const auto& chain : Chains()) {
    const std::string group = engine::Format("Chain {0}", ++number);
    for (const auto& machine : chain->Machines()) machine->Generations()->AppendTo(items, group);
  }
  return items;
}
