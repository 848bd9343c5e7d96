#include "ui/framework/UrlRunner.h"

#include "engine/platform/OpenLink.h"
#include "engine/reflect/Describe.h"

namespace Corvane {

DESCRIBE(UrlRunner) {
  type.Field<&UrlRunner::url>("url");
  type.Method<&UrlRunner::Run>("Run");
}

void UrlRunner::Run() { engine::OpenLink(url); }

}  // namespace Corvane
