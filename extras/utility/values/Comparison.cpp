#include "utility/values/Comparison.h"

namespace ElbrinExtra::DataArchitecture {

DESCRIBE(ValueWrapper) { type.Field<&ValueWrapper::constant>("constant"); }
DESCRIBE(AComparison) {
  type.Field<&AComparison::relation>("relation");
  type.Property<&AComparison::IsTrue>("IsTrue");
}
DESCRIBE(Comparison) {
  type.Field<&Comparison::a>("a");
  type.Field<&Comparison::b>("b");
}

template <class F> void AComparison::Change(F&& store) {
  ComparisionChangeCheck check(*this);
  store();
  isTrue_.reset();
  check.Dispose();
}

void AComparison::SetRelation(ComparisonOperator to) {
  Change([&] { relation = to; });
}
void AComparison::SetA(double a) {
  Change([&] { StoreA(a); });
}
void AComparison::SetB(double b) {
  Change([&] { StoreB(b); });
}

bool AComparison::IsTrue() const {
  if (!isTrue_) isTrue_ = ComparisionOperatorUtils::IsTrue(relation, A(), B());
  return *isTrue_;
}

void AComparison::InvokeOnResultChanged() {
  isTrue_.reset();
  OnResultChanged();
}

}  // namespace ElbrinExtra::DataArchitecture
