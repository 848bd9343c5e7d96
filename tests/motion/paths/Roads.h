/*
 * Spawns a group with a node for each place below it, then connects the nodes by their index. It
 * holds plain pointers and destroys nothing, so the scene objects outlive it. The tests create
 * their TestRuntime first.
 */
#pragma once
#include <initializer_list>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "motion/paths/OWNodeGroup.h"

/// A road network for tests: nodes at places, joined by their numbers.
struct Roads {
  using OWNode = ElbrinExtra::Pathing::OWNode;
  using Pair = std::pair<int, int>;

  Roads(const std::vector<glm::vec3>& places, const std::vector<Pair>& roads)
      : group(engine::Spawn("roads")->Add<ElbrinExtra::Pathing::OWNodeGroup>()) {
    for (const glm::vec3 place : places) {
      engine::SceneObject* object = engine::Spawn("node", &group->Owner());
      object->SetPosition(place);
      nodes.push_back(object->Add<OWNode>());
    }
    // A pair opens one direction; a road for both needs {0, 1} and {1, 0}.
    for (const auto& [from, to] : roads) Connect(from, to);
  }
  OWNode* operator[](int i) const { return nodes[static_cast<std::size_t>(i)]; }
  void Connect(int from, int to) { (*this)[from]->Connect(*(*this)[to]); }
  void Disconnect(int from, int to) { (*this)[from]->Disconnect(*(*this)[to]); }

  ElbrinExtra::Pathing::OWNodeGroup* group;
  std::vector<OWNode*> nodes;
};
