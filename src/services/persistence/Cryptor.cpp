#include "services/persistence/Cryptor.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <cstring>
#include <stdexcept>

#include "utility/core/Base64.h"

namespace Corvane::Settings {

std::string AbstractCryptor::EncryptRaw(const void* bytes, std::size_t size) const {
  const auto* first = static_cast<const std::uint8_t*>(bytes);
  return ToBase64(Encrypt(Bytes(first, first + size)));
}

std::string AbstractCryptor::Decrypt(std::string_view text) const {
  const Bytes bytes = Decrypt(FromBase64(text));
  return {bytes.begin(), bytes.end()};
}

template <class T> T AbstractCryptor::DecryptNumber(std::string_view text) const {
  const Bytes bytes = Decrypt(FromBase64(text));
  if (bytes.size() < sizeof(T)) throw std::invalid_argument("The stored value is too short");
  T value;
  std::memcpy(&value, bytes.data(), sizeof value);
  return value;
}

std::int32_t AbstractCryptor::DecryptInt(std::string_view text) const {
  return DecryptNumber<std::int32_t>(text);
}
std::int64_t AbstractCryptor::DecryptLong(std::string_view text) const {
  return DecryptNumber<std::int64_t>(text);
}
float AbstractCryptor::DecryptFloat(std::string_view text) const { return DecryptNumber<float>(text); }
double AbstractCryptor::DecryptDouble(std::string_view text) const { return DecryptNumber<double>(text); }
bool AbstractCryptor::DecryptBool(std::string_view text) const {
  return DecryptNumber<std::uint8_t>(text) != 0;
}

Bytes SimpleCryptor::Encrypt(const Bytes& bytes) const {
  Bytes result(bytes);
  for (std::size_t i = 0; i < result.size(); ++i) result[i] ^= Key()[i % Key().size()];
  return result;
}

StandardCryptor::StandardCryptor(std::string_view key) : AbstractCryptor(key), start_(16) {
  if (Key().size() != 16) throw std::invalid_argument("The key must have 16 characters");
  if (RAND_bytes(start_.data(), static_cast<int>(start_.size())) != 1)
    throw std::runtime_error("No random bytes");
}

Bytes StandardCryptor::Run(const Bytes& bytes, bool encrypt) const {
  const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                &EVP_CIPHER_CTX_free);
  Bytes result(bytes.size() + 16);
  int written = 0, rest = 0;
  const bool done =
      EVP_CipherInit_ex(context.get(), EVP_aes_128_cbc(), nullptr, Key().data(), start_.data(), encrypt) &&
      EVP_CipherUpdate(context.get(), result.data(), &written, bytes.data(),
                       static_cast<int>(bytes.size())) &&
      EVP_CipherFinal_ex(context.get(), result.data() + written, &rest);
  if (!done) throw std::invalid_argument("The bytes were encrypted in another way");
  result.resize(static_cast<std::size_t>(written + rest));
  return result;
}

}  // namespace Corvane::Settings
