#pragma once
#include <string>

#include "engine/reflect/Member.h"
#include "engine/time/DateTime.h"
#include "utility/core/OrderedMap.h"

namespace Corvane::Idle {
class World;
}

/// Makes a member a field of a support case, under a key and a name for people.
struct HSFieldAttribute : engine::Attribute {
  explicit HSFieldAttribute(std::string id, std::string label = {}, bool multiline = false)
      : id(std::move(id)), label(std::move(label)), multiline(multiline) {}
  std::string id, label;
  bool multiline;  // of a text
};

/// What a support desk takes with a case.
struct CustomIssueField {
  enum class Kind : std::uint8_t { Number, SingleLine, MultiLine, Date, Boolean };
  Kind kind;
  engine::Value value;
};

/// What those who help a player should know of him and his game. His letters tell them; no support desk asks
/// for it so far.
class HelpShiftContent : public engine::Object {
  DESCRIBED(HelpShiftContent, engine::Object)

 public:
  using Fields = OrderedMap<std::string, CustomIssueField>;
  /// The marked members of an object, under `prefix` and their keys.
  static Fields GetCifs(const engine::Object& container, const std::string& prefix);

  /// What a world counts.
  class GameData : public engine::Object {
    DESCRIBED(GameData, engine::Object)

   public:
    explicit GameData(const Corvane::Idle::World* world = nullptr) : world_(world) {}
    /// Those that a case always needs, under the names of these members.
    Fields GetCifs(const std::string& prefix) const;

    std::int32_t evolve() const;
    std::int64_t diamond() const;
    std::int64_t reputation() const;
    std::int64_t bizpoint() const;
    double Gold() const;
    std::int32_t supervisors() const;
    std::int32_t supervisor_total_levels() const;
    std::int64_t order_processed() const;
    double diamond_spent() const;
    double bizpoint_spent() const;
    std::int64_t tree_chopped() const;
    std::int64_t tree_planted() const;
    std::int64_t chest_opened() const;
    std::int64_t premium_chest_opened() const;
    std::int64_t biz_chest_opened() const;
    std::int64_t ws_chest_opened() const;
    double diamond_earned() const;
    double bizpoint_earned() const;
    double reputation_earned() const;

   private:
    const Corvane::Idle::World* world_;  // an asset
  };

  HelpShiftContent();

  std::shared_ptr<GameData> main, ww;  // the factory, and the world of the events
  engine::DateTime feedback_time, install_time;

  std::string caseId;
  std::string application = "Timbrex Inc";
  std::int32_t videos = 0;
  bool dev_build = false;
  std::string device, feedback_time_str, version, os = "Android", install_time_str, os_version, bundle;
  float PlayTime = 0;
  std::string AppsflyerId;
  std::string UserId;  // by which the game's server knows him; empty without an account
  float PaymentSum = 0;
  std::string iaps;
  std::int32_t JoinEventCount = 0;
  std::string validated_iaps, language;
};
