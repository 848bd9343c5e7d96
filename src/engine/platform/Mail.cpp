#include "engine/platform/Mail.h"

#include <curl/curl.h>

#include <ctime>
#include <list>
#include <thread>

#include "engine/object/Static.h"

namespace engine {
namespace {

/// Those on their way. They end with the game.
struct Post {
  std::list<std::jthread> letters;
};

int IsGivenUp(void* end, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
  return static_cast<std::stop_token*>(end)->stop_requested();
}

/// As letters have it: Thu, 24 Dec 2026 01:12:41 +0000
std::string DateLine() {
  const std::time_t now = std::time(nullptr);
  std::tm utc{};
  gmtime_r(&now, &utc);
  char text[64];
  std::strftime(text, sizeof text, "Date: %a, %d %b %Y %H:%M:%S +0000", &utc);
  return text;
}

struct Transfer {
  CURL* easy = curl_easy_init();
  curl_mime* body = curl_mime_init(easy);
  curl_slist *receivers = nullptr, *head = nullptr;

  ~Transfer() {
    curl_easy_cleanup(easy);
    curl_mime_free(body);
    curl_slist_free_all(receivers);
    curl_slist_free_all(head);
  }
  void AddHead(const std::string& line) { head = curl_slist_append(head, line.c_str()); }
  curl_mimepart* AddPart(const std::string& content, const char* type) {
    curl_mimepart* part = curl_mime_addpart(body);
    curl_mime_data(part, content.data(), content.size());
    curl_mime_type(part, type);
    curl_mime_encoder(part, "base64");
    return part;
  }
};

void Write(Transfer& transfer, const Letter& letter) {
  transfer.AddHead(DateLine());
  transfer.AddHead("From: \"" + letter.fromName + "\" <" + letter.from + ">");
  std::string all;
  for (const std::string& one : letter.to) {
    all += (all.empty() ? "<" : ", <") + one + ">";
    transfer.receivers = curl_slist_append(transfer.receivers, one.c_str());
  }
  transfer.AddHead("To: " + all);
  transfer.AddHead("Subject: " + letter.subject);
  transfer.AddPart(letter.html, "text/html; charset=utf-8");
  for (const Letter::Attachment& one : letter.attachments) {
    curl_mime_filename(transfer.AddPart(one.content, "application/octet-stream"), one.name.c_str());
  }
  curl_easy_setopt(transfer.easy, CURLOPT_MAIL_FROM, letter.from.c_str());
  curl_easy_setopt(transfer.easy, CURLOPT_MAIL_RCPT, transfer.receivers);
  curl_easy_setopt(transfer.easy, CURLOPT_HTTPHEADER, transfer.head);
  curl_easy_setopt(transfer.easy, CURLOPT_MIMEPOST, transfer.body);
}

std::string Send(const MailRelay& relay, const Letter& letter, std::stop_token end) {
  Transfer transfer;
  CURL* easy = transfer.easy;
  curl_easy_setopt(easy, CURLOPT_URL, ("smtp://" + relay.host + ":" + std::to_string(relay.port)).c_str());
  curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "smtp");
  curl_easy_setopt(easy, CURLOPT_USE_SSL, static_cast<long>(CURLUSESSL_ALL));
  if (!relay.certificates.empty()) curl_easy_setopt(easy, CURLOPT_CAINFO, relay.certificates.c_str());
  curl_easy_setopt(easy, CURLOPT_USERNAME, relay.user.c_str());
  curl_easy_setopt(easy, CURLOPT_PASSWORD, relay.password.c_str());
  const long patience = relay.patience;
  curl_easy_setopt(easy, CURLOPT_CONNECTTIMEOUT, patience);
  curl_easy_setopt(easy, CURLOPT_SERVER_RESPONSE_TIMEOUT, patience);
  curl_easy_setopt(easy, CURLOPT_LOW_SPEED_LIMIT, 1L);
  curl_easy_setopt(easy, CURLOPT_LOW_SPEED_TIME, patience);
  curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L);  // who gives it up does not wait for its host's name
  curl_easy_setopt(easy, CURLOPT_NOPROGRESS, 0L);
  curl_easy_setopt(easy, CURLOPT_XFERINFOFUNCTION, &IsGivenUp);
  curl_easy_setopt(easy, CURLOPT_XFERINFODATA, &end);
  Write(transfer, letter);
  const CURLcode result = curl_easy_perform(easy);
  return result == CURLE_OK ? "" : curl_easy_strerror(result);
}

}  // namespace

void SendLetter(MailRelay relay, Letter letter, std::function<void(const std::string& error)> onEnd) {
  Static<Post>().letters.emplace_back([relay = std::move(relay), letter = std::move(letter),
                                       onEnd = std::move(onEnd)](const std::stop_token& end) {
    const std::string error = Send(relay, letter, end);
    if (!end.stop_requested()) onEnd(error);
  });
}

}  // namespace engine
