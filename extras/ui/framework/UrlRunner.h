#pragma once
#include <string>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace Corvane {

/// Opens a web page.
class UrlRunner : public engine::Component {
  DESCRIBED(UrlRunner, engine::Component)

 public:
  std::string url;
  void Run();
};

}  // namespace Corvane
