#pragma once
#include <functional>
#include <string>
#include <vector>

namespace engine {

/// The server that takes letters, and who may use it.
struct MailRelay {
  std::string host;
  std::int32_t port = 587;
  std::string user, password;
  std::string certificates;    // a file with those to trust; empty: those of the system
  std::int32_t patience = 20;  // seconds without an answer until it counts as gone
};

struct Letter {
  struct Attachment {
    std::string name, content;
  };
  std::string from, fromName, subject;
  std::vector<std::string> to;
  std::string html;
  std::vector<Attachment> attachments;
};

/// Sends it on a thread of its own, which tells how that went: why the letter has not arrived, or an empty
/// text. Nothing, and above all no password, travels unencrypted, or to a server without a valid certificate.
/// A letter that is still on its way when the game ends is given up.
void SendLetter(MailRelay relay, Letter letter, std::function<void(const std::string& error)> onEnd);

}  // namespace engine
