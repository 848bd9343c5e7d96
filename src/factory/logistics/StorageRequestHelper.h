#pragma once
#include <functional>
#include <memory>

#include "engine/scene/Component.h"

class IStorage;
class StorageRequest;

namespace StorageRequestHelper {

/// Submits the request as soon as the storage can serve it, perhaps inside this call. The wait ends with the
/// host, and when that becomes inactive.
engine::RoutineHandle RequestTilGranted(engine::Component& host, IStorage& storage,
                                        std::shared_ptr<StorageRequest> request);

}  // namespace StorageRequestHelper
