#pragma once
#include <iosfwd>
#include <memory>
#include <stdexcept>

#include "services/persistence/PersistentData.h"

namespace Corvane {

using PersistentRecord = AbstractPersistentData<std::string, PersistentValue>;

/// The file is whole, but this program is too old for it.
struct NewerVersionError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// A form in which a save tree is written to a file.
class ISerializer {
 public:
  virtual ~ISerializer() = default;
  virtual void Serialize(const PersistentRecord& data, std::ostream& stream) const = 0;
  /// Throws when the stream cannot be read. Null when it can, but holds something else than a save tree.
  virtual std::shared_ptr<PersistentData> Deserialize(std::istream& stream) const = 0;

  /// Nodes within nodes: more is refused, so that no file can exhaust the stack.
  static constexpr int kMaxDepth = 100;

 protected:
  static std::string ReadAll(std::istream& stream);
};

}  // namespace Corvane
