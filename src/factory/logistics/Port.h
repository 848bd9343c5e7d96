#pragma once
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/SceneObject.h"

/// Where those who bring goods to a storage, or take them, come to it.
class IPort {
 public:
  virtual ~IPort() = default;
  virtual engine::SceneObject* Transform() const = 0;
};

class AMonoPort : public engine::Component, public IPort {
  DESCRIBED(AMonoPort, engine::Component)

 public:
  engine::SceneObject* Transform() const override { return &Owner(); }
};

class SimplePort : public AMonoPort {
  DESCRIBED(SimplePort, AMonoPort)
};

/// A port at any place, without a component there.
class QuickPort : public engine::Object, public IPort {
 public:
  explicit QuickPort(engine::SceneObject* place = nullptr) : place_(place) {}
  engine::SceneObject* Transform() const override { return place_.Get(); }

 private:
  engine::Ref<engine::SceneObject> place_;
};

namespace IPortExtensions {

/// On the place of the port and below it; none for null.
template <class T> std::vector<T*> FindTransporterQueues(const IPort* port) {
  const engine::SceneObject* place = port ? port->Transform() : nullptr;
  return place ? place->GetAllInChildren<T>() : std::vector<T*>();
}
template <class T> T* FindTransporterQueue(const IPort* port) {
  const engine::SceneObject* place = port ? port->Transform() : nullptr;
  return place ? place->GetInChildren<T>() : nullptr;
}

}  // namespace IPortExtensions
