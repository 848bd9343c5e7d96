#pragma once
#include <nlohmann/json.hpp>
#include <string>
#include <string_view>

#include "engine/platform/HttpRequest.h"
#include "services/persistence/server/host/ErrorCode.h"

namespace Corvane::Server {

/// An answer of the server: a JSON object with the result "r", or with "e" when it refuses. A signed one has
/// "signed", the result as Base64 text, and its signature "s".
///
/// Values are found by their path, such as "r/success". What is missing, of another kind or out of range
/// gives `otherwise`; texts are read as numbers, but "true" is none.
class ServerResponse {
 public:
  ServerResponse() = default;
  explicit ServerResponse(const engine::HttpRequest::Answer& answer);
  virtual ~ServerResponse() = default;
  static ServerResponse NetworkErrorResponse();

  const nlohmann::json& Data() const { return data_; }  // an object, empty when nothing could be read
  int ResponseCode() const { return responseCode_; }    // the status of HTTP
  const std::string& Body() const { return body_; }
  bool IsNetworkError() const { return isNetworkError_; }
  const std::string& NetworkError() const { return networkError_; }
  bool ValidSignature() const { return validSignature_; }  // or there was none to check

  bool ParseError() const { return data_.empty(); }
  bool Signed() const { return data_.contains("signed"); }
  bool Encoded() const { return data_.contains("encoded"); }
  std::string Signature() const { return GetString("s"); }
  bool IsError() const { return data_.contains("e"); }
  Server::ErrorCode ErrorCode() const { return static_cast<Server::ErrorCode>(GetInt("e/code")); }
  std::string ErrorMessage() const { return GetString("e/msg"); }
  std::string AnyError() const { return isNetworkError_ ? networkError_ : ErrorMessage(); }
  bool IsSuccess() const { return GetInt("r/success") > 0; }
  virtual bool IsValid() const { return true; }
  bool HasResponse() const { return !isNetworkError_ && !ParseError() && responseCode_ == 200; }

  bool Contains(std::string_view path) const { return path.empty() || Find(path); }
  std::string GetString(std::string_view path, std::string_view otherwise = {}) const;
  std::int32_t GetInt(std::string_view path, std::int32_t otherwise = 0) const;
  std::int64_t GetLong(std::string_view path, std::int64_t otherwise = 0) const;
  float GetFloat(std::string_view path, float otherwise = 0) const;
  double GetDouble(std::string_view path, double otherwise = 0) const;
  nlohmann::json GetList(std::string_view path) const;
  std::string Dump() const;  // for people to read

 protected:
  nlohmann::json data_ = nlohmann::json::object();
  bool isNetworkError_ = false;
  bool validSignature_ = false;

 private:
  void ReadSigned();
  const nlohmann::json* Find(std::string_view path) const;

  int responseCode_ = 0;
  std::string body_, networkError_;
};

}  // namespace Corvane::Server
