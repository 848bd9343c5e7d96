// uses: services/persistence
#include <nlohmann/json.hpp>
#include <sstream>

#include "benchmarks/Compare.h"
#include "engine/base/Random.h"
#include "services/persistence/BinarySerializer.h"

using nlohmann::json;

namespace {

/// The same 100,000 values as the game keeps them and as the peer does.
struct Trees {
  Corvane::PersistentData ours;
  json peer;

  Trees() {
    // The seed is fixed, so sizes and times of different runs speak of the same data.
    engine::Random random(3);
    for (int i = 0; i < 10'000; ++i) {
      const std::string key = "machine-" + std::to_string(i);
      // Indexing the peer with a new key makes an empty value, which turns into an object at its
      // first field. Ten fields for each of 10,000 machines make the 100,000 values.
      Machine(*ours.GetOrCreate<Corvane::PersistentData>(key), peer[key], random);
    }
  }

  static void Machine(Corvane::PersistentData& node, json& object, engine::Random& random) {
    // The value is worked out once and then given to both trees. Drawing it twice would give each
    // tree a different random number.
    const auto set = [&](const char* key, auto value) {
      node.Set(key, value);
      object[key] = value;
    };
    set("level", random.Range(0, 500));
    set("isUnlocked", random.Range(0, 2) == 0);
    set("processed", static_cast<std::int64_t>(random.Next()) << 8);
    set("progress", random.Value());
    set("gold", 1e6 * random.Value() * random.Value());
    set("endTime", static_cast<double>(random.Range(0, 2'000'000'000)));
    set("supervisor", "supervisor-" + std::to_string(random.Range(0, 40)));
    set("boosts", random.Range(-3, 3));
    set("isActive", true);
    set("queue", random.Range(0, 100'000));
  }
};

// Prints a line with both sizes and their ratio, and calls it ok up to 1. With 900,000 bytes
// against 1,000,000 it shows 900 kB, 1000 kB and 0.9. The peer's size must not be zero.
void PrintSize(const char* name, std::size_t ours, std::size_t peer) {
  const double ratio = static_cast<double>(ours) / static_cast<double>(peer);
  std::printf("%-40s%9.4g kB%9.4g kB%9.2f  <= %-5g %s\n", name, ours / 1e3, peer / 1e3, ratio, 1.0,
              ratio <= 1 ? "ok" : "short");
}

}  // namespace

int main() {
  const Trees trees;
  const BinarySerializer serializer;
  const auto write = [&] {
    std::ostringstream stream;
    serializer.Serialize(trees.ours, stream);
    // Calling str on a moved stream hands over its buffer instead of a copy, so the peer, which
    // returns its bytes directly, has no advantage from that.
    return std::move(stream).str();
  };
  // Written once up front: it is the input of every read and also gives the size that is printed
  // at the end.
  const std::string file = write();
  const auto read = [&] {
    // A stream that has been read to its end gives nothing more, so each turn wraps the bytes in a
    // new one.
    std::istringstream stream(file);
    Keep(serializer.Deserialize(stream));
  };
  // Encoded before the timing starts, so that the reading turns measure decoding alone.
  const auto messagePack = json::to_msgpack(trees.peer), bson = json::to_bson(trees.peer);

  Compare(
      "writing 100,000 values, MessagePack", 1, [&] { Keep(write()); },
      [&] { Keep(json::to_msgpack(trees.peer)); });
  Compare(
      "writing 100,000 values, BSON", 1, [&] { Keep(write()); }, [&] { Keep(json::to_bson(trees.peer)); });
  Compare("reading 100,000 values, MessagePack", 1, read, [&] { Keep(json::from_msgpack(messagePack)); });
  Compare("reading 100,000 values, BSON", 1, read, [&] { Keep(json::from_bson(bson)); });
  PrintSize("size of 100,000 values, MessagePack", file.size(), messagePack.size());
  PrintSize("size of 100,000 values, BSON", file.size(), bson.size());
}
