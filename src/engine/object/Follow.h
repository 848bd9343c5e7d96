#pragma once

namespace engine {

/// Lets a receiver hear an event, once, or hear it no more:
/// `Follow<&ForestView::OnTreeChanged>(tree.OnChanged, this, listen);`
template <auto Method, class E, class R> void Follow(E& event, R* receiver, bool listen) {
  listen ? event.template Set<Method>(receiver) : event.template Remove<Method>(receiver);
}

}  // namespace engine
