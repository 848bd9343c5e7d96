#pragma once
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "model/values/ReflectionTarget.h"
#include "ui/framework/DataBinder.h"

// Components that help to wire and to look into bindings. What they do is called by name.

namespace Corvane {

/// Copies one member into another.
class DataExchanger : public engine::Component {
  DESCRIBED(DataExchanger, engine::Component)

 public:
  DataBinder::Member src, dst;
  void Exchange();
};

/// Copies one member into the fields of that name of many objects.
class DataMatcher : public engine::Component {
  DESCRIBED(DataMatcher, engine::Component)

 public:
  DataBinder::Member src;
  std::vector<engine::Ref<engine::Object>> dsts;
  void MatchAll();
};

/// Logs the binders on its object, below it and above it that write into an object, or read some names.
class DataBinderFinder : public engine::Component {
  DESCRIBED(DataBinderFinder, engine::Component)

 public:
  engine::Ref<engine::Object> target;
  std::string path;        // names, such as "Data.Name"; one of them is enough
  bool exactPath = false;  // it takes all

  void FindByTarget();
  void FindByPath();

 private:
  template <class F> void LogBinders(F&& isWanted);
};

/// Collects the components of a type, and what one member is on each of them.
class ComponentTool : public engine::Component {
  DESCRIBED(ComponentTool, engine::Component)

 public:
  engine::Ref<engine::SceneObject> root;  // where it looks, with all below; without one, its own object
  ElbrinExtra::DataArchitecture::ReflectionTarget reference;  // any component of the type, and the member
  bool includeInactive = false;
  bool distinctValues = false;  // each value once

  // What was found last.
  std::vector<engine::Ref<engine::Component>> components;
  std::vector<engine::Value> values;

  void Find();
};

/// Lets all binders below an object write now.
class DataBinderHelper : public engine::Component {
  DESCRIBED(DataBinderHelper, engine::Component)

 public:
  engine::Ref<engine::SceneObject> target;  // without one, its own object
  /// Once enabled, it logs how long the target takes to be shown, and how long with its help.
  bool lateBindTest = false;

  void HelpBind();

  void OnEnable() override;

 private:
  bool isTesting_ = false;  // which may enable it once more
};

/// Keeps a provider at hand for whoever looks into a scene.
class DataBinderDebugger : public engine::Component {
  DESCRIBED(DataBinderDebugger, engine::Component)

 public:
  engine::Ref<engine::Object> provider;
};

namespace Exprimental {

/// Finds a member of objects of one type by its name.
class MemberResolver {
 public:
  explicit MemberResolver(const engine::Type& type) : type_(type) {}
  virtual ~MemberResolver() = default;

  const engine::Type& Type() const { return type_; }
  std::string Member;
  virtual engine::Value Resolve(engine::Object& target) const = 0;
  virtual std::vector<std::string> Members() const = 0;

 private:
  const engine::Type& type_;
};

}  // namespace Exprimental

}  // namespace Corvane
