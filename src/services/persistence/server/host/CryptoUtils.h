#pragma once
#include <istream>
#include <string>
#include <string_view>

/// Signatures and keys of what travels between the game and its server. Texts count as their UTF-8 bytes.
namespace CryptoUtils {

std::string Base64Encode(std::string_view text);
std::string Base64Decode(std::string_view text);  // throws for anything but Base64
std::string Sha256Hash(std::string_view text);    // 64 hexadecimal digits in small letters
std::string MD5(std::istream& stream);            // Base64
std::string CreateMD5(std::string_view text);     // 32 hexadecimal digits in capitals

/// A code of 28 characters that only those can make who know the key.
std::string Sign(std::string_view key, std::string_view message);
/// With the key of this session. Throws before there is one.
std::string Sign(std::string_view message);

/// The key that signs from now on; each login has its own.
void CreateSessionKey();
std::string& SessionKey();
std::string GenerateRandomString(int length);

/// The server's public key: an RSAKeyValue in XML.
std::string& PublicKey();
/// For the eyes of the server alone. Throws when its key is missing or no such key.
std::string EncryptRSA(std::string_view message);

/// Letter by letter, as long as the shorter one.
std::string Xor(std::string_view a, std::string_view b);
std::string G(std::string_view a, std::string_view b, std::string_view z);
/// The key that two texts make together with a third one, which every build of game and server has inside.
std::string GenerateKey(std::string_view a, std::string_view b);

}  // namespace CryptoUtils
