#pragma once
#include <functional>
#include <memory>

#include "factory/logistics/StorageRequest.h"

class IStorage;
class StorageRequestQueue;

/// How to ask storages for their goods. Whoever asks completes each request when he is done with the storage:
/// others wait behind him. A pop can be served without a package; then there is nothing to move. All waits
/// and calls end with the host.
namespace StorageRequestHelper {

using PopRequestDelegate =
    std::function<void(IStorage& popSt, const std::shared_ptr<PopRequest>& popReq, IPackage* peekPkg)>;
using PushRequestDelegate = std::function<void(IStorage& pushSt, const std::shared_ptr<PushRequest>& pushReq,
                                               const StoragePushLocation& pushLoc)>;
using DualRequestDelegate = std::function<void(
    IStorage& popSt, const std::shared_ptr<PopRequest>& popReq, IPackage* peekPkg, IStorage& pushSt,
    const std::shared_ptr<PushRequest>& pushReq, const StoragePushLocation& pushLoc)>;
using RoutineDelegate = std::function<void(engine::RoutineHandle)>;

/// Submits the request as soon as the storage can serve it, perhaps inside this call. The wait ends with the
/// host, and when that becomes inactive.
engine::RoutineHandle RequestTilGranted(engine::Component& host, IStorage& storage,
                                        std::shared_ptr<StorageRequest> request);

/// Waits for one storage, and while that holds its queue, for the other; then calls. When the second wait
/// ends before, the first storage goes on without this request.
void DualRequest(engine::Component& host, IStorage& popStorage, IStorage& pushStorage,
                 const std::shared_ptr<PopRequest>& popReq, const std::shared_ptr<PushRequest>& pushReq,
                 bool popFirst, DualRequestDelegate action, RoutineDelegate onNewRoutine = {});
void DualRequest(engine::Component& host, IStorage& popStorage, IStorage& pushStorage, bool popFirst,
                 DualRequestDelegate action, RoutineDelegate onNewRoutine = {});

void RequestPop(engine::Component& host, IStorage& popStorage, const std::shared_ptr<PopRequest>& popReq,
                PopRequestDelegate action);
void RequestPop(engine::Component& host, IStorage& popStorage, PopRequestDelegate action);
void RequestPush(engine::Component& host, IStorage& pushStorage, const std::shared_ptr<PushRequest>& pushReq,
                 PushRequestDelegate action);
void RequestPush(engine::Component& host, IStorage& pushStorage, PushRequestDelegate action);

/// Has a request served when those before it are completed. The getters tell where a package can go then, or
/// which one can be had.
void ProcessQueued(const std::shared_ptr<StorageRequest>& request, StorageRequestQueue& requests,
                   std::function<StoragePushLocation()> pushLocGetter,
                   std::function<IPackage*()> popPkgGetter);
/// Serves a request at once, for storages without a queue.
void ProcessInstant(const StorageRequest& request, const std::function<StoragePushLocation()>& pushLocGetter,
                    const std::function<IPackage*()>& popPkgGetter = {});

/// Whether a storage that holds a pile has something to take, or room, once all its requests are done.
bool DefaultRequestCondition(const IStorage& storage, StorageAction mode);

}  // namespace StorageRequestHelper
