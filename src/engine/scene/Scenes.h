#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Event.h"
#include "engine/scene/Scene.h"

namespace engine {

enum class LoadMode : std::uint8_t { Replace, Add };

/// A scene on its way. It stands ready at progress 0.9 until `activate` allows it to appear.
class SceneLoad : public Object {
 public:
  bool activate = true;
  float Progress() const { return progress_; }
  bool IsDone() const { return progress_ >= 1; }

 private:
  friend class Scenes;
  std::string name_;
  LoadMode mode_ = LoadMode::Replace;
  float progress_ = 0;
};

/// The loaded scenes of the running game, and how to make others.
class Scenes {
 public:
  static Scenes& Current();

  /// What fills the scene of that name; objects made inside it are its roots.
  void Register(std::string name, std::function<void()> fill);
  bool IsRegistered(std::string_view name) const { return makers_.find(name) != makers_.end(); }

  /// Takes effect when the running frame ends, or at once between frames; while another scene opens, with the
  /// next frame. An unknown name is logged.
  void Load(std::string_view name, LoadMode mode = LoadMode::Replace);
  /// Prepares the scene over the next frames.
  std::shared_ptr<SceneLoad> LoadInBackground(std::string_view name, LoadMode mode = LoadMode::Replace);
  void Unload(Scene* scene);

  Scene* Active() const { return active_; }
  void SetActive(Scene* scene);
  const std::vector<Scene*>& Loaded() const { return loaded_; }
  Scene* Find(std::string_view name) const;
  /// Takes the object's root out of its scene, so that it survives the loading of others.
  void KeepAcrossLoads(SceneObject* object);
  /// Makes the object's root one of another scene.
  void Move(SceneObject* object, Scene& scene);
  /// The roots of all loaded scenes, kept objects last.
  std::vector<SceneObject*> AllRoots() const;

  /// Every T in the loaded scenes.
  template <class T> std::vector<T*> FindAll(bool includeInactive = false) const {
    std::vector<T*> found;
    for (SceneObject* root : AllRoots()) {
      for (T* one : root->GetAllInChildren<T>(includeInactive)) found.push_back(one);
    }
    return found;
  }
  template <class T> T* FindFirst(bool includeInactive = false) const {
    for (SceneObject* root : AllRoots()) {
      if (T* found = root->GetInChildren<T>(includeInactive)) return found;
    }
    return nullptr;
  }

  Event<Scene*> Unloaded;               // its objects are gone, it can still be read
  Event<Scene*, Scene*> ActiveChanged;  // the one before, the one now

  Scenes();
  ~Scenes();

 private:
  friend class Runtime;
  void Update();  // at the end of a frame
  void DestroyAllObjects();
  static bool DestroyRoots(const std::vector<SceneObject*>& roots);
  void TellActiveChanged(Scene* before);
  std::vector<Scene*> Staying() const;  // the loaded ones that are not about to end
  void Open(const std::string& name, LoadMode mode);
  void Close(Scene* scene);

  std::map<std::string, std::function<void()>, std::less<>> makers_;
  std::vector<Scene*> loaded_;
  Scene* active_ = nullptr;
  Scene* kept_ = nullptr;
  std::vector<std::shared_ptr<SceneLoad>> loads_;
  bool updating_ = false;
};

}  // namespace engine
