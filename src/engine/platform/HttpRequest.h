#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

/// A question to a web server that is on its way. It moves on whenever somebody asks IsDone, which never
/// waits; dropping it ends it.
class HttpRequest {
 public:
  struct Field {
    std::string name, value;
    bool isFile = false;
  };
  using Headers = std::vector<std::pair<std::string, std::string>>;

  /// With fields it is a form that is posted, without any a plain GET.
  struct Question {
    std::string url;
    std::vector<Field> fields = {};
    Headers headers = {};
    double timeout = 100;  // seconds
    bool followsRedirects = true;
  };
  struct Answer {
    std::string error;  // why there is none; empty when there is one, whatever its status
    int status = 0;
    std::string body = {};
    Headers headers = {};
    /// Capitals make no difference; empty when it is missing.
    std::string Header(std::string_view name) const;
  };

  explicit HttpRequest(const Question& question);
  ~HttpRequest();
  HttpRequest(const HttpRequest&) = delete;
  /// For a game with a time of its own, which stands still until the answer is there: IsDone waits for it.
  static inline bool isPatient = false;

  bool IsDone();
  const Answer& Result() const { return answer_; }

 private:
  struct Transfer;
  static std::size_t Receive(char* bytes, std::size_t size, std::size_t count, void* request);

  std::unique_ptr<Transfer> transfer_;
  Answer answer_;
};

/// Such a host is asked without any proxy.
bool IsOnThisMachine(std::string_view url);

/// As it can stand in an address or a form.
std::string EscapeForUrl(std::string_view text);

}  // namespace engine
