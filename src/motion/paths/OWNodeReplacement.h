#pragma once
#include "motion/paths/OWNode.h"

namespace ElbrinExtra::Pathing {

/// On a node from which no way leads: movers plan from another one there, if they may.
class OWNodeReplacement : public engine::Component {
  DESCRIBED(OWNodeReplacement, engine::Component)

 public:
  engine::Ref<OWNode> node;
};

}  // namespace ElbrinExtra::Pathing
