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

BinaryDataStorage& DataStorage();
void Save();

/// With whom the player has signed in last.
Authentication::AuthProvider LastAuthProvider();
void SetLastAuthProvider(Authentication::AuthProvider provider);
/// The next start shall look whether the server has a newer game.
bool PendingDownload();
void SetPendingDownload(bool pending);
/// When the game was last played that this device has sent to the server or got from there; 0 without any.
double KnownBackup();
void SetKnownBackup(double lastActiveTime);

}  // namespace CloudSettings
}  // namespace Corvane
