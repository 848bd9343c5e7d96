/*
 * Builds a jointed figure of boxes and checks how it falls, takes poses and shares out its weight.
 * The tables give each limb's place, and the fixture turns them into objects with collider, body,
 * joint and Bodypart, then lets the doll find its parts and distribute its mass. Pushing tests
 * measure the gap at the joints and the speed of the parts after each physics step. Posing tests
 * add a clip and a holder of templates, and compare the local rotations with the wanted angles.
 */
#include "motion/dolls/Doll.h"

#include <gtest/gtest.h>

#include "engine/base/Vectors.h"
#include "engine/scene/SceneObject.h"
#include "tests/Near.h"
#include "tests/TestRuntime.h"
#include "utility/runtime/ObjectExtensions.h"

using namespace engine;
using namespace ElbrinExtra::Doll;

namespace {

// The joint is a position in the world, not relative to the parent. A row may name as parent only
// a part that was added before it, because Add() looks the parent up.
struct Limb {
  PartName name, parent;
  glm::vec3 joint, center, size;  // the middle of its box is seen from the joint
};
constexpr Limb kMiddle[] = {
    {PartName::Hip, PartName::None, {0, 1, 0}, {0, 0, 0}, {0.3f, 0.14f, 0.18f}},
    {PartName::Spine, PartName::Hip, {0, 1.08f, 0}, {0, 0.05f, 0}, {0.26f, 0.09f, 0.16f}},
    {PartName::Spine1, PartName::Spine, {0, 1.18f, 0}, {0, 0.05f, 0}, {0.24f, 0.09f, 0.16f}},
    {PartName::Spine2, PartName::Spine1, {0, 1.28f, 0}, {0, 0.05f, 0}, {0.24f, 0.09f, 0.16f}},
    {PartName::Neck, PartName::Spine2, {0, 1.38f, 0}, {0, 0.05f, 0}, {0.1f, 0.08f, 0.1f}},
    {PartName::Head, PartName::Neck, {0, 1.48f, 0}, {0, 0.12f, 0}, {0.16f, 0.22f, 0.18f}},
};
constexpr Limb kRightSide[] = {
    {PartName::RightUpLeg, PartName::Hip, {0.09f, 0.92f, 0}, {0, -0.21f, 0}, {0.13f, 0.38f, 0.14f}},
    {PartName::RightLeg, PartName::RightUpLeg, {0.09f, 0.5f, 0}, {0, -0.2f, 0}, {0.1f, 0.38f, 0.1f}},
    {PartName::RightFoot, PartName::RightLeg, {0.09f, 0.09f, 0}, {0, -0.04f, 0.06f}, {0.09f, 0.07f, 0.25f}},
    {PartName::RightShoulder, PartName::Spine2, {0.13f, 1.34f, 0}, {0.04f, 0, 0}, {0.06f, 0.08f, 0.1f}},
    {PartName::RightArm, PartName::RightShoulder, {0.21f, 1.34f, 0}, {0.14f, 0, 0}, {0.26f, 0.08f, 0.08f}},
    {PartName::RightForeArm, PartName::RightArm, {0.49f, 1.34f, 0}, {0.13f, 0, 0}, {0.24f, 0.07f, 0.07f}},
    {PartName::RightHand, PartName::RightForeArm, {0.75f, 1.34f, 0}, {0.08f, 0, 0}, {0.15f, 0.03f, 0.08f}},
};

/// A person of 20 kg with all twenty parts, who stands on the ground with the arms held out.
class DollTest : public testing::Test {
 protected:
  DollTest() {
    // The box is 1 high with its middle at -0.5, so the ground lies at a height of 0.
    game.Spawn<BoxCollider>([](BoxCollider& box) {
          box.SetSize({100, 1, 100});
        })
        ->Owner()
        .SetPosition({0, -0.5f, 0});
    doll = game.Spawn<ElbrinExtra::Doll::Doll>("figure");
    // The middle goes first, since legs and shoulders hang on the hip and on Spine2. With 6 parts
    // here and 7 on each side the doll has 20.
    for (const Limb& limb : kMiddle) Add(limb);
    for (const Limb& limb : kRightSide) Add(limb);
    for (Limb limb : kRightSide) {
      // RightArm becomes LeftArm; names without the prefix, such as Hip as the parent of a leg,
      // stay as they are. The places are mirrored in x below.
      const auto mirror = [](PartName name) {
        const std::string text = EnumName(name);
        return text.starts_with("Right") ? *EnumValueOf<PartName>("Left" + text.substr(5)) : name;
      };
      limb.name = mirror(limb.name);
      limb.parent = mirror(limb.parent);
      limb.joint.x *= -1;
      limb.center.x *= -1;
      Add(limb);
    }
    // The parts have to be known before the mass can be shared among them.
    doll->FindBodyparts();
    doll->DistributeMass();
  }
  void Add(const Limb& limb) {
    SceneObject* parent = limb.parent == PartName::None ? &doll->Owner() : &parts[limb.parent]->Owner();
    // The name of the object matters, as Reset() of the Bodypart finds out from it which part this
    // is. That is why the Bodypart is added last, when the body and the joint are there as well.
    SceneObject* object = Spawn("figure_" + EnumName(limb.name), parent);
    object->SetPosition(limb.joint);
    object->Add<BoxCollider>([&](BoxCollider& box) {
      box.SetCenter(limb.center);
      box.SetSize(limb.size);
    });
    object->Add<Rigidbody>();
    if (limb.parent != PartName::None)
      object->Add<ConfigurableJoint>(
          [&](ConfigurableJoint& joint) { joint.SetConnectedBody(parts[limb.parent]->rb); });
    parts[limb.name] = object->Add<Bodypart>();
    parts[limb.name]->Reset();
  }

