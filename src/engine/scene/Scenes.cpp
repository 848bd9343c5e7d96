#include "engine/scene/Scenes.h"

#include <algorithm>

#include "engine/object/Log.h"
#include "engine/scene/Runtime.h"

namespace engine {

Scenes& Scenes::Current() { return Static<Scenes>(); }

Scenes::Scenes() : kept_(new Scene("kept")) {
  active_ = new Scene("start");
  loaded_.push_back(active_);
}

Scenes::~Scenes() {
  DestroyAllObjects();
  for (Scene* scene : loaded_) delete scene;
  delete kept_;
}

void Scenes::DestroyAllObjects() {
  for (std::vector<SceneObject*> roots; !(roots = AllRoots()).empty();) {  // one that ends may make others
    for (SceneObject* root : roots) Destroy(root);
  }
}

void Scenes::Register(std::string name, std::function<void()> fill) {
  makers_.insert_or_assign(std::move(name), std::move(fill));
}

void Scenes::Load(std::string_view name, LoadMode mode) {
  auto load = LoadInBackground(name, mode);
  if (!load) return;
  load->progress_ = 0.9f;
  if (!Runtime::Current().InFrame()) Update();
}

std::shared_ptr<SceneLoad> Scenes::LoadInBackground(std::string_view name, LoadMode mode) {
  if (!IsRegistered(name)) {
    LogError("There is no scene named " + std::string(name));
    return nullptr;
  }
  auto load = Make<SceneLoad>();
  load->name_ = name;
  load->mode_ = mode;
  loads_.push_back(load);
  return load;
}

void Scenes::Update() {
  const auto loads = loads_;
  for (const auto& load : loads) {
    if (load->progress_ < 0.9f) {
      load->progress_ = 0.9f;
    } else if (load->activate) {
      std::erase(loads_, load);
      Open(load->name_, load->mode_);
      load->progress_ = 1;
    }
  }
}

void Scenes::Open(const std::string& name, LoadMode mode) {
  const std::vector<Scene*> before = mode == LoadMode::Replace ? loaded_ : std::vector<Scene*>();
  auto* scene = new Scene(name);
  loaded_.push_back(scene);
  Scene* activeBefore = std::exchange(active_, scene);  // what is made from now on belongs to it
  for (Scene* old : before) Close(old);
  if (const auto maker = makers_.find(name); maker != makers_.end()) {
    const auto fill = maker->second;
    detail::Guard("filling a scene", scene, fill);
  }
  if (mode == LoadMode::Add) {
    active_ = activeBefore;
  } else {
    ActiveChanged(activeBefore, scene);
  }
}

void Scenes::Close(Scene* scene) {
  while (!scene->Roots().empty()) {
    const std::vector<SceneObject*> roots = scene->Roots();
    for (SceneObject* root : roots) Destroy(root);
  }
  std::erase(loaded_, scene);
  Unloaded(scene);
  Bury(scene);
}

void Scenes::Unload(Scene* scene) {
  if (std::find(loaded_.begin(), loaded_.end(), scene) == loaded_.end()) return;
  if (loaded_.size() == 1) {
    LogError("The last scene cannot be unloaded", scene);
    return;
  }
  if (active_ == scene) SetActive(loaded_.front() == scene ? loaded_[1] : loaded_.front());
  Close(scene);
}

void Scenes::SetActive(Scene* scene) {
  if (scene == active_) return;
  Scene* before = std::exchange(active_, scene);
  ActiveChanged(before, scene);
}

Scene* Scenes::Find(std::string_view name) const {
  for (Scene* scene : loaded_) {
    if (scene->Name() == name) return scene;
  }
  return nullptr;
}

void Scenes::KeepAcrossLoads(SceneObject* object) { Move(object, *kept_); }

void Scenes::Move(SceneObject* object, Scene& scene) {
  SceneObject& root = object->Root();
  root.Siblings().Remove(&root);
  root.SetScene(&scene);
  root.Siblings().Add(&root);
}

std::vector<SceneObject*> Scenes::AllRoots() const {
  std::vector<SceneObject*> roots;
  for (const Scene* scene : loaded_) roots.insert(roots.end(), scene->Roots().begin(), scene->Roots().end());
  roots.insert(roots.end(), kept_->Roots().begin(), kept_->Roots().end());
  return roots;
}

}  // namespace engine
