#include "utility/runtime/Identities.h"

#include "engine/object/Static.h"

namespace ElbrinExtra::AppConsts {

std::vector<std::shared_ptr<GUIDImplementation>>& GUIDImplementations() {
  return engine::Static<std::vector<std::shared_ptr<GUIDImplementation>>>();
}
std::vector<std::shared_ptr<NameIDImplementation>>& NameIDImplementations() {
  return engine::Static<std::vector<std::shared_ptr<NameIDImplementation>>>();
}

}  // namespace ElbrinExtra::AppConsts
