/*
 * Checks hashes, signatures, key making and RSA encryption against fixed results and by round
 * trips. The session key and the public key are shared state: signing without an explicit key and
 * encrypting throw until they are set.
 */
#include "services/persistence/server/host/CryptoUtils.h"

#include <gtest/gtest.h>

#include <set>
#include <sstream>

#include "services/persistence/server/host/ServerKey.h"
#include "tests/TestRuntime.h"

TEST(CryptoUtils, AgreesWithOthers) {
  using namespace CryptoUtils;
  const std::string fox = "The quick brown fox jumps over the lazy dog";
  EXPECT_EQ(Sign("key", fox), "3nybhbi3iqa8ino29wqQcBydtNk=");
  EXPECT_EQ(Sha256Hash("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
  // The MD5 of a text comes as upper-case hex, that of a stream as Base64 of the same bytes, while
  // SHA-256 uses lower-case hex.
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
  // The alphabet has no capital W: 10 digits, 25 capitals, 26 small letters and 3 signs make 64.
  EXPECT_EQ(std::set<char>(random.begin(), random.end()).size(), 64u);
  EXPECT_THROW(GenerateRandomString(0), std::invalid_argument);

  // A space is 0x20, so 'a' (0x61) becomes 'A' (0x41). The result ends with the shorter argument,
  // which drops the "c".
  EXPECT_EQ(Xor("abc", "  "), "AB");
  EXPECT_EQ(G("ab", "12", "  "), Xor("AB", "21"));
  EXPECT_EQ(GenerateKey(std::string(20, 'A'), std::string(20, 'B')).size(), 20u);
}

TEST(CryptoUtils, EncryptsForTheServerAlone) {
  TestRuntime game;
  EXPECT_THROW(CryptoUtils::EncryptRSA("secret"), std::exception) << "without a key";
  const std::string pem = Corvane::Server::ServerKey::Make();
  const Corvane::Server::ServerKey key(pem);
  CryptoUtils::PublicKey() = key.PublicKey();
  const std::string secret = CryptoUtils::EncryptRSA("secret");
  EXPECT_EQ(key.Decrypt(secret), "secret");
  EXPECT_EQ(Corvane::Server::ServerKey(pem).Decrypt(secret), "secret") << "it can be kept";
  EXPECT_THROW(key.Decrypt("secret"), std::exception);
  EXPECT_THROW(Corvane::Server::ServerKey{"damaged"}, std::exception);
}
