#pragma once
#include <vector>

#include "engine/reflect/WiredEvent.h"
#include "utility/runtime/ObjectExtensions.h"

namespace ElbrinExtra::Pathing {
class SimplePath;
class SimplePathMover;
}  // namespace ElbrinExtra::Pathing

/// Takes finished buildings away. It comes and goes as those ask who need it, the oldest wish first.
class ConstructionTrain : public engine::Component {
  DESCRIBED(ConstructionTrain, engine::Component)

 public:
  struct TrainRequest {
    engine::Ref<engine::SceneObject> requestor;
    bool needTrainIn;
    bool operator==(const TrainRequest&) const = default;
  };

  engine::Ref<engine::SceneObject> connector;
  engine::WiredEvent<> beginNewMoveEvent, endMoveEvent;

  // None of these when it is new.
  bool IsGoingIn() const { return state_ == State::GoingIn; }
  bool IsIn() const { return state_ == State::In; }
  bool IsGoingOut() const { return state_ == State::GoingOut; }
  bool IsOut() const { return state_ == State::Out; }

  ElbrinExtra::Pathing::SimplePathMover* Mover() const;
  ElbrinExtra::Pathing::SimplePath* Path() const { return path_.Get(); }
  void SetPath(ElbrinExtra::Pathing::SimplePath* path);
  const std::vector<TrainRequest>& Requests() const { return requests_; }

  void RequestIn(engine::SceneObject& requestor) { RegisterRequest(requestor, true, true); }
  void UnrequestIn(engine::SceneObject& requestor) { RegisterRequest(requestor, true, false); }
  void RequestOut(engine::SceneObject& requestor) { RegisterRequest(requestor, false, true); }
  void UnrequestOut(engine::SceneObject& requestor) { RegisterRequest(requestor, false, false); }
  void RegisterRequest(engine::SceneObject& requestor, bool goIn, bool isWanted);
  void ThinkAndMove();
  void GoIn(ElbrinExtra::Pathing::SimplePath& path) { Go(path, State::GoingIn, State::In); }
  void GoOut(ElbrinExtra::Pathing::SimplePath& path) { Go(path, State::GoingOut, State::Out); }

 private:
  enum class State : std::uint8_t { New, GoingIn, In, GoingOut, Out };
  void Go(ElbrinExtra::Pathing::SimplePath& path, State way, State end);

  engine::Ref<ElbrinExtra::Pathing::SimplePath> path_;
  State state_ = State::New;
  std::vector<TrainRequest> requests_;
  mutable engine::Ref<ElbrinExtra::Pathing::SimplePathMover> mover_;
};
