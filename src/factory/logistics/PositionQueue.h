#pragma once
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "factory/logistics/LocationData.h"

class IPositionQueue;

/// Somebody who can wait in a queue.
class IPositionQueueable {
 public:
  virtual ~IPositionQueueable() = default;
  /// His place, 0 for the head; it comes again whenever that changes. `extraData` is what he came with.
  virtual void OnQueueIndex(IPositionQueue& queue, std::int32_t index, const LocationData& location,
                            engine::Object* extraData) = 0;
};

class IPositionQueue {
 public:
  virtual ~IPositionQueue() = default;
  virtual std::vector<IPositionQueueable*> Queueds() const = 0;
  virtual void Queue(IPositionQueueable& one, engine::Object* extraData = nullptr) = 0;
  virtual void Dequeue(IPositionQueueable& one) = 0;
};

/// Who waits here keeps his place until he leaves. Those who are gone leave by themselves.
class FixedTransporterQueue : public engine::Component, public IPositionQueue {
  DESCRIBED(FixedTransporterQueue, engine::Component)

 public:
  float spacing = 4;
  std::vector<IPositionQueueable*> Queueds() const override;
  void Queue(IPositionQueueable& one, engine::Object* extraData = nullptr) override;
  void Dequeue(IPositionQueueable& one) override;
  void OnFrame() override;

 private:
  struct Member {
    engine::Ref<IPositionQueueable> who;
    engine::Ref<engine::Object> extraData;
    std::size_t place;
  };
  template <class F> void RemoveIf(F leaves);
  void Tell(std::size_t index);
  std::vector<Member> members_;  // in the order of their arrival
};

/// All move up when the head leaves. Those who are gone leave by themselves.
class SimpleTransporterQueue : public engine::Component, public IPositionQueue {
  DESCRIBED(SimpleTransporterQueue, engine::Component)

 public:
  enum class Mode : std::int32_t { Line = 10, InvertPyramid = 20 };
  friend DESCRIBED_ENUM(Mode, Line, InvertPyramid);

  Mode mode = Mode::Line;
  float lineSpacing = 4;
  glm::vec2 pyramidSpacing{7, 2.5f};
  std::vector<IPositionQueueable*> Queueds() const override;
  void Queue(IPositionQueueable& one, engine::Object* extraData = nullptr) override;
  /// Only the head can, or somebody who is switched off.
  void Dequeue(IPositionQueueable& one) override;
  void OnFrame() override;

 private:
  struct Member {
    engine::Ref<IPositionQueueable> who;
    engine::Ref<engine::Object> extraData;
  };
  void Tell(std::size_t index);
  std::vector<Member> members_;
};
