#pragma once
#include "engine/content/Asset.h"
#include "engine/scene/Component.h"
#include "model/values/Converter.h"
#include "model/values/ReflectionTarget.h"

namespace ElbrinExtra::DataArchitecture {

class IInjector {
 public:
  virtual ~IInjector() = default;
  virtual void Inject() = 0;
};

/// Copies the value of one member, converted, into another.
class IReflectionInjector : public IInjector {
 public:
  virtual const ReflectionTarget& Source() const = 0;
  virtual const ReflectionTarget& Dest() const = 0;
  virtual DataArchitecture::Converter Converter() const = 0;
  void Inject() override { Dest().SetValue(Converter().Convert(Source().Value())); }
};

/// On a component, or in a file of its own.
template <class Base> class ReflectionInjectorOn : public Base, public IReflectionInjector {
 public:
  ReflectionTarget source, dest;
  DataArchitecture::Converter converter;

  const ReflectionTarget& Source() const override { return source; }
  const ReflectionTarget& Dest() const override { return dest; }
  DataArchitecture::Converter Converter() const override { return converter; }
};

class ReflectionInjectorMono : public ReflectionInjectorOn<engine::Component> {
  DESCRIBED(ReflectionInjectorMono, engine::Component)
};
class ReflectionInjectorScriptable : public ReflectionInjectorOn<engine::Asset> {
  DESCRIBED(ReflectionInjectorScriptable, engine::Asset)
};

}  // namespace ElbrinExtra::DataArchitecture
