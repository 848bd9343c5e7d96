#pragma once
#include <memory>
#include <string>

#include "app/assets/AssetGroup.h"
#include "engine/object/Log.h"

namespace Zumo::AssetManager {

/// What others tell, for as long as somebody holds it.
template <class T> struct Observable { engine::Event<T> OnNext; };

struct LogCallbackInfo {
  std::string Condition;   // the line
  std::string StackTrace;  // empty: the log keeps none
  engine::LogLevel LogType;
};

/// The lines of this thread.
std::shared_ptr<Observable<LogCallbackInfo>> LogCallbackAsObservable();
/// The group, each time that all of it has come.
std::shared_ptr<Observable<AssetGroup*>> AsObservable(AssetGroup& group);
/// The same, as a truth.
std::shared_ptr<Observable<bool>> AsObservable2(AssetGroup& group);

}  // namespace Zumo::AssetManager
