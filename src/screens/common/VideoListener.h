#pragma once
#include <optional>

#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"
#include "ui/framework/IDataProvider.h"
#include "utility/runtime/EventType.h"

/// Knows whether a video, or what stands for one, can be had now.
class VideoListener : public engine::Component, public Corvane::IDataProvider {
  DESCRIBED(VideoListener, engine::Component, Corvane::IDataProvider)

 public:
  engine::WiredEvent<bool> listener;

  bool Available() const { return available_.value_or(false); }

  const engine::Type* GetDataType() const override { return &engine::TypeOf<bool>(); }
  engine::Value GetData() const override { return Available(); }

  void OnEnable() override;
  void OnDisable() override;

 private:
  void Refresh();
  void OnAvailability(Corvane::EventType /*event*/, const engine::Value& /*data*/) { Refresh(); }

  std::optional<bool> available_;
};
