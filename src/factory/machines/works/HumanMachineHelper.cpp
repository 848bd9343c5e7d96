#include "factory/machines/works/HumanMachineHelper.h"

#include "engine/base/Vectors.h"
#include "factory/machines/IMachineIO.h"
#include "factory/machines/works/LogCarrier.h"
#include "factory/machines/works/LogMeasure.h"
#include "factory/machines/works/MachineWorker.h"
#include "factory/machines/works/WorkingBase.h"
#include "utility/runtime/VisibleMove.h"

using namespace engine;

void HumanMachineHelper::Setup(Component& host, IHumanMachineGenGetters& machine) {
  host_ = &host;
  machine_ = &machine;
  waitToAccessStorage_.Start([this] { nextPackage_ = true; });
  nextPackage_ = !CurrentPackage;
}

void HumanMachineHelper::Update() {
  if (!nextPackage_ || CurrentPackage || !machine_->MachineIO().ShouldRequestInput()) return;
  nextPackage_ = false;
  machine_->MachineIO().RequestSrcStorage(0);
}

void HumanMachineHelper::BringIntoWork(IPackage& package, WorkingBase& workingBase) {
  nextPackage_ = false;
  auto* log = dynamic_cast<AProgressPackage*>(&package);
  if (!log) return;
  CurrentPackage = log;
  bench_ = &workingBase;
  workingBase.bounds = {glm::vec3(0), log->Size()};

  // At the input, as high as it will lie on the bench.
  const Tavomir::Utilities::VisibleMove move(log->Owner());
  const SceneObject &port = machine_->Inport(), &bench = workingBase.Owner();
  const glm::vec3 place(port.Position().x, bench.Position().y, port.Position().z);
  log->Owner().SetParent(&host_->Owner());
  log->Owner().SetPose(place, LookRotation(-port.Right()));

  LogCarrier& carrier = machine_->LogCarrier();
  carrier.SetObject(log->Owner());
  for (std::size_t i = 0; i < 2; ++i) {
    machine_->Workers()[i]->FollowTransform(*carrier.LogEnds()[i]);
    machine_->Workers()[i]->TriggerBringAnimation();
  }
  const auto begin = [this, &bench](SceneObject& carried) {
    carried.SetPose(bench.Position(), LookRotation(bench.Right()));
    for (MachineWorker* worker : machine_->Workers()) {
      worker->StopFollowing();
      worker->Process(CurrentPackage->Progress());
    }
  };
  carrier.CarryLog(bench.Position(), bench.Euler(), begin, /*delayRotation=*/true);
}

// ---- to the output

void HumanMachineHelper::BringFinishedToDst(AProgressPackage& log, WorkingBase& workingBase,
                                            SceneObject& outport) {
  nextPackage_ = false;
  CurrentPackage = &log;
  bench_ = &workingBase;
  const SceneObject& bench = workingBase.Owner();
  log.Owner().SetParent(&host_->Owner());
  log.Owner().SetPose(bench.Position(), LookRotation(bench.Right()));
  machine_->LogCarrier().Owner().SetPose(bench.Position(), bench.Rotation());
  BringToDst(outport);
}

void HumanMachineHelper::BringToDst(SceneObject& outport) {
  waitAtLog_.Start([this, &outport] { CarryToDst(outport); });
  for (std::size_t i = 0; i < 2; ++i) {
    MachineWorker& worker = *machine_->Workers()[i];
    const SceneObject& end = *machine_->LogCarrier().LogEnds()[i];
    if (worker.Task()) worker.Task()->CleanUp();
    worker.MoveToTargetThenRotate(
        end.Position(), end.Euler(), [this] { waitAtLog_.Signal(); },
        /*snapToRelativeAxis=*/true, /*walk=*/true);
  }
}

void HumanMachineHelper::CarryToDst(SceneObject& outport) {
  if (!CurrentPackage) return;
  LogCarrier& carrier = machine_->LogCarrier();
  carrier.SetObject(CurrentPackage->Owner());
  for (std::size_t i = 0; i < 2; ++i) {
    // The log looks the other way than when it came, and so its ends have changed places.
    machine_->Workers()[i]->FollowTransform(*carrier.LogEnds()[1 - i]);
    machine_->Workers()[i]->TriggerBringAnimation();
  }
  carrier.CarryLog(
      outport.Position(), outport.Euler(), [this](SceneObject&) { HandOver(); },
      /*delayRotation=*/false);
}

void HumanMachineHelper::HandOver() {
  for (MachineWorker* worker : machine_->Workers()) worker->StopFollowing();
  outPackage_ = machine_->MachineIO().SpawnOutputPackage();
  if (!outPackage_) return;
  SceneObject& log = CurrentPackage->Owner();
  outPackage_->Transform().SetParent(&host_->Owner());
  outPackage_->Transform().SetPose(log.Position(), log.Rotation());
  log.SetActive(false);
  machine_->PushOutput(*outPackage_, 0);
}

void HumanMachineHelper::OnPackageOutput() {
  outPackage_ = nullptr;
  if (AProgressPackage* log = std::exchange(CurrentPackage, nullptr).Get()) {
    machine_->MachineIO().RemoveLast(true, *log);
  }
}

void HumanMachineHelper::MoveToSrc() {
  waitToAccessStorage_.Reset();
  const SceneObject& port = machine_->Inport();
  const auto ends = machine_->LogCarrier().LogEnds();
  const float half = glm::distance(ends[0]->Position(), ends[1]->Position()) / 2;
  for (MachineWorker* worker : machine_->Workers()) {
    const glm::vec3 toLog = worker->id % 2 ? port.Right() : -port.Right();
    const glm::vec3 place = port.Position() - toLog * half;
    std::vector<glm::vec3> way = AroundTheBench(worker->Owner().Position(), place);
    way.push_back(place);
    worker->FollowWay(
        std::move(way), ToEuler(LookRotation(toLog)), [this] { waitToAccessStorage_.Signal(); },
        /*walk=*/true);
  }
}

/// The corners that lie between two places, if the bench does.
std::vector<glm::vec3> HumanMachineHelper::AroundTheBench(glm::vec3 from, glm::vec3 to) const {
  if (!bench_) return {};
  const SceneObject& bench = bench_->Owner();
  const glm::vec3 a = bench.ToLocal(from), b = bench.ToLocal(to);
  const float end = bench_->Length() / 2, room = LogMeasure(1.2f);
  if (a.z * b.z >= 0 || std::abs(glm::mix(a.x, b.x, a.z / (a.z - b.z))) >= end) return {};
  const float corner = std::copysign(end + room, a.x);
  return {bench.ToWorld({corner, a.y, a.z}), bench.ToWorld({corner, a.y, -a.z})};
}

void HumanMachineHelper::RevertPackages() {
  if (outPackage_) std::exchange(outPackage_, nullptr)->DoDestroy();
  CurrentPackage = nullptr;
  machine_->LogCarrier().object = nullptr;
}
