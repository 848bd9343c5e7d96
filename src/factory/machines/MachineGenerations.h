#pragma once
#include <cstdint>
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "utility/runtime/IGalleryItemProvider.h"

class MachineGeneration;

/// Where the works of a machine stand, one of its templates at a time.
class MachineGenerations : public engine::Component {
  DESCRIBED(MachineGenerations, engine::Component)

 public:
  std::vector<engine::Ref<MachineGeneration>> GenerationTemplates;  // by the stage of its evolution
  /// Works that somebody has put here. The machine notes those that SpawnGeneration makes, and has them made
  /// anew each time.
  engine::Ref<MachineGeneration> CurrentGeneration;

  /// Those of the model take the place of the authored ones, if it has any.
  void SetDynamicGenerations(const std::vector<MachineGeneration*>& generations);
  void Setup() { ClearGeneration(); }
  void ClearGeneration();
  std::int32_t CurrentIndex() const { return currentIndex_; }  // the last that was asked for, or -1
  bool IsAtGeneration(std::int32_t index) const { return CurrentGeneration && currentIndex_ == index; }
  /// Stages outside the list count as the first or the last one. Null without a template.
  MachineGeneration* SpawnGeneration(std::int32_t index);
  /// Its templates, as items of one group.
  void AppendTo(std::vector<ElbrinExtra::GalleryItem>& items, const std::string& group) const;

 private:
  std::int32_t currentIndex_ = -1;
};
