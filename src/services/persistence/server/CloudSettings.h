#pragma once
#include "services/persistence/AbstractDataStorage.h"
#include "services/persistence/server/Authentication.h"

namespace Corvane {

/// What the game remembers of its account, in a file of its own: it stays when another game takes the place
/// of the present one. Each change is written at once, and all of it with every save of a player who has an
/// account: whoever goes back to an earlier save goes back to its account.
namespace CloudSettings {

inline constexpr const char* FileName = "cloud-settings.dat";
inline constexpr const char* KeyLastAuthProvider = "__last_auth_provider__";
inline constexpr const char* KeyPendingDownload = "__pending_download__";
inline constexpr const char* KeyKnownBackup = "__known_backup__";
inline constexpr const char* KeySentBackups = "__sent_backups__";

BinaryDataStorage& DataStorage();
void Save();

/// With whom the player has signed in last.
Authentication::AuthProvider LastAuthProvider();
void SetLastAuthProvider(Authentication::AuthProvider provider);
/// The next start shall look whether the server has a newer game.
bool PendingDownload();
void SetPendingDownload(bool pending);
/// Whether this device has sent a backup to the server or got it from there, by when its game was last
/// played.
bool KnowsBackup(double lastActiveTime);
/// It is the one on the server.
void SetKnownBackup(double lastActiveTime);
/// It is on its way there, and may have come even if no answer says so.
void AddSentBackup(double lastActiveTime);

}  // namespace CloudSettings
}  // namespace Corvane
