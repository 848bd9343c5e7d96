#include "utility/runtime/FieldTraversal.h"

#include <algorithm>
#include <utility>

#include "engine/reflect/ValueAccess.h"
#include "utility/runtime/MemberLists.h"

using namespace engine;

namespace ElbrinExtra {
namespace {

class Walk {
 public:
  Walk(const Type& wanted, const std::function<bool(Seen)>& childPredicate)
      : wanted_(wanted), childPredicate_(childPredicate) {}

  /// Long chains of objects are common, so those to enter stand in a list of their own: the next one last.
  OrderedMap<Seen, std::vector<FoundField>> Run(Seen root) {
    open_.push_back(root);
    while (!open_.empty()) {
      const Seen next = open_.back();
      open_.pop_back();
      const bool isRoot = found_.empty();
      if (!next.object || !next.type) continue;
      if (!isRoot && childPredicate_ && !childPredicate_(next)) continue;
      if (!found_.Contains(next)) Enter(next);
    }
    return std::move(found_);
  }

 private:
  void Enter(Seen owner) {
    const std::size_t before = open_.size();
    for (const Accessor& field :
         ReflectionUtils::GetAllFields_Cached(owner.type, ReflectionUtils::CommonFlags, true)) {
      void* place = static_cast<char*>(field.Owner(owner)) + field->offset;
      Visit({owner, field, -1, nullptr}, *field->access, place);
    }
    std::reverse(open_.begin() + before, open_.end());
    found_[owner] = std::exchange(fields_, {});
  }

  void Visit(FoundField at, const ValueAccess& access, void* place) {
    if (access.list) {
      const bool isOptional = access.kind == ValueKind::Optional;
      for (std::size_t i = 0; i < access.list->count(place); ++i) {
        if (!isOptional) at.arrayIndex = static_cast<std::int32_t>(i);
        Visit(at, *access.element, access.list->at(place, i));
      }
    } else if (access.dictionary) {
      VisitDictionary(at, access, place);
    } else {
      const Seen target = TargetOf(access, place);
      if (access.type().Is(wanted_)) {
        if (target.object) at.value = target.type->Cast(const_cast<void*>(target.object), wanted_);
        fields_.push_back(at);
      }
      const ValueKind kind = target.object ? target.type->Kind() : ValueKind::Nothing;
      if (kind == ValueKind::Object || kind == ValueKind::Struct) open_.push_back(target);
    }
  }

  void VisitDictionary(const FoundField& at, const ValueAccess& access, void* place) {
    struct Context {
      Walk* walk;
      FoundField at;
      const ValueAccess& access;
    } context{this, at, access};
    access.dictionary->each(place, &context, [](void* c, const void* key, const void* value) {
      auto& [walk, at, access] = *static_cast<Context*>(c);
      ++at.arrayIndex;
      walk->Visit(at, *access.dictionary->key, const_cast<void*>(key));
      walk->Visit(at, *access.element, const_cast<void*>(value));
    });
  }

  /// What stands in the field, or what the field refers to.
  static Seen TargetOf(const ValueAccess& access, void* place) {
    const bool refers =
        access.kind == ValueKind::Object || access.kind == ValueKind::Shared || access.kind == ValueKind::Any;
    if (!refers) return {place, &access.type()};
    Value value;
    access.Read(place, value);
    return value.See();
  }

  const Type& wanted_;
  const std::function<bool(Seen)>& childPredicate_;
  std::vector<Seen> open_;
  std::vector<FoundField> fields_;  // of the object that is being entered
  OrderedMap<Seen, std::vector<FoundField>> found_;
};

}  // namespace

OrderedMap<Seen, std::vector<FoundField>> FindFields(Seen root, const Type& wanted,
                                                     const std::function<bool(Seen)>& childPredicate) {
  return Walk(wanted, childPredicate).Run(root);
}

}  // namespace ElbrinExtra
