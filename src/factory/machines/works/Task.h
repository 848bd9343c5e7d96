#pragma once

class MachineWorker;

namespace MachineNamespace {

using Worker = ::MachineWorker;

/// Hears how a task goes.
class TaskEventListener {
 public:
  virtual void OnTaskStart(Worker& owner) = 0;
  virtual void OnTaskDone(Worker& owner) = 0;
  virtual void OnTaskProgress(Worker& owner, float progress) = 0;

 protected:
  ~TaskEventListener() = default;
};

/// What a worker at a machine does. Worker and listener live at least as long; there may be no listener.
class Task {
 public:
  virtual ~Task() = default;
  virtual void Init(Worker& taskOwner, TaskEventListener* eventListener) = 0;
  virtual void Start(float initialProgress) = 0;
  virtual void Update(float /*deltaTime*/) {}
  /// It ends where it is, and tells nobody: somebody else moves the worker from now on.
  virtual void CleanUp() {}
};

}  // namespace MachineNamespace
