#pragma once
#include "engine/object/Static.h"
#include "utility/runtime/FileUtils.h"

namespace Corvane {

/// The one storage of a class that keeps its file in the document folder.
template <class Storage> Storage& DocumentStorage() {
  struct Shared {
    Storage storage{FileUtils::GetDocumentPath(Storage::FileName).string()};
  };
  return engine::Static<Shared>().storage;
}

}  // namespace Corvane