  /// How far its parts are apart at the worst joint.
  float Gap() const {
    // A part with a joint should keep the local position it started with, as joints only let it
    // turn. The hip has no joint and may be anywhere.
    float gap = 0;
    for (const auto& part : doll->bodyparts) {
      if (part->joint) gap = std::max(gap, glm::distance(part->Owner().LocalPosition(), part->startPosition));
    }
    return gap;
  }
  float Speed() const {
    float speed = 0;
    for (const auto& part : doll->bodyparts) {
      // Linear and angular speed are simply compared as numbers, so 0 means that no part moves or
      // turns.
      speed = std::max({speed, glm::length(part->rb->velocity), glm::length(part->rb->angularVelocity)});
    }
    return speed;
  }

  TestRuntime game;
  ElbrinExtra::Doll::Doll* doll;
  std::map<PartName, Bodypart*> parts;
};

TEST_F(DollTest, StaysInOnePieceAndComesToRestHoweverItIsPushed) {
  ASSERT_EQ(doll->bodyparts.size(), 20u);
  doll->Loosen();
  for (int i = 0; i < 30; ++i) {
    // Steps of 2.4 radians send the pushes in ever other directions, and the upward share goes
    // through 0, 1 and 2. As 7 and 20 have no common divisor, i * 7 % 20 reaches each part once in
    // twenty rounds: 0, 7, 14, 1 and so on.
    const float angle = static_cast<float>(i) * 2.4f;
    const glm::vec3 push(std::cos(angle) * 4, i % 3, std::sin(angle) * 4);
    doll->AddForce(push, ForceMode::VelocityChange);
    doll->bodyparts[static_cast<std::size_t>(i * 7 % 20)]->rb->AddForce(push * 3.0f, ForceMode::Impulse);
    const glm::vec3 from = doll->hip->Owner().Position();
    float gap = 0, seconds = 0;
    // A step comes before the first look at the speed, because the doll lies still from the round
    // before. The loop waits for a speed of exactly 0, so the bodies must really come to rest and
    // not just creep.
    do {
      game.Step(0.02f);
      gap = std::max(gap, Gap());
      seconds += 0.02f;
    } while (Speed() > 0 && seconds < 10);
    EXPECT_LT(gap, 0.04f) << i;
    EXPECT_LT(seconds, 10) << i;
    // A doll at rest must wake up when it is pushed; without this check one that never moved would
    // pass the others.
    EXPECT_GT(glm::distance(from, doll->hip->Owner().Position()), 0.3f) << i;
  }
}

/// The clip of a greeting, whose end is the pose.
class DollPoseTest : public DollTest {
 protected:
  DollPoseTest() {
    const auto path = [this](PartName name) {
      return *ElbrinExtra::ObjectExtensions::GetPathFrom(&parts[name]->Owner(), &doll->Owner(), false, true);
    };
    clip->length = 2;
    for (const auto& [name, angles] : kAngles) {
      AnimationTrack track;
      track.part = path(name);
      // Two keys: no rotation at the start and the wanted angles at the end. The template below
      // takes the clip at 2 s, which is its full length.
      track.rotation = {{0, 0, 0}, angles};
      clip->tracks.push_back(track);
    }
    const auto greet = std::make_shared<PoseTemplate>();
    *greet = {"greet", clip.get(), nullptr, 2, false};
    poses->dollTemplate = &doll->Owner();
    poses->templates = {greet};
    // Holder, clip and doll are linked by plain pointers, so the shared pointers in this fixture
    // keep them alive.
    doll->poseHolder = poses.get();
  }
  /// The largest angle by which a part misses the pose.
  float Missing() const {
    float most = 0;
    for (const auto& part : doll->bodyparts) {
      if (!part->joint) continue;
      const auto wanted = kAngles.find(part->partName);
      // Parts that the pose does not mention are expected to have no rotation at all.
      const glm::quat rotation = wanted != kAngles.end() ? FromEuler(wanted->second) : glm::quat(1, 0, 0, 0);
      const glm::quat left = part->Owner().LocalRotation() * glm::inverse(rotation);
      // The w of a rotation is the cosine of half its angle: 0.866 gives 2 * 30 = 60 degrees. The
      // sign is dropped because q and -q are the same rotation, and the limit of 1 keeps acos from
      // returning NaN after rounding.
      most = std::max(most, glm::degrees(2 * std::acos(std::min(std::abs(left.w), 1.0f))));
    }
    return most;
  }

