#pragma once
#include "ui/framework/BindingData.h"
#include "ui/framework/DataBinder.h"

namespace Corvane {

/// Writes a constant into a member of some object.
struct ConstantBinder {
  DESCRIBED(ConstantBinder)

  BindingData data;
  DataConverter converter;
  DataBinder::Member target;

  void Init() { target.Setup(); }
  void Bind() const { target.SetValue(converter.Convert(data.Value())); }
};

}  // namespace Corvane
