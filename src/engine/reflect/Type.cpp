#include "engine/reflect/Type.h"

#include <algorithm>
#include <cstring>

#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "engine/reflect/TypeBody.h"

namespace engine {
namespace {

constinit const Registration* lastRegistration = nullptr;

/// Where the last part of a name begins; what stands in template brackets does not count.
std::size_t LastPart(std::string_view name) {
  const std::size_t cut = name.substr(0, name.find('<')).find_last_of(".+");
  return cut == std::string_view::npos ? 0 : cut + 1;
}

std::string NameWithDots(const std::type_info& info) {
  constexpr std::string_view local = "(anonymous namespace).";
  std::string name = TypeName(info);
  for (std::size_t at; (at = name.find(local)) != std::string::npos;) name.erase(at, local.size());
  return name;
}

/// The described classes by their names, in which a dot stands before nested classes as well.
struct Registry {
  std::unordered_map<std::string, const Type*> byName;
  std::unordered_multimap<std::string, std::pair<std::string, const Type*>> byLastPart;
  std::vector<const Type*> all;

  static const Registry& Get() {
    static const auto& registry = *new Registry;
    return registry;
  }

 private:
  Registry() {
    std::vector<std::pair<std::string, const Type*>> types;
    for (auto* r = lastRegistration; r; r = r->next) {
      types.emplace_back(NameWithDots(TypeAccess::Info(r->type)), &r->type);
    }
    std::sort(types.begin(), types.end());
    for (const auto& [name, type] : types) {
      if (!byName.emplace(name, type).second) LogError("Two described types are named " + name);
      byLastPart.emplace(name.substr(LastPart(name)), std::pair(name, type));
      all.push_back(type);
    }
  }
};

}  // namespace

Registration::Registration(const Type& type) : type(type), next(lastRegistration) { lastRegistration = this; }

// ---- names

TypeBody& Type::Body() const {
  constexpr const char* plain[] = {"void",       "bool",       "int",      "long",    "float",
                                   "double",     "text",       "Vector2",  "Vector3", "Vector4",
                                   "Vector2Int", "Vector3Int", "Rotation", "Color"};
  if (body_) return *body_;
  body_ = new TypeBody;  // before the rest, since types may name each other
  std::string& name = body_->fullName;
  if (kind_ <= ValueKind::Color) {
    name = plain[static_cast<int>(kind_)];
  } else if (kind_ == ValueKind::List) {
    name = "List<" + Element()->FullName() + ">";
  } else {
    name = NameWithDots(*info_);
    if (const std::size_t last = LastPart(name)) {
      const auto& types = Registry::Get().byName;
      const auto outer = types.find(name.substr(0, last - 1));
      if (outer != types.end()) name.replace(0, last, outer->second->FullName() + "+");
    }
  }
  body_->shortName = name.substr(LastPart(name));
  if (describe_) {
    MemberList list(*this, *body_);
    describe_(list);
  }
  return *body_;
}

const std::string& Type::FullName() const { return Body().fullName; }
const std::string& Type::ShortName() const { return Body().shortName; }

const Type* Type::Named(std::string_view name, std::string* why) {
  std::string dots(name);
  std::replace(dots.begin(), dots.end(), '+', '.');
  const auto& registry = Registry::Get();
  if (const auto whole = registry.byName.find(dots); whole != registry.byName.end()) return whole->second;
  const auto [begin, end] = registry.byLastPart.equal_range(dots.substr(LastPart(dots)));
  for (const bool insideAnother : {false, true}) {  // those that are known only together with another class
    const Type* found = nullptr;
    for (auto candidate = begin; candidate != end; ++candidate) {
      const auto& [fullName, type] = candidate->second;
      const bool isInside = type->FullName().find('+') != std::string::npos;
      if (isInside != insideAnother || !fullName.ends_with("." + dots)) continue;
      if (found) {
        if (why) *why = dots + " may mean " + found->FullName() + " or " + type->FullName();
        return nullptr;
      }
      found = type;
    }
    if (found) return found;
  }
  if (why) *why = "there is no type " + dots;
  return nullptr;
}

const std::vector<const Type*>& Type::All() { return Registry::Get().all; }

// ---- what it is made of

const std::vector<Type::Base>& Type::Bases() const { return Body().bases; }
const std::vector<const Type*>& Type::Arguments() const { return Body().arguments; }
const std::vector<std::unique_ptr<Member>>& Type::Members() const { return Body().members; }

const PlainForm* Type::Plain() const {
  const PlainForm& plain = Body().plain;
  return plain.access ? &plain : nullptr;
}

const Type* Type::Element() const {
  return access_ && access_->element ? &access_->element->type() : nullptr;
}

const Type* Type::BaseClass() const {
  const auto& bases = Bases();
  return bases.empty() || bases.front().type->IsInterface() ? nullptr : bases.front().type;
}

bool Type::Is(const Type& base) const {
  if (this == &base) return true;
  const auto& bases = Bases();
  return std::any_of(bases.begin(), bases.end(), [&](const Base& b) { return b.type->Is(base); });
}

void* Type::Cast(void* object, const Type& base) const {
  if (this == &base) return object;
  for (const Base& b : Bases()) {
    if (b.type->Is(base)) return b.type->Cast(b.way(object), base);
  }
  return nullptr;
}

// ---- looking members up

namespace {

/// First along `a`, then along `b`.
Upcast Join(const Upcast& a, const Upcast& b) {
  if (!a.step) return {a.offset + b.offset, b.step, b.then};
  return {a.offset, a.step, new Upcast(Join(*a.then, b))};  // kept, like the description itself
}

struct Found {
  Accessor accessor;
  int depth;  // 0 in the class itself
};

void Collect(const Type& type, const Accessor& from, int depth, std::vector<Found>& found) {
  for (const auto& member : type.Members()) found.push_back({{from.type, member.get(), from.way}, depth});
  for (const Type::Base& base : type.Bases()) {
    Collect(*base.type, {from.type, nullptr, Join(from.way, base.way)}, depth + 1, found);
  }
}

void CollectBasesFirst(const Type& type, const Accessor& from, std::vector<Accessor>& all) {
  for (const Type::Base& base : type.Bases()) {
    CollectBasesFirst(*base.type, {from.type, nullptr, Join(from.way, base.way)}, all);
  }
  for (const auto& member : type.Members()) all.push_back({from.type, member.get(), from.way});
}

TypeBody::Index MakeIndex(const Type& type, bool withPrivateOfBases) {
  std::vector<Found> found;
  Collect(type, {&type, nullptr, {}}, 0, found);
  TypeBody::Index index;
  for (const auto kind : {Member::Field, Member::Property, Member::Method}) {
    for (const auto& [accessor, depth] : found) {
      if (accessor->kind != kind) continue;
      if (depth && accessor->visibility == Member::Private && !withPrivateOfBases) continue;
      const auto [place, isNew] = index.emplace(accessor->name, accessor);
      Accessor& first = place->second;
      if (!isNew && first && kind == Member::Method && first->kind == kind &&
          first->owner == accessor->owner) {
        first = {};  // overloaded
      }
    }
  }
  return index;
}

}  // namespace

Accessor Type::Find(std::string_view name, bool withPrivateOfBases) const {
  TypeBody& body = Body();
  auto& index = withPrivateOfBases ? body.indexWithPrivate : body.index;
  if (!index) index = MakeIndex(*this, withPrivateOfBases);
  const auto found = index->find(name);
  return found == index->end() ? Accessor() : found->second;
}

const std::vector<Accessor>& Type::Stored() const {
  TypeBody& body = Body();
  if (!body.stored) {
    body.stored = AllMembers();
    std::erase_if(*body.stored, [](const Accessor& member) { return !member->isStored; });
  }
  return *body.stored;
}

std::vector<Accessor> Type::AllMembers() const {
  std::vector<Accessor> all;
  CollectBasesFirst(*this, {this, nullptr, {}}, all);
  return all;
}

// ---- enumerations

std::int64_t detail::EnumNumber(const void* value, std::size_t size) {
  std::int64_t number = 0;  // this machine keeps the low bytes first
  std::memcpy(&number, value, size);
  return size == sizeof(std::int32_t) ? static_cast<std::int32_t>(number) : number;
}

const Type& TypeAccess::MakeEnum(const std::type_info& info, std::string_view names, const void* values,
                                 std::size_t valueSize, bool isFlags) {
  auto& type = *new Type;
  type.info_ = &info;
  type.kind_ = ValueKind::Enum;
  TypeBody& body = type.Body();
  body.isFlags = isFlags;
  for (auto* value = static_cast<const char*>(values); !names.empty(); value += valueSize) {
    const std::string_view name = names.substr(0, names.find(','));
    names.remove_prefix(std::min(name.size() + 1, names.size()));
    const std::size_t blanks = std::min(name.find_first_not_of(' '), name.size());
    body.entries.push_back({std::string(name.substr(blanks)), detail::EnumNumber(value, valueSize)});
  }
  return type;
}

const std::vector<EnumEntry>& Type::EnumEntries() const { return Body().entries; }
bool Type::IsFlags() const { return Body().isFlags; }

std::string Type::NameOf(std::int64_t number) const {
  for (const EnumEntry& entry : EnumEntries()) {
    if (entry.number == number) return entry.name;
  }
  std::string names;
  if (IsFlags()) {
    std::int64_t rest = number;
    for (const EnumEntry& entry : EnumEntries()) {
      if (!entry.number || (number & entry.number) != entry.number) continue;
      names += (names.empty() ? "" : ", ") + entry.name;
      rest &= ~entry.number;
    }
    if (rest) names.clear();
  }
  return names.empty() ? std::to_string(number) : names;
}

std::optional<std::int64_t> Type::NumberOf(std::string_view name) const {
  if (const std::size_t comma = name.find(','); IsFlags() && comma != std::string_view::npos) {
    const auto first = NumberOf(name.substr(0, comma));
    std::string_view others = name.substr(comma + 1);
    others.remove_prefix(std::min(others.find_first_not_of(' '), others.size()));
    const auto rest = NumberOf(others);
    return first && rest ? std::optional(*first | *rest) : std::nullopt;
  }
  for (const EnumEntry& entry : EnumEntries()) {
    if (entry.name == name) return entry.number;
  }
  return std::nullopt;
}

// ---- describing

void MemberList::AddArgument(const Type& type) { body_.arguments.push_back(&type); }
void MemberList::AddBase(const Type& type, const Upcast& way) { body_.bases.push_back({&type, way}); }
void MemberList::SetEqual(bool (*equal)(const void*, const void*)) { body_.equal = equal; }
void MemberList::SetText(std::string (*text)(const void*, std::string_view)) { body_.text = text; }
void MemberList::SetPlain(const PlainForm& plain) { body_.plain = plain; }

Member& MemberList::Add(Member::Kind kind, const char* name, const ValueAccess* access, bool isStatic) {
  auto member = std::make_unique<Member>();
  member->kind = kind;
  member->name = name;
  member->owner = &type_;
  member->access = access;
  member->isStatic = isStatic;
  member->isStored = kind == Member::Field && !isStatic;
  body_.members.push_back(std::move(member));
  return *body_.members.back();
}

Member& MemberList::AddField(const char* name, const ValueAccess& access, std::ptrdiff_t offset) {
  Member& member = Add(Member::Field, name, &access, false);
  member.offset = offset;
  member.readPlace = access.read;
  return member;
}

Member& MemberList::AddStatic(const char* name, const ValueAccess& access, void* address) {
  Member& member = Add(Member::Field, name, &access, true);
  member.address = address;
  return member;
}

Member& MemberList::AddProperty(const char* name, const ValueAccess& access, bool isStatic,
                                void (*readProperty)(void*, Value&)) {
  Member& member = Add(Member::Property, name, &access, isStatic);
  member.readProperty = readProperty;
  return member;
}

Member& MemberList::AddMethod(const char* name, const ValueAccess* result, bool isStatic,
                              Member::AnyFunction function,
                              bool (*callBy)(Member::AnyFunction, void*, const Value*, Value&),
                              const ValueAccess* const* parameters, std::size_t count) {
  Member& member = Add(Member::Method, name, result, isStatic);
  member.function = function;
  member.callBy = callBy;
  member.parameters.assign(parameters, parameters + count);
  return member;
}

}  // namespace engine
