#pragma once
#include <openssl/types.h>

#include <memory>
#include <string>
#include <string_view>

namespace Corvane::Server {

/// The RSA key of a server: games encrypt with its public part what only the server may read.
class ServerKey {
 public:
  /// A new one, as PEM.
  static std::string Make();
  /// Throws when that is no key.
  explicit ServerKey(std::string_view pem);

  /// As games want it: an RSAKeyValue in XML.
  std::string PublicKey() const;
  /// Throws for anything that was not encrypted with that.
  std::string Decrypt(std::string_view secret) const;

 private:
  std::shared_ptr<EVP_PKEY> key_;
};

}  // namespace Corvane::Server
