#pragma once
#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "model/idlekit/ParameterPack.h"

namespace ElbrinExtra::Idle {

/// One parameter of a blueprint.
struct ParametersBlueprintEntry {
  DESCRIBED(ParametersBlueprintEntry)

  std::string label;  // without one, others can use the parameter, but nobody can look it up
  std::string guid;
  ParameterType type = ParameterType::Value;
  bool hasConstant = false;             // what is made of others has the constant among them
  float constant = 0;                   // also the value of a plain parameter
  std::vector<std::string> references;  // the guids of those it is made of

  bool IsValue() const { return type == ParameterType::Value; }
  bool IsEvaluator() const { return !IsValue(); }
  /// Null for an unknown type.
  std::shared_ptr<AParameter> Create() const;
  /// The copy has a guid of its own unless `sameGUID`.
  ParametersBlueprintEntry Duplicate(bool sameGUID) const;
};

/// Says which parameters a pack has, and how they are linked. Packs share nothing.
class ParametersBlueprint : public engine::Asset {
  DESCRIBED(ParametersBlueprint, engine::Asset)

 public:
  std::vector<ParametersBlueprintEntry> entries;

  std::vector<std::string> Labels() const;
  /// Throws when two entries have the same label.
  std::shared_ptr<ParameterPack> Create() const;
};

}  // namespace ElbrinExtra::Idle
