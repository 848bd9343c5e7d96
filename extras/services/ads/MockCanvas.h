#pragma once
#include <glm/vec2.hpp>
#include <string>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "ui/framework/IDataProvider.h"

namespace engine {
class RectTransform;
class Sprite;
class Text;
class Texture;
}  // namespace engine

class EditorStore;

/// An advertisement over the whole screen: any picture.
class EditorAd : public engine::Component, public Corvane::IDataProvider {
  DESCRIBED(EditorAd, engine::Component, Corvane::IDataProvider)

 public:
  float fadeDuration = 0.2f, adDuration = 5;  // seconds
  std::string imageTags = "landscape,nature";

  const std::shared_ptr<engine::Sprite>& Sprite() const { return sprite_; }  // null without a picture
  float Progress() const { return progress_; }
  void Show(const engine::Callback<>& complete, const engine::Callback<>& notComplete);
  void OnClickFinish() {}
  void OnClickInterrupt() {}

  const engine::Type* GetDataType() const override { return &TypeObject(); }
  engine::Value GetData() const override { return this; }

 private:
  engine::Routine Play();

  engine::Callback<> complete_, notComplete_;  // for buttons that end it, which do nothing yet
  std::shared_ptr<engine::Sprite> sprite_;
  std::shared_ptr<engine::Texture> texture_;  // that of the sprite
  float progress_ = 0;
};

/// The place of a banner. It never shows.
class EditorBannerAd : public engine::Component {
  DESCRIBED(EditorBannerAd, engine::Component)

 public:
  struct BannerSize {
    std::int32_t width, height;
    std::string ToString() const;
  };
  struct Resolution {
    std::int32_t width, widthDp;  // in pixels, and in units of the device
  };
  static constexpr BannerSize BannerPhone{320, 50}, BannerTablet{728, 90};

  engine::Ref<engine::RectTransform> phone, tablet;
  bool alwaysShow = false;

  static EditorBannerAd* Banner();
  glm::vec2 CanvasSize() const;
  /// In units of the canvas.
  static BannerSize ActualBannerSize(Resolution resolution, BannerSize size, glm::vec2 canvasSize);

  void OnEnable() override;
};

/// An alert of the device.
class EditorDialog : public engine::Component {
  DESCRIBED(EditorDialog, engine::Component)

 public:
  engine::Ref<engine::SceneObject> dialog, image;
  engine::Ref<engine::Text> title, message, ok, cancel, more;  // the last three on their buttons

  void Show(const std::string& title, const std::string& message, const std::string& ok,
            const std::string& cancel, const std::string& more,
            const engine::Callback<std::int32_t>& callback);
  /// By a button's number.
  void OnClicked(const std::string& button);

 private:
  engine::Callback<std::int32_t> callback_;
};

/// What would be shared with friends.
class EditorShare : public engine::Component, public Corvane::IDataProvider {
  DESCRIBED(EditorShare, engine::Component, Corvane::IDataProvider)

 public:
  struct ShareContent : engine::Object {
    DESCRIBED(ShareContent, engine::Object)

    std::string message;
    std::shared_ptr<engine::Sprite> image;     // null without one
    std::shared_ptr<engine::Texture> texture;  // that of the image
  };

  const std::shared_ptr<ShareContent>& Data() const { return data_; }
  void SetData(std::shared_ptr<ShareContent> data);
  void Share(const std::string& message, const std::string& imagePath);
  void Close();

  const engine::Type* GetDataType() const override { return &ShareContent::TypeObject(); }
  engine::Value GetData() const override { return data_; }
  const std::vector<std::string>& BindingFilters() const override;

 private:
  std::shared_ptr<ShareContent> data_;
};

/// Stands for what a device or a network would show. The game has no use for it: one that wakes goes away.
class MockCanvas : public engine::Component {
  DESCRIBED(MockCanvas, engine::Component)

 public:
  engine::Ref<EditorAd> rewardedAd, interstitialAd;

  static engine::Ref<MockCanvas>& Instance();
  // Below it; null without one.
  EditorBannerAd* BannerAd() const;
  EditorDialog* Dialog() const;
  EditorStore* Store() const;
  EditorShare* ShareDialog() const;

  // What is missing for them is logged.
  static void ShowIncentivized(const engine::Callback<>& complete, const engine::Callback<>& notComplete);
  static void ShowInterstitial(const engine::Callback<>& callback);
  static void ShowBanner();
  static void HideBanner() { ShowBanner(); }
  static void ShowDialog(const std::string& title, const std::string& message, const std::string& ok,
                         const std::string& cancel, const std::string& more);
  static void Share(const std::string& message, const std::string& imagePath);
  static bool Purchase(const std::string& productId);

  void ShowRate();
  void ResetView();
  void OnWake() override;
};
