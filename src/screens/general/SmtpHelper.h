#pragma once
#include <string>

#include "engine/object/Event.h"

/// A letter from the player to the support, with what helps to answer it.
class EmailContent {
 public:
  EmailContent(std::string email, std::string message);

  const std::string caseId;  // 12 hexadecimal digits, another one each time
  const std::string email, message;

  /// All that is told of the game and the device, for people to read.
  std::string Report() const;
};

/// Sends letters to the support. Without settings there is nobody to write to.
namespace SmtpHelper {

/// Who takes them, and for whom: {"host": "...", "port": 587, "user": "...", "password": "...", "from":
/// "...", "recipients": ["..."]}. Throws with what is wrong about the file.
void ReadSettings(const std::string& file);
bool IsAvailable();
/// Takes the saves along. The callback learns on the main thread whether the letter has arrived.
void Send(const EmailContent& content, engine::Callback<bool> onSent);

}  // namespace SmtpHelper
