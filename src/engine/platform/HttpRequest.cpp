#include "engine/platform/HttpRequest.h"

#include <curl/curl.h>

#include <algorithm>

namespace engine {

namespace {
constexpr std::size_t kLargestBody = 64 << 20;
}  // namespace

std::string EscapeForUrl(std::string_view text) {
  char* escaped = curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size()));
  std::string result = escaped ? escaped : "";
  curl_free(escaped);
  return result;
}

bool IsOnThisMachine(std::string_view url) {
  const std::size_t begin = url.find("://");
  if (begin == url.npos) return false;
  std::string_view host = url.substr(begin + 3);
  host = host.substr(0, host.find('/'));
  if (host.find_first_of("@\\") != host.npos) return false;  // the host's name is another one
  const std::string_view name = host.substr(0, host.starts_with('[') ? host.find(']') + 1 : host.find(':'));
  return name == "127.0.0.1" || name == "localhost" || name == "[::1]";
}

struct HttpRequest::Transfer {
  CURL* easy = curl_easy_init();
  CURLM* multi = curl_multi_init();
  curl_slist* headers = nullptr;
  curl_mime* parts = nullptr;

  ~Transfer() {
    curl_multi_remove_handle(multi, easy);
    curl_easy_cleanup(easy);
    curl_multi_cleanup(multi);
    curl_slist_free_all(headers);
    curl_mime_free(parts);
  }

  void PostLine(const std::vector<Field>& fields) {
    std::string line;
    for (const Field& field : fields) {
      line += (line.empty() ? "" : "&") + EscapeForUrl(field.name) + "=" + EscapeForUrl(field.value);
    }
    curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(line.size()));
    curl_easy_setopt(easy, CURLOPT_COPYPOSTFIELDS, line.c_str());
  }
  void PostParts(const std::vector<Field>& fields) {
    parts = curl_mime_init(easy);
    for (const Field& field : fields) {
      curl_mimepart* part = curl_mime_addpart(parts);
      curl_mime_name(part, field.name.c_str());
      curl_mime_data(part, field.value.data(), field.value.size());
      if (field.isFile) curl_mime_filename(part, field.name.c_str());
    }
    curl_easy_setopt(easy, CURLOPT_MIMEPOST, parts);
  }
};

std::string HttpRequest::Answer::Header(std::string_view name) const {
  const auto found = std::find_if(headers.begin(), headers.end(), [name](const auto& header) {
    return header.first.size() == name.size() &&
           curl_strnequal(header.first.data(), name.data(), name.size());
  });
  return found == headers.end() ? "" : found->second;
}

std::size_t HttpRequest::Receive(char* bytes, std::size_t size, std::size_t count, void* request) {
  std::string& body = static_cast<HttpRequest*>(request)->answer_.body;
  if (body.size() + size * count > kLargestBody) return 0;  // ends the request with an error
  body.append(bytes, size * count);
  return size * count;
}

HttpRequest::HttpRequest(const Question& question) : transfer_(std::make_unique<Transfer>()) {
  CURL* easy = transfer_->easy;
  curl_easy_setopt(easy, CURLOPT_URL, question.url.c_str());
  if (IsOnThisMachine(question.url)) curl_easy_setopt(easy, CURLOPT_PROXY, "");
  curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, question.followsRedirects ? 1L : 0L);
  curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 10L);
  curl_easy_setopt(easy, CURLOPT_TIMEOUT_MS, static_cast<long>(question.timeout * 1000));
  curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L);  // who drops it does not wait for its host's name
  curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, &Receive);
  curl_easy_setopt(easy, CURLOPT_WRITEDATA, this);
  for (const auto& [name, value] : question.headers) {
    transfer_->headers = curl_slist_append(transfer_->headers, (name + ": " + value).c_str());
  }
  curl_easy_setopt(easy, CURLOPT_HTTPHEADER, transfer_->headers);
  const auto& fields = question.fields;
  if (std::any_of(fields.begin(), fields.end(), [](const Field& field) { return field.isFile; })) {
    transfer_->PostParts(fields);
  } else if (!fields.empty()) {
    transfer_->PostLine(fields);
  }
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
  CURL* easy = transfer_->easy;
  if (message->data.result != CURLE_OK) answer_.error = curl_easy_strerror(message->data.result);
  long status = 0;
  curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
  answer_.status = static_cast<int>(status);
  for (curl_header* one = nullptr; (one = curl_easy_nextheader(easy, CURLH_HEADER, -1, one));) {
    answer_.headers.emplace_back(one->name, one->value);
  }
  transfer_.reset();
  return true;
}

}  // namespace engine
