#pragma once
#include "app/world/WorldVisual.h"
#include "factory/logistics/APackage.h"
#include "factory/logistics/BundlePackage.h"
#include "factory/logistics/BundlePackageData.h"
#include "factory/logistics/CommonStorage.h"
#include "factory/logistics/PackageData.h"
#include "factory/logistics/PackageDataFactory.h"
#include "factory/logistics/PackageFactory.h"
#include "factory/logistics/PackageMapping.h"
#include "factory/logistics/PackageMappingResources.h"
#include "factory/machines/Machine.h"
#include "factory/machines/MachineGeneration.h"
#include "factory/machines/MachineGenerations.h"
#include "factory/machines/MachineProcessingRewardGiver.h"
#include "factory/machines/MachineProcessor.h"
#include "factory/machines/SpeedController.h"
#include "tests/factory/machines/TestFactory.h"

/// Works that do nothing by themselves, and write down what the machine tells them.
class NotedWorks : public MachineGeneration {
  DESCRIBED(NotedWorks, MachineGeneration)

 public:
  static std::string& Notes() { return engine::Static<std::string>(); }
  static std::string Take() { return std::exchange(Notes(), {}); }

  void OnInitialize() override { Notes() += "initialize "; }
  void OnStartWork() override {
    MachineGeneration::OnStartWork();
    Notes() += "start ";
  }
  void OnUpdate(float) override { ++updates; }
  void OnStop() override {
    MachineGeneration::OnStop();
    Notes() += "stop ";
  }
  void RevertPackages() override {
    MachineGeneration::RevertPackages();
    Notes() += "revert ";
  }
  void OnPackageInput(IPackage&, std::int32_t id) override { Notes() += "in" + std::to_string(id) + " "; }
  void OnPackageOutput(std::int32_t id) override { Notes() += "out" + std::to_string(id) + " "; }

  using MachineGeneration::RequestDstStorage;
  using MachineGeneration::RequestSrcStorage;
  int updates = 0;
};

/// A factory of which one machine stands in the scene, between two storages. It takes logs, which are
/// half-cut logs inside, and makes boards.
class TestFloor : public TestFactory {
 public:
  TestFloor() {
    mappings = Make<PackageMappingResources>();
    main->packageMappingResources = mappings;
    AddKind<::Log>();
    peeler->inputPackageMapping = AddKind<HalfCutLog>();
    peeler->outputPackageMapping = AddKind<Board>();
    AddKind<BundlePackage>();
  }

  template <class P> PackageMapping* AddKind() {
    auto* kind = Make<PackageMapping>();
    kind->id = engine::TypeOf<P>().ShortName();
    kind->defaultTemplate = engine::Spawn(kind->id, nullptr, false)->Add<P>();
    mappings->mappings.push_back(kind);
    return kind;
  }
  template <class G> static G* MakeWorks() {
    engine::SceneObject* object = engine::Spawn("works", nullptr, false);
    object->Add<SpeedController>();
    G* works = object->Add<G>();
    object->SetActive(true);  // under nothing: a template sleeps by its parent in the game
    object->SetActive(false);
    return works;
  }

  /// The machine of the scene with such works at each stage.
  template <class G> Machine& Place(MachineData& data) {
    auto* works = MakeWorks<G>();
    data.generations = {works};
    return Place(data);
  }
  Machine& Place(MachineData& data) {
    if (!visual) visual = &Spawn<WorldVisual>([this](WorldVisual& one) { one.data = main; })->Owner();
    machine = &Build(visual);
    machine->Setup(&data);
    return *machine;
  }
  Machine& Build(engine::SceneObject* parent) {
    engine::SceneObject* object = engine::Spawn("machine", parent);
    object->Add<MachineProcessor>();
    object->Add<MachineProcessingRewardGiver>();
    object->Add<MachineGenerations>();
    return *object->Add<Machine>([&](Machine& one) {
      one.src = src = MakeStorage("src");
      one.dst = dst = MakeStorage("dst");
    });
  }

  static CommonStorage* MakeStorage(const char* name) { return engine::Spawn(name)->Add<CommonStorage>(); }

  static std::shared_ptr<PackageData> MakeLog(double value = 10) {
    auto log = engine::Make<PackageData>();
    log->SetBaseValue(value);
    log->SetViewType(&engine::TypeOf<::Log>());
    return log;
  }
  void Deliver(int logs = 1) const {
    for (int i = 0; i < logs; ++i) src->Push(*PackageFactory::CreatePackage(MakeLog()));
  }
  template <class G> G& Works() const { return dynamic_cast<G&>(*machine->MachineData()->CurrentGen()); }
  MachineProcessor& Processor() const { return *machine->Owner().Get<MachineProcessor>(); }

  PackageMappingResources* mappings;
  engine::SceneObject* visual = nullptr;
  Machine* machine = nullptr;
  CommonStorage *src = nullptr, *dst = nullptr;
};
