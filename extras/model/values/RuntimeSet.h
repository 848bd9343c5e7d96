#pragma once
#include <algorithm>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "model/values/IValue.h"

namespace ElbrinExtra::DataArchitecture {

/// An asset through which things find each other: they add themselves while the game runs.
class RuntimeSet : public engine::Asset, public IEvent {
  DESCRIBED(RuntimeSet, engine::Asset)

 public:
  engine::Event<> OnSetChanged;
  engine::Event<>& OnMainEvent() override { return OnSetChanged; }
  void InvokeMainEvent() override { OnSetChanged(); }
};

template <class T> class RuntimeSetOf : public RuntimeSet {
  DESCRIBED_TEMPLATE(RuntimeSetOf, RuntimeSet) {
    type.template Field<&RuntimeSetOf::list>("list");
    type.template Method<&RuntimeSetOf::Add>("Add");
    type.template Method<&RuntimeSetOf::Remove>("Remove");
  }

 public:
  std::vector<T> list;

  /// Once is enough.
  void Add(const T& item) {
    if (std::find(list.begin(), list.end(), item) != list.end()) return;
    list.push_back(item);
    OnSetChanged();
  }
  void Remove(const T& item) {
    const auto found = std::find(list.begin(), list.end(), item);
    if (found == list.end()) return;
    list.erase(found);
    OnSetChanged();
  }
};

class RuntimeSceneObjectSet : public RuntimeSetOf<engine::Ref<engine::SceneObject>> {
  DESCRIBED(RuntimeSceneObjectSet, RuntimeSetOf<engine::Ref<engine::SceneObject>>)
};

}  // namespace ElbrinExtra::DataArchitecture
