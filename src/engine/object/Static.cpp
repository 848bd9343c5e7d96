#include "engine/object/Static.h"

#include <vector>

namespace engine {
namespace {

std::vector<Object*>& Statics() {
  static auto& statics = *new std::vector<Object*>;
  return statics;
}

}  // namespace

void detail::KeepStatic(Object* holder) { Statics().push_back(holder); }

void EndStatics(void (*between)()) {
  auto& statics = Statics();
  while (!statics.empty()) {  // one that ends may ask for another
    Object* last = statics.back();
    statics.pop_back();
    delete last;
    between();
  }
}

}  // namespace engine
