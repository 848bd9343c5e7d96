#include "model/values/ReflectionTarget.h"

#include <algorithm>

#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"

using engine::Accessor;
using engine::Type;

namespace ElbrinExtra::DataArchitecture {

DESCRIBE(ReflectionTarget) {
  type.Field<&ReflectionTarget::target>("target");
  type.Field<&ReflectionTarget::includeParentPrivate>("includeParentPrivate");
  type.Field<&ReflectionTarget::allFlags>("allFlags");
  type.Field<&ReflectionTarget::path>("path");
}
DESCRIBE(SingleReflectionTarget) {
  type.Field<&SingleReflectionTarget::obj>("obj");
  type.Field<&SingleReflectionTarget::path>("path");
}

namespace {

engine::Value Read(const Accessor& member, const engine::Value& object) {
  return member->parameters.empty() ? member.Get(object) : engine::Value();
}
void Write(const Accessor& member, const engine::Value& object, const engine::Value& value) {
  if (member->kind != engine::Member::Property || member->CanWrite()) member.Set(object, value);
}

std::string Joined(const std::vector<std::string>& path) {
  std::string text;
  for (const std::string& name : path) text += (text.empty() ? "" : ".") + name;
  return text;
}

}  // namespace

const ReflectionTarget::ReflectedInfo& ReflectionTarget::Reflected() const {
  if (solidified_) return *solidified_;
  ReflectedInfo& info = solidified_.emplace();
  info.baseType = engine::Value(target).GetType();
  const Type* type = info.baseType;
  for (const std::string& name : path) {
    Accessor member = type ? type->Find(name, includeParentPrivate) : Accessor();
    if (member && member->isStatic && !allFlags) member = {};
    info.memberInfos.push_back(member);
    type = member ? member->ValueType() : nullptr;
  }
  info.isValid = !path.empty() && info.memberInfos.back();
  if (!info.isValid) {
    engine::LogError(engine::Format("Invalid path {0} - {1}", info.baseType ? info.baseType->FullName() : "",
                                    Joined(path)));
  }
  return info;
}

std::vector<std::string> ReflectionTarget::ReflectedInfo::Path() const {
  std::vector<std::string> names;
  for (const Accessor& member : memberInfos) names.emplace_back(member ? member->name : "");
  return names;
}

engine::Value ReflectionTarget::FinalTarget() const {
  const ReflectedInfo& info = Reflected();
  engine::Value object = target;
  if (!info.isValid) return object;
  for (std::size_t i = 0; i + 1 < path.size() && !object.IsNothing(); ++i) {
    object = Read(info.memberInfos[i], object);
  }
  return object;
}

engine::Value ReflectionTarget::Value() const {
  if (!Reflected().isValid) return path.empty() ? engine::Value(target) : engine::Value();
  const engine::Value object = FinalTarget();
  return object.IsNothing() ? object : Read(TargetInfo(), object);
}

void ReflectionTarget::SetValue(const engine::Value& value) const {
  if (!Reflected().isValid) return;
  const engine::Value object = FinalTarget();
  if (!object.IsNothing()) Write(TargetInfo(), object, value);
}

Accessor ReflectionTarget::TargetInfo() const { return Reflected().LastMemberInfo(); }

const Type* ReflectionTarget::ValueType() const {
  const ReflectedInfo& info = Reflected();
  if (!info.isValid) return path.empty() ? info.baseType : nullptr;
  return info.memberInfos.back()->ValueType();
}

Accessor SingleReflectionTarget::MemberInfo() const {
  if (memberInfo_ || !obj) return memberInfo_;
  for (const Accessor& member : engine::See(*obj).type->AllMembers()) {
    if (!member->isStatic && member->name == path) return memberInfo_ = member;
  }
  return {};
}

Accessor SingleReflectionTarget::Need(const char* missing) const {
  if (!obj) {
    engine::LogError(missing);
    return {};
  }
  const Accessor member = MemberInfo();
  if (!member) engine::LogError(engine::Format("No MemberInfo {0}.{1}", *obj, path));
  return member;
}

engine::Value SingleReflectionTarget::GetValue() const {
  const Accessor member = Need("No Object");
  return member ? Read(member, obj) : engine::Value();
}
void SingleReflectionTarget::SetValue(const engine::Value& value) const {
  if (const Accessor member = Need("No target object")) Write(member, obj, value);
}

}  // namespace ElbrinExtra::DataArchitecture
