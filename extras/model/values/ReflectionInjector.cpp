#include "model/values/ReflectionInjector.h"

#include "engine/reflect/Describe.h"

namespace ElbrinExtra::DataArchitecture {

namespace {
template <class T> void DescribeInjector(engine::TypeBuilder<T>& type) {
  type.template Field<&T::source>("source");
  type.template Field<&T::dest>("dest");
  type.template Field<&T::converter>("converter");
  type.template Method<&T::Inject>("Inject");
}
}  // namespace

DESCRIBE(ReflectionInjectorMono) { DescribeInjector(type); }
DESCRIBE(ReflectionInjectorScriptable) { DescribeInjector(type); }

}  // namespace ElbrinExtra::DataArchitecture
