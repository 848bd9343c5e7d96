#include "workshop/AConstructingSub.h"

#include "engine/reflect/Describe.h"
#include "workshop/Constructing.h"
#include "workshop/ConstructionView.h"

DESCRIBE(AConstructingSub) {}

Constructing* AConstructingSub::Constructing() const {
  return ElbrinExtra::ObjectExtensions::AutoGetParentAndCache(this, constructing_, true);
}

Blueprint* AConstructingSub::GetBlueprint() const {
  const ConstructionView* view = Constructing() ? Constructing()->ConstructionView() : nullptr;
  return view ? view->Blueprint() : nullptr;
}
