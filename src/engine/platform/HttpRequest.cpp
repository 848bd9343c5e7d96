#include "engine/platform/HttpRequest.h"

#include <curl/curl.h>

namespace engine {

namespace {
constexpr std::size_t kLargestBody = 64 << 20;
constexpr long kTimeoutSeconds = 100;
}  // namespace

struct HttpRequest::Transfer {
  CURL* easy = curl_easy_init();
  CURLM* multi = curl_multi_init();

  ~Transfer() {
    curl_multi_remove_handle(multi, easy);
    curl_easy_cleanup(easy);
    curl_multi_cleanup(multi);
  }
};

std::size_t HttpRequest::Receive(char* bytes, std::size_t size, std::size_t count, void* request) {
  std::string& body = static_cast<HttpRequest*>(request)->body_;
  if (body.size() + size * count > kLargestBody) return 0;  // ends the request with an error
  body.append(bytes, size * count);
  return size * count;
}

HttpRequest::HttpRequest(const std::string& url) : transfer_(std::make_unique<Transfer>()) {
  CURL* easy = transfer_->easy;
  curl_easy_setopt(easy, CURLOPT_URL, url.c_str());
  curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
  curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 10L);
  curl_easy_setopt(easy, CURLOPT_TIMEOUT, kTimeoutSeconds);
  curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L);  // who drops it does not wait for its host's name
  curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, &Receive);
  curl_easy_setopt(easy, CURLOPT_WRITEDATA, this);
  curl_multi_add_handle(transfer_->multi, easy);
}

HttpRequest::~HttpRequest() = default;

bool HttpRequest::IsDone() {
  if (!transfer_) return true;
  int running = 0, waiting = 0;
  curl_multi_perform(transfer_->multi, &running);
  while (isPatient && running > 0) {
    curl_multi_poll(transfer_->multi, nullptr, 0, 100, nullptr);
    curl_multi_perform(transfer_->multi, &running);
  }
  const CURLMsg* message = curl_multi_info_read(transfer_->multi, &waiting);
  if (!message || message->msg != CURLMSG_DONE) return false;
  if (message->data.result != CURLE_OK) error_ = curl_easy_strerror(message->data.result);
  long status = 0;
  curl_easy_getinfo(transfer_->easy, CURLINFO_RESPONSE_CODE, &status);
  status_ = static_cast<int>(status);
  transfer_.reset();
  return true;
}

}  // namespace engine
