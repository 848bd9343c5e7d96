#include "model/idlekit/ParametersBlueprint.h"

#include <algorithm>
#include <stdexcept>

#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "utility/runtime/GUIDAttribute.h"

namespace ElbrinExtra::Idle {

DESCRIBE(ParametersBlueprintEntry) {
  type.Field<&ParametersBlueprintEntry::label>("label");
  type.Field<&ParametersBlueprintEntry::guid>("guid").With<GUIDAttribute>();
  type.Field<&ParametersBlueprintEntry::type>("type");
  type.Field<&ParametersBlueprintEntry::hasConstant>("hasConstant");
  type.Field<&ParametersBlueprintEntry::constant>("constant");
  type.Field<&ParametersBlueprintEntry::references>("references");
}
DESCRIBE(ParametersBlueprint) { type.Field<&ParametersBlueprint::entries>("entries"); }

std::shared_ptr<AParameter> ParametersBlueprintEntry::Create() const {
  const auto made = ParameterTypeExt::CreateInstance(type);
  if (!made) return nullptr;
  made->name = label;
  if (auto* combiner = dynamic_cast<AParameterCombiner*>(made.get())) {
    if (hasConstant) combiner->AddParam(engine::Make<Parameter>(constant));
  } else {
    made->SetValue(constant);
  }
  return made;
}

ParametersBlueprintEntry ParametersBlueprintEntry::Duplicate(bool sameGUID) const {
  ParametersBlueprintEntry copy = *this;
  if (!sameGUID) copy.guid = GUIDAttribute::Generate();
  return copy;
}

std::vector<std::string> ParametersBlueprint::Labels() const {
  std::vector<std::string> labels;
  for (const auto& entry : entries) labels.push_back(entry.label);
  return labels;
}

std::shared_ptr<ParameterPack> ParametersBlueprint::Create() const {
  std::vector<std::shared_ptr<AParameter>> made;
  for (const auto& entry : entries) made.push_back(entry.Create());

  const auto pack = std::make_shared<ParameterPack>();
  for (std::size_t i = 0; i < entries.size(); ++i) {
    const auto& [references, label] = std::tie(entries[i].references, entries[i].label);
    if (auto* combiner = dynamic_cast<AParameterCombiner*>(made[i].get())) {
      for (std::size_t j = 0; j < entries.size(); ++j) {
        const bool isMeant =
            std::find(references.begin(), references.end(), entries[j].guid) != references.end();
        if (isMeant) combiner->AddParam(made[j]);
      }
    }
    if (label.find_first_not_of(" \t\r\n") == std::string::npos) continue;
    if (pack->paramDict.Contains(label)) {
      engine::LogError("DUPLICATE PARAMETER LABEL", this);
      throw std::invalid_argument("Two parameters are named " + label);
    }
    pack->paramDict[label] = made[i];
  }
  return pack;
}

}  // namespace ElbrinExtra::Idle
