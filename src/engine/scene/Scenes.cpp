/*
 * Holds the loaded scenes and opens, closes and switches them. A request to load only queues a
 * SceneLoad; Update takes the queue up, at the end of a frame or straight from Load between
 * frames, and Open does the work. Closing destroys roots in rounds, because objects that end may
 * make new ones, then raises Unloaded and buries the scene. While its objects are being destroyed
 * a scene is still in the loaded list, and closing_ keeps SetActive from choosing it.
 */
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
  // Objects go first, because each root leaves the list of its scene, which must still exist.
  DestroyAllObjects();
  for (Scene* scene : loaded_) delete scene;
  delete kept_;
}

void Scenes::DestroyAllObjects() {
  while (DestroyRoots(AllRoots())) {
  }
}

/// One that ends may make others: call it until it finds none. One that is ending already has led here.
bool Scenes::DestroyRoots(const std::vector<SceneObject*>& roots) {
  bool found = false;
  for (SceneObject* root : roots) {
    if (root->dying_) continue;
    Destroy(root);
    found = true;
  }
  return found;
}

void Scenes::Register(std::string name, std::function<void()> fill) {
  makers_.insert_or_assign(std::move(name), std::move(fill));
}

void Scenes::Load(std::string_view name, LoadMode mode) {
  auto load = LoadInBackground(name, mode);
  if (!load) return;
  // At 0.9 the load counts as prepared, so the next Update opens it instead of spending one round
  // on preparing.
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
  if (std::exchange(updating_, true)) return;  // what one scene asks for while it opens comes after it
  // A copy, since opening erases from loads_ and may add to it.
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
  updating_ = false;
}

std::vector<Scene*> Scenes::Staying() const {
  std::vector<Scene*> staying = loaded_;
  std::erase_if(staying, [](const Scene* scene) { return scene->closing_; });
  return staying;
}

void Scenes::Open(const std::string& name, LoadMode mode) {
  const std::vector<Scene*> before = mode == LoadMode::Replace ? Staying() : std::vector<Scene*>();
  auto* scene = new Scene(name);
  loaded_.push_back(scene);
  Scene* activeBefore = std::exchange(active_, scene);  // what is made from now on belongs to it
  // All are marked before the first one closes, so that callbacks cannot make one of the others
  // active.
  for (Scene* old : before) old->closing_ = true;
  for (Scene* old : before) Close(old);
  if (const auto maker = makers_.find(name); maker != makers_.end()) {
    // A copy, so that filling may register the same name again without destroying the function
    // that runs.
    const auto fill = maker->second;
    detail::Guard("filling a scene", scene, fill);
  }
  if (mode == LoadMode::Add && !activeBefore->closing_) {
    active_ = activeBefore;
  } else {
    TellActiveChanged(activeBefore);
  }
}

void Scenes::Close(Scene* scene) {
  while (DestroyRoots(std::vector(scene->Roots()))) {
  }
  std::erase(loaded_, scene);
  detail::Guard("a listener to the end of a scene", scene, [&] { Unloaded(scene); });
  Bury(scene);
}

void Scenes::Unload(Scene* scene) {
  std::vector<Scene*> others = Staying();
  // Nothing is erased for a scene that is not loaded or is closing already, and the call ends
  // here.
  if (!std::erase(others, scene)) return;
  if (others.empty()) {
    LogError("The last scene cannot be unloaded", scene);
    return;
  }
  scene->closing_ = true;
  if (active_ == scene) SetActive(others.front());
  Close(scene);
}

void Scenes::SetActive(Scene* scene) {
  if (scene != active_ && !scene->closing_) TellActiveChanged(std::exchange(active_, scene));
}

void Scenes::TellActiveChanged(Scene* before) {
  detail::Guard("a listener to the active scene", active_, [&] { ActiveChanged(before, active_); });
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
  // Leaves the old list before SetScene, as Siblings finds a root's list through its scene.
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
