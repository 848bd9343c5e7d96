#pragma once
#include <unordered_map>
#include <vector>

#include "engine/render/DrawList.h"

namespace engine {

/// Parts what is drawn into what has stood still for a while, which can be kept from picture to picture, and
/// the rest.
class RestingCalls {
 public:
  enum class Of : std::uint8_t { Surfaces, Shadows };
  explicit RestingCalls(Of what) : what_(what) {}

  /// True when what rests is no longer the same, and has to be drawn again. `scene` is another number when
  /// all of it looks different, as by another view.
  bool Sort(const std::vector<DrawCall>& calls, const std::vector<Instance>& instances, std::uint64_t scene);
  const std::vector<DrawCall>& Resting() const { return resting_; }
  const std::vector<DrawCall>& Others() const { return others_; }

  /// Another number for other bytes.
  static std::uint64_t Digest(const void* bytes, std::size_t size, std::uint64_t before = 0);

 private:
  /// What a call draws: its mesh and look, and where. Zero is never still.
  struct Sight {
    std::uint64_t kind, whole;
  };
  struct Stay {
    std::uint64_t kind;
    int pictures;  // one after the other
  };
  Sight SightOf(const DrawCall& draw, const std::vector<Instance>& instances) const;
  int Patience(std::uint64_t kind) const;

  Of what_;
  std::uint64_t scene_ = 0;
  std::unordered_map<std::uint64_t, Stay> stays_;          // by what was drawn
  std::unordered_map<std::uint64_t, std::uint64_t> kept_;  // and its kind
  std::unordered_map<std::uint64_t, int> patience_;        // of kinds that have moved after all
  std::vector<DrawCall> resting_, others_;
};

}  // namespace engine
