#include "ui/framework/Keys.h"

#include <algorithm>

#include "engine/content/Content.h"
#include "engine/reflect/Describe.h"

namespace Corvane {

DESCRIBE(Keys) { type.Field<&Keys::keys>("keys"); }

Keys* Keys::Instance() { return engine::Content::Current().Get<Keys>("localization/keys"); }

bool Keys::Contains(std::string_view key) const {
  return std::find(keys.begin(), keys.end(), key) != keys.end();
}

}  // namespace Corvane
