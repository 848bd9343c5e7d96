#pragma once
#include <array>
#include <cstdint>
#include <vector>

#include "factory/logistics/APackage.h"
#include "utility/runtime/WaitForBoth.h"

class IMachineIO;
class LogCarrier;
class MachineWorker;
class WorkingBase;

/// What works have on which two people carry logs.
class IHumanMachineGenGetters {
 public:
  virtual std::array<MachineWorker*, 2> Workers() const = 0;  // each has an end of the log
  virtual engine::SceneObject& Inport() const = 0;
  virtual ::LogCarrier& LogCarrier() const = 0;
  virtual IMachineIO& MachineIO() const = 0;
  virtual void PushOutput(IPackage& package, std::int32_t id) = 0;

 protected:
  ~IHumanMachineGenGetters() = default;
};

/// Two people who fetch a log, lay it on the bench, carry what has become of it to the output, and walk back.
/// The works say when.
class HumanMachineHelper {
 public:
  /// The log at the machine. Works may put one here that they did not have carried.
  engine::Ref<AProgressPackage> CurrentPackage;

  /// `host` are the works themselves.
  void Setup(engine::Component& host, IHumanMachineGenGetters& machine);
  /// Asks for the next log as soon as both stand at the input; in each frame.
  void Update();
  /// Ends with Process of both, which gets the progress of the log.
  void BringIntoWork(IPackage& package, WorkingBase& workingBase);
  /// For a log on which nothing is left to do: it lies on the bench, and the two come for it.
  void BringFinishedToDst(AProgressPackage& log, WorkingBase& workingBase, engine::SceneObject& outport);
  /// Whatever the two are doing ends. At the output the log is replaced by what the machine makes of it,
  /// which is pushed with the id 0.
  void BringToDst(engine::SceneObject& outport);
  /// That was taken.
  void OnPackageOutput();
  /// Back to the input. The next log is fetched once both are there.
  void MoveToSrc();
  void RevertPackages();

 private:
  void CarryToDst(engine::SceneObject& outport);
  void HandOver();
  std::vector<glm::vec3> AroundTheBench(glm::vec3 from, glm::vec3 to) const;

  engine::Component* host_ = nullptr;
  IHumanMachineGenGetters* machine_ = nullptr;
  const WorkingBase* bench_ = nullptr;  // since the first log
  Tavomir::WaitForBoth waitToAccessStorage_, waitAtLog_;
  IPackage* outPackage_ = nullptr;  // waits for room
  bool nextPackage_ = false;        // both are ready for one
};
