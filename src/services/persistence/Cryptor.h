#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace Corvane::Settings {

using Bytes = std::vector<std::uint8_t>;

/// Turns values into scrambled Base64 text and back.
class AbstractCryptor {
 public:
  explicit AbstractCryptor(std::string_view key) : key_(key.begin(), key.end()) {}
  virtual ~AbstractCryptor() = default;

  virtual Bytes Encrypt(const Bytes& bytes) const = 0;
  virtual Bytes Decrypt(const Bytes& bytes) const = 0;

  std::string Encrypt(std::string_view text) const { return EncryptRaw(text.data(), text.size()); }
  template <class T>
  requires std::is_arithmetic_v<T> std::string Encrypt(T value)
  const { return EncryptRaw(&value, sizeof value); }

  // They throw std::invalid_argument for what is no such text, or holds too few bytes.
  std::string Decrypt(std::string_view text) const;
  std::int32_t DecryptInt(std::string_view text) const;
  std::int64_t DecryptLong(std::string_view text) const;
  float DecryptFloat(std::string_view text) const;
  double DecryptDouble(std::string_view text) const;
  bool DecryptBool(std::string_view text) const;

 protected:
  const Bytes& Key() const { return key_; }

 private:
  std::string EncryptRaw(const void* bytes, std::size_t size) const;
  template <class T> T DecryptNumber(std::string_view text) const;

  Bytes key_;
};

/// Hides values from a casual look, and costs nothing.
class SimpleCryptor : public AbstractCryptor {
 public:
  using AbstractCryptor::AbstractCryptor;
  using AbstractCryptor::Decrypt;
  using AbstractCryptor::Encrypt;
  Bytes Encrypt(const Bytes& bytes) const override;
  Bytes Decrypt(const Bytes& bytes) const override { return Encrypt(bytes); }
};

/// AES with a start vector of its own: only the object that encrypted something can decrypt it.
class StandardCryptor : public AbstractCryptor {
 public:
  explicit StandardCryptor(std::string_view key);
  using AbstractCryptor::Decrypt;
  using AbstractCryptor::Encrypt;
  Bytes Encrypt(const Bytes& bytes) const override { return Run(bytes, true); }
  Bytes Decrypt(const Bytes& bytes) const override { return Run(bytes, false); }

 private:
  Bytes Run(const Bytes& bytes, bool encrypt) const;

  Bytes start_;
};

}  // namespace Corvane::Settings
