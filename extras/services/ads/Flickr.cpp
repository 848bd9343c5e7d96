#include "services/ads/Flickr.h"

#include "engine/object/Log.h"
#include "engine/object/Static.h"
#include "engine/platform/Files.h"
#include "engine/platform/HttpRequest.h"
#include "engine/platform/Preferences.h"
#include "engine/text/Format.h"
#include "utility/presentation/TextureFiles.h"
#include "utility/runtime/Executor.h"
#include "utility/runtime/FileUtils.h"

namespace Flickr {

namespace {

constexpr const char* kRecent = "Flickr-Recent";

struct Picture {
  std::string service;
  std::shared_ptr<engine::Texture> texture;
};
Picture& Kept() { return engine::Static<Picture>(); }

void OnAnswered(const engine::HttpRequest::Answer& answer) {
  if (!answer.error.empty() || answer.status >= 400) {
    return engine::LogError(engine::Format(
        "Error download {0}", answer.error.empty() ? std::to_string(answer.status) : answer.error));
  }
  const std::string path = FileUtils::GetTemporaryPath("Flickr-Image").string();
  if (!engine::WriteFile(path, answer.body)) return;
  engine::LogInfo("Save image to " + path);
  engine::Preferences::Current().SetText(kRecent, path);
  Kept().texture = nullptr;
}

}  // namespace

std::string& Service() { return Kept().service; }

std::string LastDownloadFile() { return engine::Preferences::Current().GetText(kRecent); }

std::shared_ptr<engine::Texture> Current() {
  std::shared_ptr<engine::Texture>& texture = Kept().texture;
  if (!texture && !LastDownloadFile().empty()) texture = FileUtils::FileToTexture(LastDownloadFile());
  return texture;
}

void Download(const std::string& /*tags*/) {
  Executor* executor = Executor::Instance();
  if (Service().empty() || !executor) return;
  const engine::HttpRequest::Question question{.url = Service()};
  const auto request = std::make_shared<engine::HttpRequest>(question);
  executor->WaitUntil([request] { return request->IsDone(); }, [request] { OnAnswered(request->Result()); });
}

}  // namespace Flickr
