#include <gtest/gtest.h>

#include <map>

#include "services/persistence/PlayerPrefsValue.h"

using namespace Corvane;

TEST(PlayerPrefsValue, ReadsOnceAndWritesThrough) {
  std::map<std::string, int> store;
  int reads = 0;
  PlayerPrefsValue<int> value(
      "key",
      [&](const std::string& key, int otherwise) {
        ++reads;
        return store.contains(key) ? store[key] : otherwise;
      },
      [&](const std::string& key, int written) { store[key] = written; }, 7);
  struct Listener : engine::Object {
    PlayerPrefsValue<int>* value;
    std::vector<int> heard;
    void Hear(int written) {
      EXPECT_EQ(value->Value(), written);
      heard.push_back(written);
    }
  } listener;
  listener.value = &value;
  value.Changed.Add<&Listener::Hear>(&listener);

  EXPECT_EQ(value + value, 14);
  EXPECT_EQ(reads, 1);
  value.SetValue(8);
  value.SetValue(8);
  EXPECT_EQ(store["key"], 8);
  EXPECT_EQ(listener.heard, (std::vector<int>{8, 8}));

  store["key"] = 9;
  EXPECT_EQ(value.Value(), 8);
  value.Reset();
  EXPECT_EQ(value.Value(), 9);
}
