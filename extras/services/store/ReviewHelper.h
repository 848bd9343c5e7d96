#pragma once
#include <functional>
#include <memory>
#include <string>

/// The store's own way to ask for a rating. `done` gets the name of the error, or nothing when it went well.
class IReviewManager {
 public:
  using Done = std::function<void(const std::string& error)>;
  virtual ~IReviewManager() = default;
  virtual void RequestReviewFlow(const Done& done) = 0;
  virtual void LaunchReviewFlow(const Done& done) = 0;
};

namespace ReviewHelper {

/// Without one there is no store to ask.
void Use(std::unique_ptr<IReviewManager> manager);

/// `callback` is told whether the player was asked. What he has answered, no store says. Nobody hears of a
/// question that could not be shown.
void ShowAndroidReviewFlow(const std::function<void(bool)>& callback);
inline void ShowSystemReview(const std::function<void(bool)>& callback) { ShowAndroidReviewFlow(callback); }

}  // namespace ReviewHelper
