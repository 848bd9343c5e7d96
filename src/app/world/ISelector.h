#pragma once
#include <string>
#include <string_view>
#include <vector>

/// Has several T, each of which goes by an identifier.
template <class T> class ISelector {
 public:
  virtual ~ISelector() = default;
  virtual std::vector<std::string> GetIdentifiers() const = 0;
  /// Null for an unknown one.
  virtual T* Select(std::string_view id) const = 0;
};
