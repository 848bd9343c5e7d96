#include "model/idle/Parameters.h"

#include <algorithm>
#include <stdexcept>

#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "model/idle/NodeTable.h"
#include "utility/runtime/Logger.h"

namespace Corvane::Idle {

BoundNodeBase::BoundNodeBase(Parameters* set, const char* name) : name_(name) { set->bound_.push_back(this); }

DESCRIBE(Parameters) {
  type.Field<&Parameters::name>("name");
  type.Field<&Parameters::activators>("activators");
  type.Field<&Parameters::_conditionalActivators>("_conditionalActivators");
}

void Parameters::Setup() {
  TearDown();
  Build();
  Bind();
  AssignFrom(*this);
  for (const auto& activator : activators) activator->Setup();
  for (const auto& activator : _conditionalActivators) activator->Setup();
}

void Parameters::Build() {
  const std::string type = engine::TypeName(typeid(*this));
  parameters_.Clear();
  NodeTable table;
  Declare(table);
  std::erase_if(table.declarations, [&](const NodeTable::Declaration& declaration) {
    if (parameters_.Contains(declaration.name)) {
      Logger::Error(type, "Parameter with key {0} already existed", declaration.name);
      return true;
    }
    parameters_[declaration.name] = declaration.node;
    return false;
  });
  for (const NodeTable::Declaration& declaration : table.declarations) {
    if (!declaration.wire) continue;
    declaration.wire([&](const char* name) {
      IParameter* node = Get(name);
      if (!node) {
        throw std::logic_error(
            engine::Format("[{0}] Cannot find parameter {1} from {2}", declaration.kind, name, type));
      }
      return node;
    });
  }
}

void Parameters::Bind() {
  for (BoundNodeBase* bound : bound_) {
    if (!bound->Bind(Get(bound->name_))) {
      Logger::Error(engine::TypeName(typeid(*this)), "Error binding {0} ({1})", bound->name_,
                    "the node is of another class");
    }
    if (!bound->Node()) engine::LogWarning(engine::Format("Binding for {0} is null", bound->name_), this);
  }
}

IParameter* Parameters::Get(std::string_view key) const {
  const auto* node = parameters_.Find(key);
  return node ? node->get() : nullptr;
}

std::vector<std::string> Parameters::Keys() const {
  std::vector<std::string> keys;
  for (const auto& [key, node] : parameters_) keys.push_back(key);
  return keys;
}

std::vector<std::string> Parameters::AttributedParameterNames(const engine::Type& type, bool inherit) {
  const auto declaredBy = [](const engine::Type& set) {
    const engine::Value made = engine::MakeShared(set);
    NodeTable table;
    if (const auto* one = made.To<Parameters>()) one->Declare(table);
    std::vector<std::string> names;
    for (const NodeTable::Declaration& declaration : table.declarations) names.emplace_back(declaration.name);
    return names;
  };
  std::vector<std::string> names = declaredBy(type);
  if (inherit) return names;
  const std::vector<std::string> ofBase = declaredBy(*type.BaseClass());  // they come last, if at all
  if (names.size() >= ofBase.size() && std::equal(ofBase.rbegin(), ofBase.rend(), names.rbegin())) {
    names.resize(names.size() - ofBase.size());
  }
  return names;
}

void Parameters::Activate(bool active) {
  for (const auto& activator : activators) activator->Activate(active);
}

void Parameters::ConditionalParametersActivation() {
  for (const auto& activator : _conditionalActivators) activator->Begin();
}

void Parameters::DeactivateConditionalActivators() {
  for (const auto& activator : _conditionalActivators) activator->ActivateSilent(false);
}

void Parameters::TearDown() {
  for (const auto& activator : activators) activator->TearDown();
  for (const auto& activator : _conditionalActivators) activator->TearDown();
}

void Parameters::AssignFrom(const engine::Object& container) {
  const engine::Seen seen = container.SeenAs();
  if (!seen.type) return;
  for (const engine::Accessor& field : seen.type->Stored()) {
    const auto* assign = field->Get<AutoAssign>();
    if (!assign) continue;
    if (field->ValueType() != &engine::TypeOf<SecuredDouble>()) {
      Logger::Error(engine::TypeName(typeid(container)), "Field {0} cannot be assigned", field->name);
    } else if (IParameter* node = Get(assign->node)) {
      engine::Value value;
      field.Read(seen, value);
      node->SetValue(value.Number());
    } else {
      Logger::Error(engine::TypeName(typeid(*this)), "Cannot find parameter {0}", assign->node);
    }
  }
}

void Parameters::Inject(engine::Object& target) {
  const engine::Seen seen = target.SeenAs();
  const std::string type = engine::TypeName(typeid(*this)), targetType = engine::TypeName(typeid(target));
  for (const engine::Type* owner = seen.type; owner; owner = owner->BaseClass()) {
    for (const auto& member : owner->Members()) {
      const auto* inject = member->Get<InjectParameter>();
      if (!inject) continue;
      IParameter* node = Get(inject->node);
      if (!node) {
        Logger::Error(type, "Unable to bind to {0} ({1}.{2}): No parameter {3} found", target.ToString(),
                      targetType, member->name, inject->node);
        continue;
      }
      try {
        seen.type->Find(member->name, true).Write(seen, engine::Value(node));
      } catch (const std::exception& e) {
        Logger::Error(type, "Exception binding to {0} ({1}.{2}): {3}", target.ToString(), targetType,
                      member->name, e.what());
      }
    }
  }
}

void Parameters::Prefix(std::string_view prefix, bool propertyOnly) {
  if (propertyOnly) {
    for (BoundNodeBase* bound : bound_) {
      if (IParameter* node = bound->Node()) node->SetName(engine::Format("[{0}] {1}", prefix, node->Name()));
    }
  } else {
    for (const auto& [key, node] : parameters_)
      node->SetName(engine::Format("[{0} {1}]", prefix, node->Name()));
  }
}

}  // namespace Corvane::Idle
