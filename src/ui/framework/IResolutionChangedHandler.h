#pragma once

class IResolutionChangedHandler {
 public:
  virtual ~IResolutionChangedHandler() = default;
  virtual void ApplyNewResolution() = 0;
};