  static inline const std::map<PartName, glm::vec3> kAngles = {
      {PartName::Spine1, {10, 0, 0}},    {PartName::Head, {0, 30, 0}},
      {PartName::RightArm, {0, 20, 60}}, {PartName::RightForeArm, {0, -70, 30}},
      {PartName::LeftArm, {0, 0, 75}},   {PartName::LeftUpLeg, {-50, 0, 0}},
      {PartName::LeftLeg, {70, 0, 0}},   {PartName::RightUpLeg, {20, 0, 5}}};
  std::shared_ptr<AnimationClip> clip = Make<AnimationClip>();
  std::shared_ptr<PoseHolder> poses = Make<PoseHolder>();
};

TEST_F(DollPoseTest, IsFollowedWhileTheHipIsHeld) {
  doll->hip->Solidify(true);
  // The hip starts at a height of 1, so the feet now hang about 2 above the ground and cannot
  // touch it.
  doll->hip->Owner().SetPosition({0, 3, 0});
  ASSERT_TRUE(doll->FollowPose("greet"));
  game.Run(4, 0.02f);
  // The joints pull with springs against the weight of the limbs, so some degrees are always
  // allowed to be missing.
  EXPECT_LT(Missing(), 10);
  EXPECT_LT(Gap(), 0.005f);
  EXPECT_LT(Speed(), 0.02f);
}

TEST_F(DollPoseTest, IsTakenAtOnceOrSlowlyOrByStrength) {
  // With all parts held, physics does not move them and only the pose calls do.
  doll->Solidify(true);
  EXPECT_EQ(doll->SetToPose("wave"), nullptr);
  const auto pose = doll->TweenToPose("greet", 1);
  ASSERT_TRUE(pose);
  // The call itself changes little: LeftArm alone has 75 degrees to go. After 1.2 s the change,
  // which takes 1 s, is over.
  EXPECT_GT(Missing(), 70);
  game.Run(1.2, 0.05f);
  EXPECT_LT(Missing(), 0.1f);
  // Puts one part 30 degrees off, so that the next call has something to mend.
  parts[PartName::Head]->Owner().SetLocalEuler({0, 0, 0});
  EXPECT_EQ(doll->SetToPose("greet"), pose) << "it is made once";
  EXPECT_LT(Missing(), 0.1f);

  // One written by hand has the targets of the joints, and comes first where a pose is followed.
  const auto manual = Make<ManualPose>();
  manual->pose = std::make_shared<Pose>();
  *manual->pose = {"greet", true, {{PartName::Head, {}, {}, FromEuler({0, 40, 0})}}};
  poses->manuals = {manual.get()};
  ConfigurableJoint& neck = *parts[PartName::Head]->joint;
  // Setting still uses the pose made from the clip; only following prefers the manual one.
  EXPECT_EQ(doll->SetToPose("greet"), pose);
  EXPECT_EQ(doll->FollowPose("greet", Bodypart::CustomJointDrive{7, 1, 50}), manual->pose);
  EXPECT_TRUE(Same(neck.targetRotation, FromEuler({0, 40, 0})));
  EXPECT_EQ(neck.slerpDrive.positionSpring, 7);
  doll->FollowPose("greet");
  EXPECT_EQ(neck.slerpDrive.positionSpring, 7) << "it follows this pose already";
  doll->ClearFollowingPose();
  // Once the pose is cleared the call counts as a new one and, given no drive, uses the default
  // spring of 100.
  doll->FollowPose("greet");
  EXPECT_EQ(neck.slerpDrive.positionSpring, 100);
}

TEST_F(DollPoseTest, LeavesOutWhatItsMaskDoes) {
  const auto mask = Make<AvatarMask>();
  mask->paths = {{"figure_Hip/figure_Spine", false}, {"figure_Hip", true}};
  PoseTemplate one{"masked", clip.get(), mask.get(), 0, false};
  const auto pose = one.CreateFromInstant(doll->Owner());
  // The mask takes out the spine alone. Its children stay, although their paths run through it, so
  // Spine1 follows directly after the hip.
  EXPECT_EQ(pose->parts.size(), 19u);
  EXPECT_EQ(pose->parts[1].part, PartName::Spine1);
  mask->paths = {{"", false}};
  EXPECT_EQ(one.CreateFromInstant(doll->hip->Owner())->parts.size(), 20u)
      << "no mask leaves out the figure itself";
  // A share of the clip is divided by its length, and not multiplied.
  one.time = 2;
  one.normalizedTime = true;
  const auto half = one.CreateFromAnimation(doll->Owner());
  const auto head = std::find_if(half->parts.begin(), half->parts.end(),
                                 [](const PosePart& part) { return part.part == PartName::Head; });
  // A time of 2 divided by the length of 2 is 1 s, where the head has made half of its 30 degrees.
  EXPECT_NEAR(head->localEul.y, 15, 0.5f);
}

TEST_F(DollTest, KnowsWhatItsPartsWeigh) {
  EXPECT_EQ(doll->hip->partName, PartName::Hip);
  // Counted from the hip with everything below it, this is the weight of the whole doll.
  EXPECT_NEAR(doll->hip->CalculateMass(true, true), 20, 1e-4f);
  // The neck has a share of 0.25 in a sum of 5.18, which is about 0.97 of the 20 kg.
  EXPECT_NEAR(parts[PartName::Neck]->CalculateMass(false, true), 20 * 0.25f / 5.18f, 1e-4f);
  doll->CorrectMassScales();
  // The scale is a ratio between neighbours, here 1.25, so the total weight does not enter into
  // it.
  EXPECT_NEAR(parts[PartName::Head]->joint->connectedMassScale, 0.25f / 0.2f, 1e-5f);
  // The part is recognised although the name is not spelt in full.
  SceneObject* object = Spawn("bone_LeftHnd");
  object->Add<Bodypart>()->Reset();
  EXPECT_EQ(object->Get<Bodypart>()->partName, PartName::LeftHand);
}

}  // namespace
