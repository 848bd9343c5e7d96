#include "screens/general/SignInButton.h"

#include <gtest/gtest.h>

#include "services/persistence/server/Client.h"
#include "services/persistence/server/host/CryptoUtils.h"
#include "tests/app/world/TestUniverse.h"
#include "tests/services/persistence/server/TestAccounts.h"
#include "ui/framework/BlockUI.h"

using namespace Corvane;
using Authentication::AuthProvider;
using Authentication::SignInButton;

namespace {

struct SignInGame : TestUniverse {
  SignInGame() {
    Start();
    block = Spawn<BlockUI>();
    Server::Api::URL() = "";  // nobody answers
    CryptoUtils::CreateSessionKey();
  }
  SignInButton* Button(AuthProvider provider) {
    return Spawn<SignInButton>([provider](SignInButton& one) { one.provider = provider; });
  }
  BlockUI* block;
};

}  // namespace

TEST(SignInButton, HidesWhereNobodySupportsIt) {
  SignInGame game;
  SignInButton* button = game.Button(AuthProvider::EmailTest);
  EXPECT_FALSE(button->Owner().ActiveSelf());
  button->OnPointerClick({});
  EXPECT_FALSE(game.block->IsBlocking());
  Server::Client::Instance().Auth = std::make_shared<TestAccounts>("a");
  EXPECT_TRUE(game.Button(AuthProvider::EmailTest)->Owner().ActiveSelf());
  EXPECT_FALSE(game.Button(AuthProvider::Google)->Owner().ActiveSelf());
}

TEST(SignInButton, LetsThePlayerGoOnEvenWhenItHasEndedMeanwhile) {
  SignInGame game;
  Server::Client::Instance().Auth = std::make_shared<TestAccounts>("a");
  for (const bool ends : {false, true}) {
    game.log.clear();
    SignInButton* button = game.Button(AuthProvider::EmailTest);
    button->OnPointerClick({});
    EXPECT_TRUE(game.block->IsBlocking());
    EXPECT_FALSE(button->IsAvailable());
    if (ends) Destroy(&button->Owner());
    game.Run(1);
    EXPECT_FALSE(game.block->IsBlocking());
    EXPECT_TRUE(game.HasLogged("Nobody can see the alert")) << "but he is told";
  }
}
