#include "utility/presentation/Pooling.h"

#include <gtest/gtest.h>

#include "engine/reflect/Describe.h"
#include "engine/scene/Scenes.h"
#include "tests/TestRuntime.h"

using namespace engine;
using namespace ElbrinExtra::Pooling;

namespace pooling_test {

namespace Pooling = ElbrinExtra::Pooling::Pooling;

/// A component that writes down what its pool tells it.
class Spark : public Component, public IPoolee {
  DESCRIBED(Spark, engine::Component)
 public:
  std::string heard;
  void OnPoolInstantiated() override { heard += 'i'; }
  void OnPooled() override { heard += 'p'; }
  void OnUnpooled() override { heard += 'u'; }
};
DESCRIBE(Spark) {}

class PoolingTest : public testing::Test {
 protected:
  Pool& ThePool() { return *Pooling::Pools().front(); }

  TestRuntime game;
  SceneObject* original = Spawn("spark");
  Spark* spark = original->Add<Spark>();
};

TEST_F(PoolingTest, HandsOutTheSameCopyAgainWhereItWas) {
  SceneObject* yard = Spawn("yard");
  yard->SetPosition({5, 0, 0});
  Spark* copy = Pooling::Spawn(spark);
  ASSERT_TRUE(copy);
  EXPECT_NE(copy, spark);
  copy->Owner().SetPosition({1, 2, 3});
  EXPECT_TRUE(Pooling::Despawn(copy));
  EXPECT_FALSE(copy->Owner().IsActive());
  EXPECT_EQ(copy->Owner().Parent(), &ThePool().Owner());
  EXPECT_EQ(Pooling::Spawn(spark, yard), copy);
  EXPECT_TRUE(copy->Owner().IsActive());
  EXPECT_EQ(copy->Owner().Parent(), yard);
  EXPECT_EQ(copy->Owner().Position(), glm::vec3(1, 2, 3));
  EXPECT_EQ(copy->heard, "ipu");
  EXPECT_EQ(Pooling::PoolsParent()->Name(), "QE_Pools");
  EXPECT_TRUE(Pooling::PoolsParent()->Get<PoolDebugger>());
  EXPECT_EQ(ThePool().Owner().Name(), "QE_Pool_" + spark->ToString());
}

TEST_F(PoolingTest, SpawnsWhatWasParkedLastAndANewOneInPlaceOfWhatWasDestroyed) {
  SceneObject* copies[3];
  for (SceneObject*& copy : copies) copy = Pooling::Spawn(original);
  for (SceneObject* copy : copies) Pooling::Despawn(copy);
  Destroy(copies[2]);
  const SceneObject* added = Pooling::Spawn(original);
  EXPECT_TRUE(added != copies[0] && added != copies[1]);
  EXPECT_EQ(Pooling::Spawn(original), copies[1]);
  EXPECT_EQ(Pooling::Spawn(original), copies[0]);
}

TEST_F(PoolingTest, ParksACopyOnceHoweverOftenItIsDespawned) {
  SceneObject* copy = Pooling::Spawn(original);
  EXPECT_TRUE(Pooling::Despawn(copy));
  EXPECT_TRUE(Pooling::Despawn(copy));
  EXPECT_EQ(ThePool().PooledCount(), 1);
  EXPECT_NE(Pooling::Spawn(original), Pooling::Spawn(original));
}

TEST_F(PoolingTest, TakesBackOnlyItsOwnCopies) {
  SceneObject* other = Spawn("other");
  EXPECT_FALSE(Pooling::Despawn(other));
  EXPECT_TRUE(other->IsActive());
  const Ref<SceneObject> watched(other);
  Pooling::DespawnOrDestroy(other);
  game.Step(0.1f);
  EXPECT_FALSE(watched);
  EXPECT_FALSE(Pooling::SpawnAs<ElbrinExtra::Pooling::Pool>(original));
  EXPECT_TRUE(game.log.empty());
}

TEST_F(PoolingTest, ClearsWhatIsParkedOrEverything) {
  EXPECT_FALSE(Pooling::ClearPool(original, true));
  const Ref<SceneObject> parked(Pooling::Spawn(original)), live(Pooling::Spawn(original));
  Pooling::Despawn(parked.Get());
  EXPECT_TRUE(Pooling::ClearPool(original, false));
  EXPECT_FALSE(parked);
  EXPECT_TRUE(Pooling::Despawn(live.Get()));
  Pooling::Spawn(original);
  EXPECT_TRUE(Pooling::ClearPool(original, true));
  EXPECT_FALSE(live);
  EXPECT_EQ(ThePool().InstancedCount(), 0);
}

TEST_F(PoolingTest, ForgetsCopiesThatOthersDestroy) {
  for (int i = 0; i < 1000; ++i) Destroy(Pooling::Spawn(original));
  EXPECT_LT(ThePool().InstancedCount(), 50);
}

TEST_F(PoolingTest, SurvivesLoadsAndTheEndOfItsPools) {
  const Ref<SceneObject> parked(Pooling::Spawn(original)), live(Pooling::Spawn(original));
  Pooling::Despawn(parked.Get());
  const Ref<SceneObject> again(Pooling::Spawn(original));
  EXPECT_EQ(again->GetScene(), Scenes::Current().Active());
  Pooling::Despawn(again.Get());
  Scenes::Current().KeepAcrossLoads(original);
  Scenes::Current().Register("next", [] {});
  Scenes::Current().Load("next");
  EXPECT_TRUE(parked);
  EXPECT_FALSE(live);
  Destroy(&Pooling::PoolsParent()->Root());
  Pooling::Spawn(original);
  Pooling::Spawn(original);
  EXPECT_EQ(Pooling::Pools().size(), 2u);
}

}  // namespace pooling_test
