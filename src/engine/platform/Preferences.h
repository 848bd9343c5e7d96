#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <variant>

namespace engine {

/// The game's small settings: whole numbers, floats and texts by key. Every change holds at once for every
/// reader; it reaches the disk with Flush, which the game's end calls as well. Every save of the game holds
/// them too.
class Preferences {
 public:
  static constexpr const char* kFileName = "preferences.json";
  static bool IsWhole(const std::string& content);

  /// Those of the data folder, read when they are first asked for.
  static Preferences& Current();

  bool Has(std::string_view key) const;
  // What is missing, or of another kind, gives `otherwise`.
  std::int32_t GetInt(std::string_view key, std::int32_t otherwise = 0) const;
  float GetFloat(std::string_view key, float otherwise = 0) const;
  std::string GetText(std::string_view key, std::string_view otherwise = {}) const;
  void SetInt(std::string_view key, std::int32_t value);
  void SetFloat(std::string_view key, float value);
  void SetText(std::string_view key, std::string_view value);
  void Remove(std::string_view key);
  void Clear();

  bool Flush();
  /// Forgets what was not flushed, and reads the file anew.
  void Load();
  Preferences();
  ~Preferences();

 private:
  using Value = std::variant<std::int32_t, float, std::string>;
  template <class T> const T* Find(std::string_view key) const;
  void Set(std::string_view key, Value value);

  std::map<std::string, Value, std::less<>> values_;
  bool changed_ = false;
};

}  // namespace engine
