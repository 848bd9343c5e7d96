#include "factory/logistics/StorageRequestHelper.h"

#include "factory/logistics/IPackage.h"
#include "factory/logistics/IStorage.h"
#include "factory/logistics/StorageRequestQueue.h"

namespace StorageRequestHelper {
namespace {

engine::Routine SubmitWhenPossible(engine::Ref<IStorage> storage, std::shared_ptr<StorageRequest> request,
                                   bool notNow = false) {
  if (notNow) co_await engine::NextFrame();
  const StorageAction action = request->action;
  co_await engine::Until([storage, action] { return !storage || storage->CanRequest(action); });
  if (storage && !request->IsCompleted()) storage->Request(request);
}

/// Two requests, and what their storages have said. The requests belong to those who wait for them.
struct Pair {
  std::weak_ptr<PopRequest> popRequest;
  std::weak_ptr<PushRequest> pushRequest;
  DualRequestDelegate action;
  engine::Ref<IPackage> package;
  StoragePushLocation place;

  void Note(IPackage* p) { package = p; }
  void Note(const StoragePushLocation& p) { place = p; }
  void Run() const {
    const auto pop = popRequest.lock();
    const auto push = pushRequest.lock();
    if (!action || !pop || !push || !pop->storage || !push->storage) {
      if (pop) pop->OnCompleted();
      if (push) push->OnCompleted();
      return;
    }
    // From here on whoever asked completes them, in any order.
    pop->DependOn(nullptr);
    push->DependOn(nullptr);
    action(*pop->storage, pop, package.Get(), *push->storage, push, place);
  }
};

/// One of the two: its request, its storage, and how that calls back.
template <class A> struct Side {
  std::shared_ptr<StorageRequest> request;
  engine::Ref<IStorage> storage;
  engine::Callback<A> StorageRequest::*ready;

  void Begin(engine::Component& host, const RoutineDelegate& onNewRoutine) const {
    if (!storage || !host.Owner().IsActive()) return;
    const engine::RoutineHandle routine = RequestTilGranted(host, *storage, request);
    if (onNewRoutine) onNewRoutine(routine);
  }
};

template <class A, class B>
void Chain(engine::Component& host, const std::shared_ptr<Pair>& pair, const Side<A>& first,
           const Side<B>& second, const RoutineDelegate& onNewRoutine) {
  (*second.request).*second.ready = {&host, [pair](B answer) {
                                       pair->Note(answer);
                                       pair->Run();
                                     }};
  const auto askSecond = [&host, pair, own = first.request.get(), ready = first.ready, second,
                          onNewRoutine](A answer) {
    pair->Note(answer);
    own->*ready = {&host, [](A) {}};  // lets go of the second, so that its end can be seen
    own->DependOn(second.request);
    second.Begin(host, onNewRoutine);
  };
  (*first.request).*first.ready = {&host, askSecond};
  first.Begin(host, onNewRoutine);
}

/// `ready` is how the storage calls back; what it answers goes on to the action.
template <class R, class A, class F>
void RequestOne(engine::Component& host, IStorage& storage, const std::shared_ptr<R>& request,
                engine::Callback<A> StorageRequest::*ready, F action) {
  const std::weak_ptr<R> own = request;
  (*request).*ready = {&host, [own, action = std::move(action)](A answer) {
                         const auto served = own.lock();
                         if (action) action(*served->storage, served, answer);
                       }};
  RequestTilGranted(host, storage, request);
}

}  // namespace

engine::RoutineHandle RequestTilGranted(engine::Component& host, IStorage& storage,
                                        std::shared_ptr<StorageRequest> request) {
  const engine::Ref<IStorage> asked = &storage;
  const std::weak_ptr<StorageRequest> own = request;
  request->onDropped = {&host, [&host, asked, own] {
                          auto again = own.lock();
                          if (again && host.Owner().IsActive()) {
                            host.StartRoutine(SubmitWhenPossible(asked, std::move(again), true));
                          }
                        }};
  return host.StartRoutine(SubmitWhenPossible(asked, std::move(request)));
}

void DualRequest(engine::Component& host, IStorage& popStorage, IStorage& pushStorage,
                 const std::shared_ptr<PopRequest>& popReq, const std::shared_ptr<PushRequest>& pushReq,
                 bool popFirst, DualRequestDelegate action, RoutineDelegate onNewRoutine) {
  const auto pair = std::make_shared<Pair>(Pair{popReq, pushReq, std::move(action), {}, {}});
  const Side<IPackage*> pop{popReq, &popStorage, &StorageRequest::onPopReady};
  const Side<const StoragePushLocation&> push{pushReq, &pushStorage, &StorageRequest::onPushReady};
  if (popFirst) {
    Chain(host, pair, pop, push, onNewRoutine);
  } else {
    Chain(host, pair, push, pop, onNewRoutine);
  }
}

void DualRequest(engine::Component& host, IStorage& popStorage, IStorage& pushStorage, bool popFirst,
                 DualRequestDelegate action, RoutineDelegate onNewRoutine) {
  DualRequest(host, popStorage, pushStorage, engine::Make<PopRequest>(), engine::Make<PushRequest>(),
              popFirst, std::move(action), std::move(onNewRoutine));
}

void RequestPop(engine::Component& host, IStorage& popStorage, const std::shared_ptr<PopRequest>& popReq,
                PopRequestDelegate action) {
  RequestOne(host, popStorage, popReq, &StorageRequest::onPopReady, std::move(action));
}
void RequestPop(engine::Component& host, IStorage& popStorage, PopRequestDelegate action) {
  RequestPop(host, popStorage, engine::Make<PopRequest>(), std::move(action));
}

void RequestPush(engine::Component& host, IStorage& pushStorage, const std::shared_ptr<PushRequest>& pushReq,
                 PushRequestDelegate action) {
  RequestOne(host, pushStorage, pushReq, &StorageRequest::onPushReady, std::move(action));
}
void RequestPush(engine::Component& host, IStorage& pushStorage, PushRequestDelegate action) {
  RequestPush(host, pushStorage, engine::Make<PushRequest>(), std::move(action));
}

void ProcessQueued(const std::shared_ptr<StorageRequest>& request, StorageRequestQueue& requests,
                   std::function<StoragePushLocation()> pushLocGetter,
                   std::function<IPackage*()> popPkgGetter) {
  requests.Enqueue(request, [own = request.get(), pushLocGetter = std::move(pushLocGetter),
                             popPkgGetter = std::move(popPkgGetter)] {
    ProcessInstant(*own, pushLocGetter, popPkgGetter);
  });
}

void ProcessInstant(const StorageRequest& request, const std::function<StoragePushLocation()>& pushLocGetter,
                    const std::function<IPackage*()>& popPkgGetter) {
  if (request.action == StorageAction::Push) {
    request.onPushReady(pushLocGetter ? pushLocGetter() : StoragePushLocation());
  } else {
    request.onPopReady(popPkgGetter ? popPkgGetter() : nullptr);
  }
}

bool DefaultRequestCondition(const IStorage& storage, StorageAction mode) {
  using IStorageExt::FixFloatingPoint;
  if (mode == StorageAction::Pop) return FixFloatingPoint(storage.NetCount()) > 0;
  const float capacity = storage.Data() ? storage.Data()->Capacity() : 0;
  return mode == StorageAction::Push && FixFloatingPoint(capacity - storage.NetCount()) > 0;
}

}  // namespace StorageRequestHelper
