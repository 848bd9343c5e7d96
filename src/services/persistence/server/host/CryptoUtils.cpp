#include "services/persistence/server/host/CryptoUtils.h"

#include <openssl/core_names.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/param_build.h>
#include <openssl/rand.h>
#include <openssl/rsa.h>

#include <algorithm>
#include <array>
#include <iterator>
#include <memory>
#include <span>
#include <stdexcept>

#include "engine/object/Static.h"
#include "utility/core/Base64.h"

namespace CryptoUtils {

namespace {

struct Session {
  std::string key, publicKey;
};

std::span<const std::uint8_t> Bytes(std::string_view text) {
  return {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()};
}

std::vector<std::uint8_t> Digest(const EVP_MD* kind, std::string_view bytes) {
  std::vector<std::uint8_t> digest(EVP_MAX_MD_SIZE);
  unsigned size = 0;
  if (!EVP_Digest(bytes.data(), bytes.size(), digest.data(), &size, kind, nullptr)) {
    throw std::runtime_error("This machine can't make such a digest");
  }
  digest.resize(size);
  return digest;
}

std::string Hexadecimal(const std::vector<std::uint8_t>& bytes, std::string_view digits) {
  std::string text;
  for (const std::uint8_t byte : bytes) (text += digits[byte >> 4]) += digits[byte & 15];
  return text;
}

template <auto free> struct Free {
  template <class T> void operator()(T* one) const { free(one); }
};
using Number = std::unique_ptr<BIGNUM, Free<BN_free>>;
using Key = std::unique_ptr<EVP_PKEY, Free<EVP_PKEY_free>>;
using Context = std::unique_ptr<EVP_PKEY_CTX, Free<EVP_PKEY_CTX_free>>;

/// What stands between <name> and </name>
Number ReadNumber(std::string_view xml, const std::string& name) {
  const std::string open = "<" + name + ">";
  const std::size_t begin = xml.find(open), end = xml.find("</" + name + ">");
  if (begin == xml.npos || end == xml.npos || end < begin)
    throw std::invalid_argument("The key has no " + name);
  const auto bytes = FromBase64(xml.substr(begin + open.size(), end - begin - open.size()));
  return Number(BN_bin2bn(bytes.data(), static_cast<int>(bytes.size()), nullptr));
}

Key ReadXmlKey(std::string_view xml) {
  const Number modulus = ReadNumber(xml, "Modulus"), exponent = ReadNumber(xml, "Exponent");
  const std::unique_ptr<OSSL_PARAM_BLD, Free<OSSL_PARAM_BLD_free>> builder(OSSL_PARAM_BLD_new());
  OSSL_PARAM_BLD_push_BN(builder.get(), OSSL_PKEY_PARAM_RSA_N, modulus.get());
  OSSL_PARAM_BLD_push_BN(builder.get(), OSSL_PKEY_PARAM_RSA_E, exponent.get());
  const std::unique_ptr<OSSL_PARAM, Free<OSSL_PARAM_free>> parameters(OSSL_PARAM_BLD_to_param(builder.get()));
  const Context context(EVP_PKEY_CTX_new_from_name(nullptr, "RSA", nullptr));
  EVP_PKEY* key = nullptr;
  EVP_PKEY_fromdata_init(context.get());
  EVP_PKEY_fromdata(context.get(), &key, EVP_PKEY_PUBLIC_KEY, parameters.get());
  if (!key) throw std::invalid_argument("The server's key is none");
  return Key(key);
}

}  // namespace

std::string Base64Encode(std::string_view text) { return ToBase64(Bytes(text)); }
std::string Base64Decode(std::string_view text) {
  const auto bytes = FromBase64(text);
  return {bytes.begin(), bytes.end()};
}
std::string Sha256Hash(std::string_view text) {
  return Hexadecimal(Digest(EVP_sha256(), text), "0123456789abcdef");
}
std::string MD5(std::istream& stream) {
  return ToBase64(Digest(EVP_md5(), std::string(std::istreambuf_iterator(stream), {})));
}
std::string CreateMD5(std::string_view text) {
  return Hexadecimal(Digest(EVP_md5(), text), "0123456789ABCDEF");
}

std::string Sign(std::string_view key, std::string_view message) {
  std::array<std::uint8_t, EVP_MAX_MD_SIZE> code{};
  unsigned size = 0;
  const auto bytes = Bytes(message);
  if (!HMAC(EVP_sha1(), key.data(), static_cast<int>(key.size()), bytes.data(), bytes.size(), code.data(),
            &size)) {
    throw std::runtime_error("This machine can't sign");
  }
  return ToBase64(std::span(code).first(size));
}
std::string Sign(std::string_view message) {
  if (SessionKey().empty()) throw std::logic_error("Nobody has logged in");
  return Sign(SessionKey(), message);
}

std::string& SessionKey() { return engine::Static<Session>().key; }
std::string& PublicKey() { return engine::Static<Session>().publicKey; }
void CreateSessionKey() { SessionKey() = GenerateRandomString(16); }

std::string GenerateRandomString(int length) {
  constexpr std::string_view letters = "0123456789ABCDEFGHIJKLMNOPQRSTUVXYZabcdefghijklmnopqrstuvwxyz-._";
  static_assert(letters.size() == 64);
  if (length < 1) throw std::invalid_argument("Expected nonce to have positive length");
  std::string bytes(static_cast<std::size_t>(length), '\0');
  if (RAND_bytes(reinterpret_cast<std::uint8_t*>(bytes.data()), length) != 1) {
    throw std::runtime_error("No random bytes");
  }
  for (char& byte : bytes) byte = letters[static_cast<std::uint8_t>(byte) % letters.size()];
  return bytes;
}

std::string EncryptRSA(std::string_view message) {
  const Key key = ReadXmlKey(PublicKey());
  const Context context(EVP_PKEY_CTX_new(key.get(), nullptr));
  const auto bytes = Bytes(message);
  std::string secret(static_cast<std::size_t>(EVP_PKEY_get_size(key.get())), '\0');
  std::size_t size = secret.size();
  // This padding takes SHA-1 unless it is told otherwise.
  if (EVP_PKEY_encrypt_init(context.get()) <= 0 ||
      EVP_PKEY_CTX_set_rsa_padding(context.get(), RSA_PKCS1_OAEP_PADDING) <= 0 ||
      EVP_PKEY_encrypt(context.get(), reinterpret_cast<std::uint8_t*>(secret.data()), &size, bytes.data(),
                       bytes.size()) <= 0) {
    throw std::runtime_error("The server's key encrypts nothing");
  }
  secret.resize(size);
  return secret;
}

std::string Xor(std::string_view a, std::string_view b) {
  std::string result(std::min(a.size(), b.size()), '\0');
  for (std::size_t i = 0; i < result.size(); ++i) result[i] = static_cast<char>(a[i] ^ b[i]);
  return result;
}
std::string G(std::string_view a, std::string_view b, std::string_view z) {
  return Xor(Xor(a, z), std::string(b.rbegin(), b.rend()));
}
std::string GenerateKey(std::string_view a, std::string_view b) { return G(a, b, EVENT_KEY_MIX); }

}  // namespace CryptoUtils
