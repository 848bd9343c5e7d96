#include "services/persistence/server/host/ServerKey.h"

#include <openssl/core_names.h>
#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/rsa.h>

#include <stdexcept>
#include <vector>

#include "utility/core/Base64.h"

namespace Corvane::Server {

namespace {

constexpr unsigned kBits = 2048;

using Memory = std::unique_ptr<BIO, decltype(&BIO_free)>;

EVP_PKEY* ReadKey(std::string_view pem) {
  const Memory memory(BIO_new_mem_buf(pem.data(), static_cast<int>(pem.size())), BIO_free);
  EVP_PKEY* key = PEM_read_bio_PrivateKey(memory.get(), nullptr, nullptr, nullptr);
  if (!key) throw std::runtime_error("The key of the server can't be read");
  return key;
}

std::string NumberOf(const EVP_PKEY* key, const char* name) {
  BIGNUM* number = nullptr;
  EVP_PKEY_get_bn_param(key, name, &number);
  std::vector<std::uint8_t> bytes(static_cast<std::size_t>(BN_num_bytes(number)));
  BN_bn2bin(number, bytes.data());
  BN_free(number);
  return ToBase64(bytes);
}

}  // namespace

std::string ServerKey::Make() {
  const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(EVP_RSA_gen(kBits), EVP_PKEY_free);
  const Memory memory(BIO_new(BIO_s_mem()), BIO_free);
  if (!key || !PEM_write_bio_PrivateKey(memory.get(), key.get(), nullptr, nullptr, 0, nullptr, nullptr)) {
    throw std::runtime_error("This machine can't make a key");
  }
  const char* text = nullptr;
  const long size = BIO_get_mem_data(memory.get(), &text);
  return {text, static_cast<std::size_t>(size)};
}

ServerKey::ServerKey(std::string_view pem) : key_(ReadKey(pem), EVP_PKEY_free) {}

std::string ServerKey::PublicKey() const {
  return "<RSAKeyValue><Modulus>" + NumberOf(key_.get(), OSSL_PKEY_PARAM_RSA_N) + "</Modulus><Exponent>" +
         NumberOf(key_.get(), OSSL_PKEY_PARAM_RSA_E) + "</Exponent></RSAKeyValue>";
}

std::string ServerKey::Decrypt(std::string_view secret) const {
  const std::unique_ptr<EVP_PKEY_CTX, decltype(&EVP_PKEY_CTX_free)> context(
      EVP_PKEY_CTX_new(key_.get(), nullptr), EVP_PKEY_CTX_free);
  std::string message(static_cast<std::size_t>(EVP_PKEY_get_size(key_.get())), '\0');
  std::size_t size = message.size();
  if (EVP_PKEY_decrypt_init(context.get()) <= 0 ||
      EVP_PKEY_CTX_set_rsa_padding(context.get(), RSA_PKCS1_OAEP_PADDING) <= 0 ||
      EVP_PKEY_decrypt(context.get(), reinterpret_cast<std::uint8_t*>(message.data()), &size,
                       reinterpret_cast<const std::uint8_t*>(secret.data()), secret.size()) <= 0) {
    throw std::invalid_argument("That is not for this server");
  }
  message.resize(size);
  return message;
}

}  // namespace Corvane::Server
