#include <zlib.h>

#include <cstdlib>
#include <sstream>

#include "engine/base/Random.h"
#include "services/persistence/BinarySerializer.h"
#include "tests/services/persistence/SampleTree.h"

using namespace Corvane;

namespace {

std::string Write(const ISerializer& serializer, const PersistentRecord& tree) {
  std::ostringstream stream;
  serializer.Serialize(tree, stream);
  return stream.str();
}

std::shared_ptr<PersistentData> Read(const ISerializer& serializer, const std::string& bytes) {
  std::istringstream stream(bytes);
  return serializer.Deserialize(stream);
}

/// Changes, removes, repeats or inserts a few bytes.
std::string Damage(std::string bytes, engine::Random& random) {
  for (int changes = random.Range(1, 6); changes > 0 && !bytes.empty(); --changes) {
    const auto at = static_cast<std::size_t>(random.Range(0, static_cast<int>(bytes.size())));
    const auto length = static_cast<std::size_t>(random.Range(1, 9));
    switch (random.Range(0, 5)) {
      case 0:
        bytes[at] = static_cast<char>(random.Next());
        break;
      case 1:
        bytes[at] = static_cast<char>(bytes[at] ^ 1 << random.Range(0, 8));
        break;
      case 2:
        bytes.erase(at, length);
        break;
      case 3:
        bytes.insert(at, bytes.substr(bytes.size() / 2, length));
        break;
      case 4:
        bytes.resize(at);
        break;
    }
  }
  return bytes;
}

/// Gives a damaged file a checksum that fits, so that the reader behind it has to cope.
std::string Seal(std::string bytes) {
  if (bytes.size() < 4) return bytes;
  const std::size_t size = bytes.size() - 4;
  const auto checksum =
      static_cast<std::uint32_t>(crc32(0, reinterpret_cast<const Bytef*>(bytes.data()), size));
  return bytes.replace(size, 4, reinterpret_cast<const char*>(&checksum), 4);
}

}  // namespace

TEST(Serializers, BringBackEveryValueWithItsType) {
  const auto tree = SampleTree();
  const BinarySerializer binary;
  const JsonSerializer json;
  const BsonSerializer bson;
  for (const ISerializer* serializer :
       {static_cast<const ISerializer*>(&binary), static_cast<const ISerializer*>(&json),
        static_cast<const ISerializer*>(&bson)}) {
    const auto read = Read(*serializer, Write(*serializer, *tree));
    ASSERT_TRUE(read);
    EXPECT_EQ(TextOf(*read), TextOf(*tree));
  }
}

TEST(Serializers, RefuseTreesThatAreTooDeep) {
  const BinarySerializer binary;
  const JsonSerializer json;
  for (const int depth : {ISerializer::kMaxDepth, ISerializer::kMaxDepth + 1}) {
    PersistentData root;
    auto* node = &root;
    for (int i = 1; i < depth; ++i) node = node->GetOrCreate<PersistentData>("child").get();
    for (const ISerializer* serializer :
         {static_cast<const ISerializer*>(&binary), static_cast<const ISerializer*>(&json)}) {
      if (depth > ISerializer::kMaxDepth) {
        EXPECT_THROW(Write(*serializer, root), std::length_error);
      } else {
        EXPECT_EQ(TextOf(*Read(*serializer, Write(*serializer, root))), TextOf(root));
      }
    }
  }
  EXPECT_THROW(Read(json, std::string(1'000'000, '[')), std::runtime_error);
}

TEST(Serializers, TellOtherContentFromDamage) {
  EXPECT_FALSE(Read(JsonSerializer(), "[1, 2]"));
  EXPECT_FALSE(Read(JsonSerializer(), R"({"$type": "Long", "value": 1})"));
  EXPECT_THROW(Read(JsonSerializer(), R"({"$type": "PersistentData", "data": {"a": {"$type": "Process"}}})"),
               std::runtime_error);
  EXPECT_THROW(Read(BinarySerializer(), ""), std::runtime_error);
  EXPECT_THROW(Read(BinarySerializer(), "no file of the game"), std::runtime_error);
}

/// Runs briefly with the other tests, and as long as one likes with FUZZ_ROUNDS in the environment.
TEST(Serializers, SurviveRandomlyChangedFiles) {
  const char* wanted = std::getenv("FUZZ_ROUNDS");
  const int rounds = wanted ? std::atoi(wanted) : 100'000;
  engine::Random random(static_cast<std::uint64_t>(rounds));  // the same rounds do the same damage
  const BinarySerializer binary;
  const JsonSerializer json;
  const BsonSerializer bson;
  const auto tree = SampleTree();
  const std::string binaryFile = Write(binary, *tree), jsonFile = Write(json, *tree),
                    bsonFile = Write(bson, *tree);
  int readable = 0;

  const auto check = [&readable](const ISerializer& serializer, const std::string& bytes) {
    try {
      if (const auto read = Read(serializer, bytes)) readable += !Write(serializer, *read).empty();
    } catch (const std::exception&) {
    }
  };
  for (int i = 0; i < rounds; ++i) {
    const std::string damaged = Damage(binaryFile, random);
    if (damaged != binaryFile) {
      EXPECT_THROW(Read(binary, damaged), std::runtime_error);
    }
    check(binary, Seal(damaged));
    if (i % 20 == 0) {
      check(json, Damage(jsonFile, random));
      check(bson, Damage(bsonFile, random));
    }
  }
  EXPECT_GT(readable, rounds / 100) << "the damage should often reach the values";
}
