#pragma once

namespace Corvane::Authentication {

/// What a provider tells of a player who has signed in: nothing that the game would need.
struct AuthData {};

}  // namespace Corvane::Authentication
