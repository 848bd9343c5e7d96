#pragma once

/// May answer the key that leads back.
class IEscapeResponder {
 public:
  virtual ~IEscapeResponder() = default;
  /// True when nobody else is to be asked.
  virtual bool HandleEscape() = 0;
};
