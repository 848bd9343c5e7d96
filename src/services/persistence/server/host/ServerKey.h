#pragma once
#include <openssl/types.h>

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>

namespace Corvane::Server {

/// The RSA key of a server: games encrypt with its public part what only the server may read.
class ServerKey {
 public:
  /// The one in that file, which is made if there is none. Throws when it cannot be read or written.
  explicit ServerKey(const std::filesystem::path& file);

  /// As games want it: an RSAKeyValue in XML.
  std::string PublicKey() const;
  /// Throws for anything that was not encrypted with that.
  std::string Decrypt(std::string_view secret) const;

 private:
  std::shared_ptr<EVP_PKEY> key_;
};

}  // namespace Corvane::Server
