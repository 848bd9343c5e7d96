#pragma once
#include <functional>
#include <vector>

#include "engine/reflect/Member.h"
#include "utility/core/OrderedMap.h"

namespace engine {
inline bool operator==(Seen a, Seen b) { return a.object == b.object && a.type == b.type; }
}  // namespace engine
template <> struct std::hash<engine::Seen> {
  std::size_t operator()(engine::Seen seen) const { return std::hash<const void*>()(seen.object); }
};

namespace ElbrinExtra {

/// A field, or one element of the list in a field, that a walk has found.
struct FoundField {
  engine::Seen owner;
  engine::Accessor fieldInfo;
  std::int32_t arrayIndex;  // -1 for the field itself
  void* value;              // may be null
};

/// Walks from an object through all described fields, and enters each object and record once, unless
/// `childPredicate` refuses it. Finds the fields that are declared as `wanted` or as something that derives
/// from it, and tells of each owner, in the order in which they were entered, also when it has none.
OrderedMap<engine::Seen, std::vector<FoundField>> FindFields(
    engine::Seen root, const engine::Type& wanted,
    const std::function<bool(engine::Seen)>& childPredicate = {});

/// All V that an object leads to:
///
///   FieldTraversal<AssetSelector>(engine::See(*world)).Traverse([](AssetSelector& s) { s.Invalidate(); });
///
/// It holds the addresses that it found: use it before any of them can change.
template <class V> class FieldTraversal {
 public:
  struct Entry {
    engine::Seen owner;
    engine::Accessor fieldInfo;
    std::int32_t arrayIndex;
    V* value;
  };

  using Predicate = std::function<bool(engine::Seen)>;
  using Dictionary = OrderedMap<engine::Seen, std::vector<Entry>>;

  explicit FieldTraversal(engine::Seen root, const Predicate& childPredicate = {}) {
    for (const auto& [owner, fields] : FindFields(root, engine::TypeOf<V>(), childPredicate)) {
      AddTo(entries_, fields);
    }
  }

  /// The entries of each object that was entered, also of those without any.
  static Dictionary FindTraverse(engine::Seen o, const Predicate& childPredicate = {}) {
    Dictionary dict;
    FindTraverseRecursive(o, dict, childPredicate);
    return dict;
  }
  /// The same for one more object; whatever `dict` knows already isn't entered again.
  static void FindTraverseRecursive(engine::Seen o, Dictionary& dict, const Predicate& childPredicate = {}) {
    if (dict.Contains(o)) return;
    const auto isNew = [&](engine::Seen child) {
      return !dict.Contains(child) && (!childPredicate || childPredicate(child));
    };
    for (const auto& [owner, fields] : FindFields(o, engine::TypeOf<V>(), isNew)) AddTo(dict[owner], fields);
  }

  /// Owner by owner as they were entered, and in the order of their fields.
  const std::vector<Entry>& GetEntries() const { return entries_; }
  std::vector<V*> GetValues() const {
    std::vector<V*> values;
    for (const Entry& entry : entries_) values.push_back(entry.value);
    return values;
  }
  std::int32_t Count() const { return static_cast<std::int32_t>(entries_.size()); }
  /// Passes over what is null.
  template <class F> void Traverse(F&& action) const {
    for (const Entry& entry : entries_) {
      if (entry.value) action(*entry.value);
    }
  }
  template <class F> void TraverseEntries(F&& action) const {
    for (const Entry& entry : entries_) action(entry);
  }

 private:
  static void AddTo(std::vector<Entry>& entries, const std::vector<FoundField>& fields) {
    for (const FoundField& found : fields) {
      entries.push_back({found.owner, found.fieldInfo, found.arrayIndex, static_cast<V*>(found.value)});
    }
  }

  std::vector<Entry> entries_;
};

}  // namespace ElbrinExtra
