#include "model/idlekit/ParameterPack.h"

#include <algorithm>
#include <unordered_map>

#include "engine/object/Log.h"
#include "engine/object/Static.h"
#include "engine/reflect/Member.h"
#include "engine/text/Format.h"

namespace ElbrinExtra::Idle {

std::shared_ptr<AParameter> ParameterPack::operator[](std::string_view label) const {
  const auto* found = paramDict.Find(label);
  return found ? *found : nullptr;
}

namespace ParameterPackLookupHelper {
namespace {

struct Lookup {
  engine::Accessor member;
  std::string name;
};

/// The members of a type that ask for a parameter. Mistakes are logged, so this is asked once for each type.
std::vector<Lookup> FindLookups(const engine::Type& type) {
  std::vector<Lookup> lookups;
  for (const engine::Accessor& member : type.AllMembers()) {
    const auto* attribute = member->Get<ParameterLookupAttribute>();
    const bool isHidden = member->visibility == engine::Member::Private && member->owner != &type;
    if (!attribute || isHidden) continue;
    if (member->ValueType() && member->ValueType()->Is(engine::TypeOf<AParameter>())) {
      lookups.push_back({member, attribute->name.empty() ? member->name : attribute->name});
    } else {
      engine::LogError(engine::Format("MemberInfo {0} is not of type AParameter", member->name));
    }
  }
  return lookups;
}

struct Shared {
  bool log = false, groupLog = true;
  std::vector<std::string> binds, errors;
  std::unordered_map<const engine::Type*, std::vector<Lookup>> lookups;

  const std::vector<Lookup>& LookupsOf(const engine::Type& type) {
    const auto known = lookups.find(&type);
    return known != lookups.end() ? known->second : lookups.emplace(&type, FindLookups(type)).first->second;
  }
  void Tell(engine::LogLevel level, const std::string& line) {
    if (log) engine::Log(level, line);
    if (groupLog) (level == engine::LogLevel::Error ? errors : binds).push_back(line);
  }
};
Shared& OfAll() { return engine::Static<Shared>(); }

/// A headline with the number of lines, then each line once.
std::string Summary(std::string_view headline, std::vector<std::string>& lines) {
  std::vector<std::string> once;
  for (std::string& line : lines) {
    if (std::find(once.begin(), once.end(), line) == once.end()) once.push_back(std::move(line));
  }
  std::string text = engine::Format(headline, once.size());
  for (const std::string& line : once) text += "\n- " + line;
  return text;
}

}  // namespace

void SetLog(bool log) { OfAll().log = log; }
void SetGroupLog(bool log) { OfAll().groupLog = log; }

void BeginGroupLog() {
  OfAll().binds.clear();
  OfAll().errors.clear();
}

void EndGroupLog() {
  Shared& all = OfAll();
  if (all.groupLog) {
    const bool failed = !all.errors.empty();
    engine::LogInfo(Summary("ParameterPackLookup binds ({0})", all.binds));
    engine::Log(failed ? engine::LogLevel::Error : engine::LogLevel::Info,
                Summary("ParameterPackLookup errors ({0})", all.errors));
  }
  BeginGroupLog();
}

void ReflectToLookupsMultiple(const ParameterPack& pack, const engine::Type& type,
                              const std::vector<engine::Value>& objects) {
  for (const auto& [member, name] : OfAll().LookupsOf(type)) {
    const auto param = pack[name];
    if (param && engine::See(*param).type->Is(*member->ValueType())) {
      for (const engine::Value& object : objects) member.Set(object, param);
      OfAll().Tell(engine::LogLevel::Info,
                   engine::Format("Reflected {0} to {1}.{2}", name, type.ShortName(), member->name));
    } else {
      OfAll().Tell(engine::LogLevel::Error, engine::Format("Cant find parameter {0} for {1}.{2}", name,
                                                           type.ShortName(), member->name));
    }
  }
}

}  // namespace ParameterPackLookupHelper

}  // namespace ElbrinExtra::Idle
