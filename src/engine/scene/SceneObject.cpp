/*
 * Keeps the tree of scene objects: sibling lists, activity, teardown, parenting and poses. Changes
 * of activity, parent and pose travel downwards from the object they were made on, and callbacks
 * run in the middle of these walks, so several of them copy or check again what they go through.
 * Destroying has a fixed order: EndAll disables and ends, the object leaves its siblings, and
 * BuryAll comes last. World poses are computed lazily: a setter marks them stale, and the next
 * read works them out from the parents down.
 */
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Vectors.h"
#include "engine/scene/Runtime.h"

namespace engine {

// ---- ObjectList

const std::vector<SceneObject*>& ObjectList::Read() const {
  // Remove leaves nulls behind, and the first reader after it closes them up. That shifts the
  // rest, so each index is written anew: [A, null, C] becomes [A, C], and the sibling_ of C goes
  // from 2 to 1.
  if (holes_) {
    auto& self = const_cast<ObjectList&>(*this);  // the same list to every reader
    std::erase(self.objects_, nullptr);
    self.holes_ = 0;
    self.Renumber(0);
  }
  return objects_;
}

void ObjectList::Renumber(std::size_t from) {
  for (std::size_t i = from; i < objects_.size(); ++i) objects_[i]->sibling_ = static_cast<std::uint32_t>(i);
}

void ObjectList::Add(SceneObject* object) {
  object->sibling_ = static_cast<std::uint32_t>(objects_.size());
  objects_.push_back(object);
}

void ObjectList::Remove(SceneObject* object) {
  // The index counts only if its slot holds this very object; one that is not listed, or was
  // removed before, changes nothing.
  if (object->sibling_ >= objects_.size() || objects_[object->sibling_] != object) return;
  objects_[object->sibling_] = nullptr;
  ++holes_;
  while (!objects_.empty() && !objects_.back()) {
    objects_.pop_back();
    --holes_;
  }
}

void ObjectList::Move(SceneObject* object, int index) {
  Read();
  const auto from = static_cast<std::ptrdiff_t>(object->sibling_);
  const auto to = std::clamp<std::ptrdiff_t>(index, 0, static_cast<std::ptrdiff_t>(objects_.size()) - 1);
  const auto begin = objects_.begin();
  // Only the span between the two places turns by one. In [A, B, C, D], A moved to 2 gives [B, C,
  // A, D], and D moved to 1 gives [A, D, B, C].
  if (from < to) std::rotate(begin + from, begin + from + 1, begin + to + 1);
  if (to < from) std::rotate(begin + to, begin + from, begin + from + 1);
  Renumber(static_cast<std::size_t>(std::min(from, to)));
}

// ---- life

SceneObject* Spawn(std::string_view name, SceneObject* parent, bool active) {
  if (!parent) return Spawn(name, *Scenes::Current().Active(), active);
  auto* object = new SceneObject(name);
  object->scene_ = parent->scene_;
  object->parent_ = parent;
  object->activeSelf_ = active;
  object->active_ = active && parent->active_;
  parent->children_.Add(object);
  return object;
}

SceneObject* Spawn(std::string_view name, Scene& scene, bool active) {
  auto* object = new SceneObject(name);
  object->scene_ = &scene;
  object->activeSelf_ = object->active_ = active;
  scene.roots_.Add(object);
  return object;
}

std::string SceneObject::ToString() const { return name_ + " (SceneObject)"; }

void SceneObject::SetActive(bool active) {
  activeSelf_ = active;
  Refresh(!parent_ || parent_->active_);
}

void SceneObject::Refresh(bool parentActive) {
  const bool now = activeSelf_ && parentActive && !dying_;
  if (now == active_) return;
  active_ = now;
  // Callbacks may change anything, this very state as well: whoever changed it last has finished the work.
  const auto isDone = [this, now] { return active_ != now || !IsAlive(); };
  for (std::size_t i = 0; i < components_.size();) {
    Component* component = components_[i];
    component->Refresh();
    if (!now) component->StopAllRoutines();
    if (isDone()) return;
    // Where some were destroyed, the rest moved up: begin again. A second time changes nothing.
    i = i < components_.size() && components_[i] == component ? i + 1 : 0;
  }
  const std::vector<SceneObject*> children = Children();
  for (SceneObject* child : children) {
    // A callback may have moved this child elsewhere, where SetParent has refreshed it already.
    if (child->parent_ == this) child->Refresh(now);
    if (isDone()) return;
  }
  detail::Guard("a listener to its activity", this, [this, now] { ActiveChanged(now); });
}

/// Callbacks may destroy an object further up. Then this runs once more inside itself, and ends the rest.
void SceneObject::EndAll() {
  // Set before any callback runs: Refresh now counts the object as inactive, and Destroy and
  // SetParent turn it away.
  dying_ = true;
  Refresh(false);
  for (std::size_t i = 0; i < components_.size(); ++i) components_[i]->End();
  const std::vector<SceneObject*> children = Children();
  for (SceneObject* child : children) {
    if (child->parent_ == this) child->EndAll();
  }
  // ended_ turns true before the event is raised, so a nested run cannot raise it twice.
  if (!std::exchange(ended_, true)) detail::Guard("a listener of the end", this, [this] { Destroyed(); });
}

void SceneObject::BuryAll() {
  for (SceneObject* child : Children()) child->BuryAll();
  if (!IsAlive()) return;
  for (Component* component : components_) {
    if (component->IsAlive()) Bury(component);
  }
  Bury(this);
}

void Destroy(SceneObject* object) {
  if (!object || !object->IsAlive() || object->dying_) return;
  object->EndAll();
  // Comes after EndAll, so callbacks still find the object among its siblings, and before BuryAll,
  // so that list does not hold it once it is buried.
  object->Siblings().Remove(object);
  object->BuryAll();
}

// ---- hierarchy

SceneObject& SceneObject::Root() {
  SceneObject* root = this;
  while (root->parent_) root = root->parent_;
  return *root;
}

// Which list this is follows from parent_ and scene_: remove the object before changing either,
// and add it after.
ObjectList& SceneObject::Siblings() const { return parent_ ? parent_->children_ : scene_->roots_; }

void SceneObject::SetScene(Scene* scene) {
  scene_ = scene;
  for (SceneObject* child : Children()) child->SetScene(scene);
}

void SceneObject::SetParent(SceneObject* parent, bool keepWorldPose) {
  // Refuses a parent that is this object or lies below it, which would close a ring and make Root
  // loop forever.
  if (parent == parent_ || dying_ || (parent && (parent->IsChildOf(*this) || parent->dying_))) return;
  // Read while the old parent still counts; this also clears stale_, so that MarkMoved below does
  // its full walk.
  const glm::vec3 position = Position(), scale = LossyScale();
  const glm::quat rotation = Rotation();
  Siblings().Remove(this);
  parent_ = parent;
  if (parent && parent->scene_ != scene_) SetScene(parent->scene_);
  Siblings().Add(this);
  MarkMoved();
  if (keepWorldPose) {
    const glm::vec3 above = parent ? parent->LossyScale() : glm::vec3(1);
    // World scale 6 below a parent of scale 2 becomes local 3. Below scale 0 there is no quotient,
    // and the world value is stored as it is.
    for (int i = 0; i < 3; ++i) localScale_[i] = above[i] != 0 ? scale[i] / above[i] : scale[i];
    SetPose(position, rotation);
  }
  Refresh(!parent || parent->active_);
  TellHierarchyChanged();
}

int SceneObject::SiblingIndex() const {
  Siblings().Read();
  return static_cast<int>(sibling_);
}

void SceneObject::SetSiblingIndex(int index) {
  const int before = SiblingIndex();
  Siblings().Move(this, index);
  if (SiblingIndex() != before) TellHierarchyChanged();
}

void SceneObject::TellHierarchyChanged() {
  for (std::size_t i = 0; i < components_.size();) {
    Component* component = components_[i];
    if (component->callbacks_ & Component::kHierarchy && component->running_) {
      detail::Guard("OnHierarchyChanged", component, [component] { component->OnHierarchyChanged(); });
    }
    if (i < components_.size() && components_[i] == component) ++i;  // else the next one moved up
  }
  const std::vector<SceneObject*> children = Children();
  for (SceneObject* child : children) child->TellHierarchyChanged();
}

bool SceneObject::IsChildOf(const SceneObject& above) const {
  for (const SceneObject* object = this; object; object = object->parent_) {
    if (object == &above) return true;
  }
  return false;
}

SceneObject* SceneObject::Find(std::string_view path) const {
  const std::size_t cut = path.find('/');
  const std::string_view name = path.substr(0, cut);
  for (SceneObject* child : Children()) {
    if (child->name_ != name) continue;
    if (cut == std::string_view::npos) return child;
    // A dead end does not stop the search: for "a/b" the next child named a is tried if the first
    // has no b.
    if (SceneObject* found = child->Find(path.substr(cut + 1))) return found;
  }
  return nullptr;
}

// ---- pose

void SceneObject::MarkMoved() {
  // While an object is stale all below it is too, so the walk can stop. OnMoved thus comes once,
  // however often the pose is set, until someone reads it.
  if (stale_) return;
  stale_ = true;
  for (std::size_t i = 0; i < components_.size(); ++i) {
    Component* component = components_[i];
    if (component->callbacks_ & Component::kMoved) {
      detail::Guard("OnMoved", component, [component] { component->OnMoved(); });
    }
  }
  for (SceneObject* child : Children()) child->MarkMoved();
}

glm::mat4 SceneObject::LocalToParent() const {
  glm::mat4 local = glm::mat4_cast(localRotation_);
  for (int i = 0; i < 3; ++i) local[i] *= localScale_[i];
  local[3] = glm::vec4(localPosition_, 1);
  return local;
}

void SceneObject::UpdatePose() const {
  localToWorld_ = parent_ ? parent_->LocalToWorld() * LocalToParent() : LocalToParent();
  rotation_ = parent_ ? parent_->Rotation() * localRotation_ : localRotation_;
  stale_ = false;
}

const glm::mat4& SceneObject::LocalToWorld() const {
  if (stale_) UpdatePose();
  return localToWorld_;
}

const glm::quat& SceneObject::Rotation() const {
  if (stale_) UpdatePose();
  return rotation_;
}

void SceneObject::SetLocalPosition(glm::vec3 position) {
  localPosition_ = position;
  MarkMoved();
}

void SceneObject::SetLocalRotation(const glm::quat& rotation) {
  localRotation_ = rotation;
  MarkMoved();
}

void SceneObject::SetLocalScale(glm::vec3 scale) {
  localScale_ = scale;
  MarkMoved();
}

glm::vec3 SceneObject::LocalEuler() const { return ToEuler(localRotation_); }
void SceneObject::SetLocalEuler(glm::vec3 degrees) { SetLocalRotation(FromEuler(degrees)); }
glm::vec3 SceneObject::Euler() const { return ToEuler(Rotation()); }
void SceneObject::SetEuler(glm::vec3 degrees) { SetRotation(FromEuler(degrees)); }

glm::vec3 SceneObject::LossyScale() const {
  // Undoing the world rotation leaves the scale on the diagonal; what stands beside it, such as
  // skew from turned and unevenly scaled parents, is dropped.
  const glm::mat3 unturned = glm::mat3_cast(glm::inverse(Rotation())) * glm::mat3(LocalToWorld());
  return {unturned[0][0], unturned[1][1], unturned[2][2]};
}

void SceneObject::SetPosition(glm::vec3 position) {
  if (parent_) {
    position = parent_->ToLocal(position);
    // Below what is scaled to nothing all places are one, but it may grow.
    if (!std::isfinite(position.x + position.y + position.z)) position = glm::vec3(0);
  }
  SetLocalPosition(position);
}

void SceneObject::SetRotation(const glm::quat& rotation) {
  SetLocalRotation(parent_ ? glm::inverse(parent_->Rotation()) * rotation : rotation);
}

void SceneObject::SetPose(glm::vec3 position, const glm::quat& rotation) {
  // Written without MarkMoved, as SetPosition marks at the end: components hear of one move, with
  // both parts in place.
  localRotation_ = parent_ ? glm::inverse(parent_->Rotation()) * rotation : rotation;
  SetPosition(position);
}

}  // namespace engine
