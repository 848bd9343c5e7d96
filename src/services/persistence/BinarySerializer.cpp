#include "services/persistence/BinarySerializer.h"

#include <zlib.h>

#include <bit>
#include <cstring>
#include <istream>
#include <limits>
#include <ostream>

// A file is "TMBR", one byte of version, the root value, and the CRC-32 of all that. Other versions may
// change what stands between the version and the checksum.
//
// A value begins with one byte: its kind in the lower half, a size in the upper one; from 15 on, the rest of
// the size follows. Sizes count the bytes of a number, the characters of a text, the entries of a node or the
// nodes of a list. Numbers leave out their zero bytes. Names (keys and types of enumerations) are written out
// once and then referred to by their place. Whatever is variable in length has seven bits in each byte.

namespace {

using namespace Corvane;
static_assert(std::endian::native == std::endian::little);

constexpr std::string_view kMark = "TMBR\x01";
constexpr std::size_t kVersion = 4;  // where it stands
constexpr std::size_t kChecksumSize = 4;

enum class Kind : std::uint8_t {
  Null = 0,
  Flag = 1,
  Int = 2,
  Long = 3,
  Float = 4,
  Double = 5,
  Text = 6,
  Enumeration = 7,
  SecuredInt = 8,
  SecuredLong = 9,
  SecuredFloat = 10,
  SecuredDouble = 11,
  Vector2 = 12,
  Vector3 = 13,
  Node = 14,
  List = 15
};

std::uint32_t Checksum(std::string_view bytes) {
  return static_cast<std::uint32_t>(crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()));
}

[[noreturn]] void Damaged() { throw std::runtime_error("The file is damaged"); }

// Small numbers have their zero bytes at the end, whatever their sign. A fraction has them at the start, so
// its bytes are turned around.
std::uint64_t Pack(std::int64_t value) {
  return static_cast<std::uint64_t>(value) << 1 ^ static_cast<std::uint64_t>(value >> 63);
}
std::uint64_t Pack(float value) { return __builtin_bswap32(std::bit_cast<std::uint32_t>(value)); }
std::uint64_t Pack(double value) { return __builtin_bswap64(std::bit_cast<std::uint64_t>(value)); }

class Writer {
 public:
  explicit Writer(const PersistentRecord& root) : out_(kMark) {
    Node(root);
    const std::uint32_t checksum = Checksum(out_);
    Raw(&checksum, kChecksumSize);
  }
  const std::string& Bytes() const { return out_; }

  void operator()(std::monostate) { Head(Kind::Null, 0); }
  void operator()(bool value) { Head(Kind::Flag, value); }
  void operator()(std::int32_t value) { Number(Kind::Int, Pack(std::int64_t{value})); }
  void operator()(std::int64_t value) { Number(Kind::Long, Pack(value)); }
  void operator()(float value) { Number(Kind::Float, Pack(value)); }
  void operator()(double value) { Number(Kind::Double, Pack(value)); }
  void operator()(SecuredInt value) { Number(Kind::SecuredInt, Pack(std::int64_t{value.Value()})); }
  void operator()(SecuredLong value) { Number(Kind::SecuredLong, Pack(std::int64_t{value.Value()})); }
  void operator()(SecuredFloat value) { Number(Kind::SecuredFloat, Pack(value.Value())); }
  void operator()(SecuredDouble value) { Number(Kind::SecuredDouble, Pack(value.Value())); }
  void operator()(const std::string& value) {
    Head(Kind::Text, value.size());
    out_ += value;
  }
  void operator()(const PersistentValue::Enumeration& value) {
    Number(Kind::Enumeration, Pack(std::int64_t{value.number}));
    Name(value.type);
  }
  void operator()(const ElbrinExtra::SerializableVector2& value) {
    Head(Kind::Vector2, 0);
    Raw(&value.x, 4);
    Raw(&value.y, 4);
  }
  void operator()(const ElbrinExtra::SerializableVector3& value) {
    Head(Kind::Vector3, 0);
    Raw(&value.x, 4);
    Raw(&value.y, 4);
    Raw(&value.z, 4);
  }
  void operator()(const std::shared_ptr<PersistentData>& value) { Node(*value); }
  void operator()(const std::shared_ptr<PersistentDataList>& value) {
    Head(Kind::List, value->size());
    for (const auto& node : *value) {
      if (!node) throw std::invalid_argument("A list of nodes has a gap");
      Node(*node);
    }
  }

