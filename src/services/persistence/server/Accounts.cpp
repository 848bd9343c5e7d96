/*
 * Runs the start of the client and the change of account as chains of asynchronous steps.
 * Bootstrap and ChangeProvider each put their steps into a Procedure and hand it to Run, which
 * starts the first step whose flag is not loaded yet. The step's completion sets the flag and
 * calls Run again, until all are loaded or one fails, and Finish then reports the result once. The
 * steps share the state of their chain, the sign-in service and the CloudSave object, which is
 * created on first use.
 */
#include "app/world/LifecycleHelper.h"
#include "app/world/ResourceProxy.h"
#include "app/world/Settings.h"
#include "app/world/Universe.h"
#include "app/world/Utils.h"
#include "app/world/World.h"
#include "engine/platform/SaveFolder.h"
#include "services/persistence/server/Api.h"
#include "services/persistence/server/Client.h"
#include "services/persistence/server/CloudSettings.h"
#include "services/persistence/server/ServerResponse.h"

namespace Corvane::Server {

using Authentication::AuthProvider;

namespace {

void Report(const char* what) { Logger::ServerLogError("Client", what); }

/// He has played here as well, perhaps for longer: support can bring it back.
void KeepGame() {
  // Saving comes first, so that what is kept includes the latest play. Without a running universe
  // there is nothing newer in memory to save.
  if (Idle::Universe::Instance()) LifecycleHelper::SaveAllData();
  engine::SaveFolder::Current().KeepReplaced();
}

}  // namespace

// Both values are in place before the callback runs, so a listener never sees a half-made change.
void Client::State::Set(std::int32_t current, std::int32_t cache) {
  current_ = current;
  cache_ = cache;
  changed_();
}

// Built at the first call and reused afterwards with pointers to these same storages. A universe
// has to exist by then; inside a step the exception is caught by Run and fails the procedure.
Corvane::CloudSave& Client::CloudSave() {
  if (!cloudSave_) {
    const Idle::Universe* universe = Idle::Universe::FindInstance();
    if (!universe) throw std::logic_error("There is no universe whose game could be kept");
    cloudSave_.emplace(Corvane::CloudSave::Storages{&Settings::UniversalSettings(),
                                                    &universe->MainWorld()->DataStorage(),
                                                    &universe->LteWorld()->DataStorage()});
  }
  return *cloudSave_;
}

// ---- one step after the other

struct Client::Procedure {
  struct Step {
    Flag flag;
    std::function<void(Completion)> run;
  };
  // Only referred to, so the state has to outlive every pending completion.
  State& state;
  bool resumes;  // after the last step that went well
  std::vector<Step> steps;
  Completion onCompleted;
  bool isOver = false;
};

// Starts at most one step per call. If Handshake is loaded and SignIn is not, the loop skips the
// first and starts the second; the rest follows from its completion.
void Client::Run(const std::shared_ptr<Procedure>& procedure) {
  for (const auto& [flag, run] : procedure->steps) {
    if (procedure->state.Loaded(flag)) continue;
    try {
      // The callback shares ownership of the procedure and thereby keeps it alive while an answer
      // is pending. The client is held as a bare pointer and has to outlive that wait.
      run([this, procedure, flag = flag](bool isDone) {
        if (!isDone) return Finish(*procedure, false);
        procedure->state.Update(flag);
        Run(procedure);
      });
    } catch (const std::exception& error) {
      // Catches what a step throws before it returns, such as an invalid address. Exceptions from
      // a later callback do not come through here, unless the step completed at once.
      Report(error.what());
      Finish(*procedure, false);
    }
    // Leaves even after an exception, so no further step is started from this loop.
    return;
  }
  Finish(*procedure, true);
}

// The first call wins. A step that reports failure and then throws would otherwise complete the
// procedure twice.
void Client::Finish(Procedure& procedure, bool isDone) {
  if (std::exchange(procedure.isOver, true)) return;
  // Success clears everything, and so does a failure when the procedure does not resume. Only a
  // failed procedure that resumes keeps what ClearCurrent leaves, so that a later attempt can go
  // on from there.
  isDone || !procedure.resumes ? procedure.state.Clear() : procedure.state.ClearCurrent();
  // The state is cleared before the callback, which may therefore start a new attempt right away.
  if (procedure.onCompleted) procedure.onCompleted(isDone);
}

// ---- the start

void Client::Bootstrap(Completion onCompleted) {
  if (!CanBootstrap()) {
    Report("Cannot bootstrap!");
    if (onCompleted) onCompleted(false);
    return;
  }
  // Wraps a completion so that a failure is logged under the given text; the result itself is
  // passed on unchanged.
  const auto orReport = [](const char* what, Completion next) {
    return [what, next = std::move(next)](bool isDone) {
      if (!isDone) Report(what);
      next(isDone);
    };
  };
  const auto handshake = [orReport](Completion next) {
    Api::Handshake(orReport("Status failed.", std::move(next)));
  };
  const auto signIn = [this, orReport](const Completion& next) {
    if (!Auth) return orReport("Auth initialize failed.", next)(false);
    Auth->Initialize([this, orReport, next](bool isDone) {
      if (!isDone) return orReport("Auth initialize failed.", next)(false);
      Auth->SilentSignIn(orReport("SilentSignIn failed.", next));
    });
  };
  // Always reports success: a missing or outdated download does not keep the game from starting.
  const auto validate = [this](const Completion& next) {
    ValidateData();
    next(true);
  };
  bootstrapState_.Begin();
  Run(std::make_shared<Procedure>(
      Procedure{bootstrapState_,
                true,
                {{Flag::Handshake, handshake}, {Flag::SignIn, signIn}, {Flag::Download, validate}},
                std::move(onCompleted)}));
}

void Client::ValidateData() {
  const bool isCorrupted = Settings::UniversalSettings().IsCorrupted();
  // Without cloud saves there is nothing to do. With them, the download matters only if the local
  // settings are corrupted or a check is still pending.
  if (!Settings::LoadCloudSave() || (!isCorrupted && !CloudSettings::PendingDownload())) return;
  const auto& world = Idle::Universe::FindInstance()->MainWorld()->DataStorage();
  // Leaves before the pending mark is cleared, so the check is made again later.
  if (!world.DownloadedData) return;  // perhaps the next time
  // Corrupted data is replaced by whatever was downloaded, even if that is not newer; intact data
  // gives way only to a new download.
  if (isCorrupted || CloudSave().IsDownloadedDataNew()) {
    Report("Data is corrupted, applying cloud backup...");
    // The local game is skipped only when it is corrupted and no universe is running that could
    // still hold a usable one.
    if (!isCorrupted || Idle::Universe::Instance()) KeepGame();
    CloudSave().ApplyDownloadedData(/*needReload=*/Idle::Universe::Instance());
  }
  // Also reached when the download was not new, which settles the question as well.
  CloudSettings::SetPendingDownload(false);
}

// ---- another account

void Client::ChangeProvider(AuthProvider provider, Completion onCompleted) {
  if (!CanChangeProvider() || !Auth) {
    Report("Cannot change provider!");
    if (onCompleted) onCompleted(false);
    return;
  }
  const auto upload = [this](const Completion& next) {
    if (!Auth->IsAvailable() || !Auth->IsSignedIn() || Auth->IsAnonymous()) KeepGame();  // nobody else will
    CloudSave().Upload(next);
  };
  const auto progress = [this](const Completion& next) {
    // Runs before the sign-in step, so the token is still that of the old account. An answer
    // without a valid signature fails the step even if its status is a success.
    Api::Progress(
        LifecycleHelper::CreateProgressData(), Auth->Token(),
        [next](const ServerResponse& response) { next(response.IsSuccess() && response.ValidSignature()); });
  };
  const auto signIn = [this, provider](const Completion& next) { Auth->SignIn(provider, next); };
  // The user is noted while the steps are being set up, before SignIn can change it. If it was A
  // and is B afterwards, the downloaded game is applied; if it is still A, only the settings are
  // saved.
  const auto download = [this, provider, before = Auth->UserId()](const Completion& next) {
    CloudSettings::DataStorage().Set(CloudSettings::KeyLastAuthProvider, provider);  // valid with its game
    const bool isOther = Settings::LoadCloudSave() && Auth->UserId() != before;
    if (!isOther || !CloudSave().ApplyDownloadedData(true)) CloudSettings::Save();
    next(true);
  };
  // What is played after a failure has to be uploaded, too: each attempt takes all steps.
  changeProviderState_.Begin();
  Run(std::make_shared<Procedure>(Procedure{changeProviderState_,
                                            false,
                                            {{Flag::Upload, upload},
                                             {Flag::Progress, progress},
                                             {Flag::SignIn, signIn},
                                             {Flag::Download, download}},
                                            std::move(onCompleted)}));
}

void Client::OnSessionExpired(ErrorCode /*errorCode*/) {
  isSessionOver_ = true;
  // The mark makes ValidateData look at the downloaded game during a later Bootstrap, even if the
  // local data is intact.
  CloudSettings::SetPendingDownload(true);
  // The argument is ignored: however the alert is answered, the activity ends.
  const auto quit = [](std::int32_t) { ::Utils::FinishActivity(); };
  ::Utils::ShowSystemAlert("Session expired!!!", "Please restart the game!", "OK", {}, {},
                           ::Utils::AlertCallback(this, quit));
}

}  // namespace Corvane::Server
