/*
 * Turns log lines and group loading into streams that callers listen to through OnNext. The log
 * stream is shared by all who ask while somebody holds it; each call for a group makes a new
 * stream.
 */
#include "app/assets/AssetStreams.h"

#include <thread>

#include "engine/object/Static.h"

namespace Zumo::AssetManager {
namespace {

/// Stands before the log's own sink. There is only one, so they never end in another order than they began.
struct LogStream : Observable<LogCallbackInfo> {
  // Setting an empty sink is how the previous one is obtained; it is kept to be called first for
  // each line and put back at the end.
  LogStream() : before(engine::SetLogSink({})) {
    engine::SetLogSink([this, thread = std::this_thread::get_id()](const engine::LogLine& line) {
      before(line);
      // Listeners hear only the thread that created the stream, though the earlier sink gets the
      // lines of all threads.
      if (std::this_thread::get_id() == thread) OnNext({line.text, {}, line.level});
    });
  }
  ~LogStream() { engine::SetLogSink(std::move(before)); }

  engine::LogSink before;
};

struct GroupStream : engine::Object, Observable<AssetGroup*> {
  void OnLoaded(AssetGroup* group) {
    if (group->Loaded()) OnNext(group);
  }
};
struct TruthStream : engine::Object, Observable<bool> {
  // Sends at each call, without asking Loaded() as GroupStream does.
  void OnLoaded(AssetGroup* group) { OnNext(group != nullptr); }
};

template <class S> std::shared_ptr<S> StreamOf(AssetGroup& group) {
  const auto stream = engine::Make<S>();
  group.OnLoaded.Add<&S::OnLoaded>(stream.get());
  return stream;
}

}  // namespace

std::shared_ptr<Observable<LogCallbackInfo>> LogCallbackAsObservable() {
  auto& current = engine::Static<std::weak_ptr<LogStream>>();
  auto stream = current.lock();
  // The static reference is weak, so the sink is restored once the last holder lets go, and the
  // next call builds a new stream.
  if (!stream) current = stream = std::make_shared<LogStream>();
  return stream;
}

std::shared_ptr<Observable<AssetGroup*>> AsObservable(AssetGroup& group) {
  return StreamOf<GroupStream>(group);
}
std::shared_ptr<Observable<bool>> AsObservable2(AssetGroup& group) { return StreamOf<TruthStream>(group); }

}  // namespace Zumo::AssetManager