 private:
  void Raw(const void* bytes, std::size_t size) { out_.append(static_cast<const char*>(bytes), size); }

  void Size(std::size_t value) {
    for (; value >= 0x80; value >>= 7) out_ += static_cast<char>(value | 0x80);
    out_ += static_cast<char>(value);
  }

  void Head(Kind kind, std::size_t size) {
    const std::size_t upper = std::min<std::size_t>(size, 15);
    out_ += static_cast<char>(upper << 4 | static_cast<std::size_t>(kind));
    if (upper == 15) Size(size - 15);
  }

  void Number(Kind kind, std::uint64_t bits) {
    const std::size_t size = (71 - static_cast<std::size_t>(std::countl_zero(bits))) / 8;
    Head(kind, size);
    Raw(&bits, size);
  }

  void Name(std::string_view name) {
    std::size_t& number = names_[name];  // from 1
    if (number != 0) {
      Size((number - 1) << 1);
    } else {
      number = names_.size();
      Size(name.size() << 1 | 1);
      out_ += name;
    }
  }

  void Node(const PersistentRecord& node) {
    if (++depth_ > ISerializer::kMaxDepth) throw std::length_error("The save tree is too deep");
    Head(Kind::Node, node.Count());
    for (const auto& [key, value] : node) {
      Name(key);
      std::visit(*this, value.Content());
    }
    --depth_;
  }

  std::string out_;
  OrderedMap<std::string_view, std::size_t> names_;
  int depth_ = 0;
};

class Reader {
 public:
  explicit Reader(std::string_view values) : rest_(values) {}

  PersistentValue Value() {
    const auto [kind, size] = Head();
    switch (kind) {
      case Kind::Null:
        return {};
      case Kind::Flag:
        return size != 0;
      case Kind::Int:
        return Whole<std::int32_t>(size);
      case Kind::Long:
        return Whole<std::int64_t>(size);
      case Kind::Float:
        return Float(size);
      case Kind::Double:
        return Double(size);
      case Kind::Text:
        return std::string(Take(size));
      case Kind::Enumeration:
        return Enumeration(size);
      case Kind::SecuredInt:
        return SecuredInt(Whole<std::int32_t>(size));
      case Kind::SecuredLong:
        return SecuredLong(Whole<std::int64_t>(size));
      case Kind::SecuredFloat:
        return SecuredFloat(Float(size));
      case Kind::SecuredDouble:
        return SecuredDouble(Double(size));
      case Kind::Vector2:
        return Vector<ElbrinExtra::SerializableVector2, glm::vec2>();
      case Kind::Vector3:
        return Vector<ElbrinExtra::SerializableVector3, glm::vec3>();
      case Kind::Node:
        return Node(size);
      case Kind::List:
        return List(size);
    }
    Damaged();
  }
  bool AtEnd() const { return rest_.empty(); }

 private:
  std::string_view Take(std::size_t size) {
    if (size > rest_.size()) Damaged();
    const std::string_view taken = rest_.substr(0, size);
    rest_.remove_prefix(size);
    return taken;
  }
  std::uint8_t Byte() { return static_cast<std::uint8_t>(Take(1)[0]); }

  std::size_t Size() {
    std::size_t value = 0;
    for (int shift = 0; shift < 35; shift += 7) {
      const std::uint8_t byte = Byte();
      value |= static_cast<std::size_t>(byte & 0x7F) << shift;
      if (byte < 0x80) return value;
    }
    Damaged();
  }

