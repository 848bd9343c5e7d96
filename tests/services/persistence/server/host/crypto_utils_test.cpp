#include "services/persistence/server/host/CryptoUtils.h"

#include <gtest/gtest.h>
#include <openssl/core_names.h>
#include <openssl/evp.h>
#include <openssl/rsa.h>

#include <set>
#include <sstream>

#include "tests/TestRuntime.h"
#include "utility/core/Base64.h"

namespace {

/// One number of a key, as Base64 text.
std::string Number(EVP_PKEY* key, const char* name) {
  BIGNUM* number = nullptr;
  EVP_PKEY_get_bn_param(key, name, &number);
  std::vector<std::uint8_t> bytes(static_cast<std::size_t>(BN_num_bytes(number)));
  BN_bn2bin(number, bytes.data());
  BN_free(number);
  return ToBase64(bytes);
}

std::string Decrypt(EVP_PKEY* key, const std::string& secret) {
  EVP_PKEY_CTX* context = EVP_PKEY_CTX_new(key, nullptr);
  std::string text(512, '\0');
  std::size_t size = text.size();
  EVP_PKEY_decrypt_init(context);
  EVP_PKEY_CTX_set_rsa_padding(context, RSA_PKCS1_OAEP_PADDING);
  const int done = EVP_PKEY_decrypt(context, reinterpret_cast<std::uint8_t*>(text.data()), &size,
                                    reinterpret_cast<const std::uint8_t*>(secret.data()), secret.size());
  EVP_PKEY_CTX_free(context);
  return done > 0 ? text.substr(0, size) : "failed";
}

}  // namespace

TEST(CryptoUtils, AgreesWithOthers) {
  using namespace CryptoUtils;
  const std::string fox = "The quick brown fox jumps over the lazy dog";
  EXPECT_EQ(Sign("key", fox), "3nybhbi3iqa8ino29wqQcBydtNk=");
  EXPECT_EQ(Sha256Hash("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
  EXPECT_EQ(CreateMD5(fox), "9E107D9D372BB6826BD81D3542A419D6");
  std::istringstream stream(fox);
  EXPECT_EQ(MD5(stream), "nhB9nTcrtoJr2B01QqQZ1g==");
  EXPECT_EQ(Base64Decode(Base64Encode(fox)), fox);
}

TEST(CryptoUtils, MakesKeys) {
  using namespace CryptoUtils;
  TestRuntime game;
  EXPECT_THROW(Sign("message"), std::exception) << "nobody has logged in";
  CreateSessionKey();
  const std::string first = SessionKey();
  CreateSessionKey();
  EXPECT_NE(SessionKey(), first);
  EXPECT_EQ(Sign("message"), Sign(SessionKey(), "message"));

  const std::string random = GenerateRandomString(10'000);
  EXPECT_EQ(random.size(), 10'000u);
  EXPECT_EQ(random.find_first_not_of("0123456789ABCDEFGHIJKLMNOPQRSTUVXYZabcdefghijklmnopqrstuvwxyz-._"),
            random.npos);
  EXPECT_EQ(std::set<char>(random.begin(), random.end()).size(), 64u);
  EXPECT_THROW(GenerateRandomString(0), std::invalid_argument);

  EXPECT_EQ(Xor("abc", "  "), "AB");
  EXPECT_EQ(G("ab", "12", "  "), Xor("AB", "21"));
  EXPECT_EQ(GenerateKey(std::string(20, 'A'), std::string(20, 'B')).size(), 20u);
}

TEST(CryptoUtils, EncryptsForTheServerAlone) {
  TestRuntime game;
  EXPECT_THROW(CryptoUtils::EncryptRSA("secret"), std::exception) << "without a key";
  EVP_PKEY* key = EVP_RSA_gen(1024);
  CryptoUtils::PublicKey() = "<RSAKeyValue><Modulus>" + Number(key, OSSL_PKEY_PARAM_RSA_N) +
                             "</Modulus><Exponent>" + Number(key, OSSL_PKEY_PARAM_RSA_E) +
                             "</Exponent></RSAKeyValue>";
  EXPECT_EQ(Decrypt(key, CryptoUtils::EncryptRSA("secret")), "secret");
  EVP_PKEY_free(key);
}
