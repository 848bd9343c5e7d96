#pragma once
#include <nlohmann/json.hpp>

#include "server/GameServer.h"
#include "services/persistence/server/host/CryptoUtils.h"

/// Signs what a game posts to its server.
struct TestPlayer {
  using Form = Corvane::Server::GameServer::Form;

  std::string key;  // of his session

  Form Sign(const std::string& text) const {
    const std::string q = CryptoUtils::Base64Encode(text);
    return {q, CryptoUtils::Sign(key, q), {}, {}};
  }
  /// With a new key. The server's own has to be known.
  Form Login(const std::string& text) {
    key = CryptoUtils::GenerateRandomString(16);
    Form form = Sign(text);
    form.sk = CryptoUtils::Base64Encode(CryptoUtils::EncryptRSA(key));
    return form;
  }
  Form Backup(const std::string& data) const {
    Form form = Sign(nlohmann::json{{"signature", CryptoUtils::Sign(key, data)}}.dump());
    form.data = data;
    return form;
  }
};