  std::pair<Kind, std::size_t> Head() {
    const std::uint8_t byte = Byte();
    const std::size_t upper = byte >> 4;
    return {static_cast<Kind>(byte & 15), upper < 15 ? upper : Size() + 15};
  }

  std::uint64_t Number(std::size_t size, std::size_t largest) {
    if (size > largest) Damaged();
    std::uint64_t bits = 0;
    std::memcpy(&bits, Take(size).data(), size);
    return bits;
  }

  template <class T> T Whole(std::size_t size) {
    const std::uint64_t bits = Number(size, 8);
    const auto value = static_cast<std::int64_t>(bits >> 1 ^ (0 - (bits & 1)));
    if (value < std::numeric_limits<T>::min() || value > std::numeric_limits<T>::max()) Damaged();
    return static_cast<T>(value);
  }
  float Float(std::size_t size) {
    return std::bit_cast<float>(__builtin_bswap32(static_cast<std::uint32_t>(Number(size, 4))));
  }
  double Double(std::size_t size) { return std::bit_cast<double>(__builtin_bswap64(Number(size, 8))); }

  PersistentValue Enumeration(std::size_t size) {
    const auto number = Whole<std::int32_t>(size);
    return PersistentValue::Enumeration{number, std::string(Name())};
  }

  template <class T, class V> PersistentValue Vector() {
    V vector;
    std::memcpy(&vector, Take(sizeof vector).data(), sizeof vector);
    return T(vector);
  }

  std::string_view Name() {
    const std::size_t mark = Size();
    if (mark & 1) {
      names_.push_back(Take(mark >> 1));
      return names_.back();
    }
    if (mark >> 1 >= names_.size()) Damaged();
    return names_[mark >> 1];
  }

  std::shared_ptr<PersistentData> Node(std::size_t count) {
    // An entry takes two bytes at least.
    if (count > rest_.size() / 2 || ++depth_ > ISerializer::kMaxDepth) Damaged();
    auto node = std::make_shared<PersistentData>();
    node->Reserve(count);
    for (; count > 0; --count) {
      const std::string_view key = Name();
      node->Set(key, Value());
    }
    --depth_;
    return node;
  }

  std::shared_ptr<PersistentDataList> List(std::size_t count) {
    if (count > rest_.size()) Damaged();
    auto list = std::make_shared<PersistentDataList>();
    list->reserve(count);
    for (; count > 0; --count) {
      const auto [kind, size] = Head();
      if (kind != Kind::Node) Damaged();
      list->push_back(Node(size));
    }
    return list;
  }

  std::string_view rest_;
  std::vector<std::string_view> names_;
  int depth_ = 0;
};

}  // namespace

void BinarySerializer::Serialize(const PersistentRecord& data, std::ostream& stream) const {
  const Writer writer(data);
  stream.write(writer.Bytes().data(), static_cast<std::streamsize>(writer.Bytes().size()));
}

std::shared_ptr<PersistentData> BinarySerializer::Deserialize(std::istream& stream) const {
  const std::string file = ReadAll(stream);
  std::string_view content = file;
  if (!content.starts_with(kMark.substr(0, kVersion)))
    throw std::runtime_error("This is no file of the game");
  if (content.size() < kMark.size() + kChecksumSize) Damaged();
  std::uint32_t checksum = 0;
  std::memcpy(&checksum, content.data() + content.size() - kChecksumSize, kChecksumSize);
  content.remove_suffix(kChecksumSize);
  if (Checksum(content) != checksum) Damaged();
  if (content[kVersion] != kMark[kVersion]) {
    throw Corvane::NewerVersionError("A newer version of the game has made this file");
  }

  content.remove_prefix(kMark.size());
  Reader reader(content);
  const PersistentValue root = reader.Value();
  if (!reader.AtEnd()) Damaged();
  const auto* node = std::get_if<std::shared_ptr<PersistentData>>(&root.Content());
  return node ? *node : nullptr;
}
