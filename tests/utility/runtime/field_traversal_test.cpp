#include "utility/runtime/FieldTraversal.h"

#include <gtest/gtest.h>

#include <deque>
#include <map>

#include "engine/reflect/Describe.h"

using ElbrinExtra::FieldTraversal;

namespace {

struct Label {
  DESCRIBED(Label)
  std::string id;
};
struct Level {
  DESCRIBED(Level)
  Label first, second;
};

class Plan : public engine::Object {
  DESCRIBED(Plan, engine::Object)
 public:
  Label label;
  std::vector<Level> levels;
  std::map<std::string, Label> byName;
  std::optional<Label> spare;
  engine::Ref<Plan> next;
  std::shared_ptr<Plan> part;
  engine::Ref<engine::Object> any;
};

DESCRIBE(Label) { type.Field<&Label::id>("id"); }
DESCRIBE(Level) {
  type.Field<&Level::first>("first");
  type.Field<&Level::second>("second");
}
DESCRIBE(Plan) {
  type.Field<&Plan::next>("next");
  type.Field<&Plan::label>("label");
  type.Field<&Plan::levels>("levels").Runtime();
  type.Field<&Plan::byName>("byName");
  type.Field<&Plan::spare>("spare");
  type.Field<&Plan::part>("part");
  type.Field<&Plan::any>("any");
}

std::string Found(const FieldTraversal<Label>& traversal) {
  std::string ids;
  traversal.Traverse([&ids](Label& label) { ids += label.id + " "; });
  return ids;
}

}  // namespace

TEST(FieldTraversal, FindsEveryFieldOfATypeOwnerByOwner) {
  Plan plan, next;
  plan.label.id = "a";
  plan.byName["x"].id = "b";
  plan.spare = Label{"c"};
  plan.levels = {{{"f"}, {"g"}}, {{"h"}, {"i"}}};
  plan.next = &next;
  next.label.id = "d";
  next.part = engine::Make<Plan>();
  next.part->label.id = "e";
  next.part->next = &plan;  // a circle
  const FieldTraversal<Label> traversal(engine::See(plan));
  EXPECT_EQ(Found(traversal), "a b c d e f g h i ");
  EXPECT_EQ(traversal.GetEntries()[2].arrayIndex, -1);
  traversal.GetValues()[0]->id = "changed";
  EXPECT_EQ(plan.label.id, "changed");
}

TEST(FieldTraversal, CountsFieldsByTheTypeWithWhichTheyAreDeclared) {
  Plan plan, other;
  plan.any = &other;
  other.next = &plan;
  const FieldTraversal<Plan> traversal(engine::See(plan));
  EXPECT_EQ(traversal.GetValues(), (std::vector<Plan*>{nullptr, nullptr, &plan, nullptr}));
  EXPECT_EQ(traversal.GetEntries()[2].owner.object, &other);
}

TEST(FieldTraversal, TellsOfEachObjectThatItEntered) {
  Plan plan, next;
  plan.next = &next;
  next.any = &plan;
  auto found = FieldTraversal<Plan>::FindTraverse(engine::See(plan));
  EXPECT_EQ(found[engine::See(plan)].size(), 2u);  // `next` and `part`
  EXPECT_EQ(found[engine::See(next)].size(), 2u);
  const auto* label = found.Find({&next.label, &engine::TypeOf<Label>()});
  ASSERT_TRUE(label);
  EXPECT_TRUE(label->empty());
  Plan first;
  first.next = &plan;
  const std::size_t known = found.size();
  FieldTraversal<Plan>::FindTraverseRecursive(engine::See(first), found);
  EXPECT_EQ(found.size(), known + 2);  // with its label
}

TEST(FieldTraversal, EntersOnlyWhatThePredicateAccepts) {
  Plan plan, next;
  plan.label.id = "a";
  plan.levels.resize(2);
  plan.next = &next;
  next.label.id = "b";
  const auto* object = &engine::TypeOf<engine::Object>();
  const auto isObject = [object](engine::Seen child) { return child.type->Is(*object); };
  EXPECT_EQ(Found(FieldTraversal<Label>(engine::See(plan), isObject)), "a b ");
}

TEST(FieldTraversal, WalksLongChains) {
  std::deque<Plan> chain(200'000);
  for (std::size_t i = 1; i < chain.size(); ++i) chain[i - 1].next = &chain[i];
  EXPECT_EQ(FieldTraversal<Label>(engine::See(chain.front())).Count(), 200'000);
}
