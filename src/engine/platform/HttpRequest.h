#pragma once
#include <memory>
#include <string>

namespace engine {

/// A GET request on its way. It moves on whenever somebody asks IsDone, which never waits; dropping it ends
/// it.
class HttpRequest {
 public:
  explicit HttpRequest(const std::string& url);
  ~HttpRequest();
  HttpRequest(const HttpRequest&) = delete;
  /// For a game with a time of its own, which stands still until the answer is there: IsDone waits for it.
  static inline bool isPatient = false;

  bool IsDone();
  /// Why there was no answer. Empty when there was one, whatever its status.
  const std::string& Error() const { return error_; }
  int Status() const { return status_; }
  const std::string& Body() const { return body_; }

 private:
  struct Transfer;
  static std::size_t Receive(char* bytes, std::size_t size, std::size_t count, void* request);

  std::unique_ptr<Transfer> transfer_;
  std::string error_, body_;
  int status_ = 0;
};

}  // namespace engine
