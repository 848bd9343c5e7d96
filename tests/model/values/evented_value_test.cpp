#include "model/values/EventedValue.h"

#include <gtest/gtest.h>

#include <cmath>

#include "model/values/EventedBigInt.h"
#include "tests/Ear.h"

using namespace ElbrinExtra::DataArchitecture;
using engine::Value;

TEST(EventedValue, TellsOfEveryWriteUnlessItIsToCompare) {
  Ear ear;
  EventedInt number;
  number.AddCallback<&Ear::Hear>(&ear).AddCallback<&Ear::Hear>(&ear);
  number.SetValue(0);
  EXPECT_EQ(ear.heard, 2);
  number.checkEquals = true;
  number.SetValue(0);
  number.SilentSet(5);
  EXPECT_EQ(ear.heard, 2);
  EXPECT_EQ(number, 5);
  number.ForceSet(5);
  EXPECT_EQ(ear.heard, 4);

  EventedFloat real{NAN};
  real.checkEquals = true;
  real.AddCallback<&Ear::Hear>(&ear);
  real.SetValue(NAN);
  real.SilentSet(0);
  real.SetValue(-0.f);
  EXPECT_EQ(ear.heard, 4);
}

TEST(EventedValue, TakesOnlyObjectsOfItsType) {
  EventedInt number{1};
  number.SetObjectValue(std::int64_t{2});
  number.SetObjectValue({});
  EXPECT_EQ(number.GetObjectValue(), Value(1));
  number.SetObjectValue(3);
  EXPECT_EQ(engine::TypeOf<EventedInt>().Find("Value")->name, std::string("Value"));
  EXPECT_EQ(number, 3);
  const auto oak = engine::Make<Ear>();
  EventedValueOf<std::shared_ptr<Ear>> chosen;
  chosen.SetObjectValue(oak);
  chosen.SetObjectValue(3);
  EXPECT_EQ(chosen.Value(), oak);
  EventedBigInt big{engine::BigInteger("100000000000000000000")};
  EXPECT_EQ(big.Value() + 1, engine::BigInteger("100000000000000000001"));
}
