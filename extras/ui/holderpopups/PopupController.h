#pragma once
#include <unordered_map>
#include <vector>

#include "ui/holderpopups/PopupHolder.h"

namespace ElbrinExtra::UI {

class PopupUnderlayBG;

/// Opens popups over each other: a new one pauses the one that was on top, which comes back when the new one
/// closes. The popups of the game itself are opened by Corvane::PopupController.
class APopupController : public engine::Component {
  DESCRIBED(APopupController, engine::Component)

 public:
  struct ConfigEvents {
    DESCRIBED(ConfigEvents)
    engine::WiredEvent<float> onVisibilityChanged;
  };
  engine::Ref<PopupHolder> holderTemplate;
  std::vector<engine::Ref<APopup>> popupTemplates;
  ConfigEvents events;

  using Popups = std::vector<engine::Ref<APopup>>;
  using PopupsByTemplate = std::unordered_map<engine::Ref<APopup>, Popups>;
  const PopupsByTemplate& PopupInstances() const { return instances_; }  // some may have been destroyed
  const Popups& ActivePopups() const { return activePopups_; }           // the last one is on top
  const Popups& OpenedPopups() const { return openedPopups_; }           // also those that are just closing
  APopup* TopPopup() const;
  APopup* SecondTopPopup() const;
  /// That of the popup that is seen most.
  float TotalVisibility() const { return totalVisibility_; }

  /// The first template that is a T; null for none.
  template <class T> T* GetTemplate() const {
    for (const auto& one : popupTemplates) {
      if (T* found = dynamic_cast<T*>(one.Get())) return found;
    }
    return nullptr;
  }
  const Popups& GetInstances(APopup* popupTemplate);
  APopup* GetLastInstance(APopup* popupTemplate);
  template <class T> T* GetLastInstance() { return static_cast<T*>(GetLastInstance(GetTemplate<T>())); }
  /// Null without a template.
  APopup* InstantiatePopup(APopup* popupTemplate);
  template <class T> T* InstantiatePopup() { return static_cast<T*>(InstantiatePopup(GetTemplate<T>())); }

  /// The last instance of the first template that is a T, or a new one; null without such a template.
  template <class T> T* Open(const PopupOpenData& data = {}, const PopupOpenParams& openParams = {}) {
    return static_cast<T*>(OpenTemplate(GetTemplate<T>(), data, openParams));
  }
  APopup* OpenTemplate(APopup* popupTemplate, const PopupOpenData& data = {},
                       const PopupOpenParams& openParams = {});
  APopup* OpenInstance(APopup* instance, const PopupOpenData& data = {},
                       const PopupOpenParams& openParams = {});
  void Close(APopup* instance, const PopupCloseParams& closeParams = {});
  void CloseAll();

 private:
  void OnHolderVisibilityChanged(PopupHolder*, float) { RefreshTotalVisibility(); }
  void RefreshTotalVisibility();
  void PlaceBackgrounds();

  PopupsByTemplate instances_;
  Popups activePopups_, openedPopups_;
  std::optional<std::vector<engine::Ref<PopupUnderlayBG>>> bgs_;
  float totalVisibility_ = 0;
};

class PopupController : public APopupController {
  DESCRIBED(PopupController, APopupController)
};

}  // namespace ElbrinExtra::UI
