#pragma once
#include <functional>
#include <vector>

#include "engine/reflect/Member.h"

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
/// from it.
std::vector<FoundField> FindFields(engine::Seen root, const engine::Type& wanted,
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

  explicit FieldTraversal(engine::Seen root, const std::function<bool(engine::Seen)>& childPredicate = {}) {
    for (const FoundField& found : FindFields(root, engine::TypeOf<V>(), childPredicate)) {
      entries_.push_back({found.owner, found.fieldInfo, found.arrayIndex, static_cast<V*>(found.value)});
    }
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
  std::vector<Entry> entries_;
};

}  // namespace ElbrinExtra
