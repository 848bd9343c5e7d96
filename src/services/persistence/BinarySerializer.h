#pragma once
#include "services/persistence/ISerializer.h"

/// The compact form in which the game keeps its progress. A checksum over the whole file finds any damage.
class BinarySerializer : public Corvane::ISerializer {
 public:
  void Serialize(const Corvane::PersistentRecord& data, std::ostream& stream) const override;
  std::shared_ptr<Corvane::PersistentData> Deserialize(std::istream& stream) const override;
};
