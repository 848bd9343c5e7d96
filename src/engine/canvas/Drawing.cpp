/*
 * Collects quads and cuts them into batches. A batch stores only the index after its last quad and
 * begins where the one before it ended.
 */
#include "engine/canvas/Drawing.h"

#include "engine/render/Texture.h"

namespace engine {

void Drawing::Clear() {
  quads.clear();
  batches.clear();
  held.clear();
}

void Drawing::Add(const Quad& quad, const Texture* texture) {
  quads.push_back(quad);
  if (!batches.empty() && (!texture || !batches.back().texture || batches.back().texture.Get() == texture)) {
    // A batch without a texture takes the first one that comes.
    if (texture) batches.back().texture = texture;
    batches.back().end = quads.size();
  } else {
    batches.push_back({texture, quads.size()});
  }
}

void Drawing::Add(const Drawing& other) {
  const std::size_t before = quads.size();
  quads.insert(quads.end(), other.quads.begin(), other.quads.end());
  for (const Batch& batch : other.batches) {
    const bool joins = !batches.empty() &&
                       (!batch.texture || !batches.back().texture || batches.back().texture == batch.texture);
    if (!joins) batches.push_back({});
    if (batch.texture) batches.back().texture = batch.texture;
    // The other's ends count from its own first quad: with 10 here, its end 4 becomes 14.
    batches.back().end = before + batch.end;
  }
}

}  // namespace engine
