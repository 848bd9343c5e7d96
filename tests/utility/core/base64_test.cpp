#include "utility/core/Base64.h"

#include <gtest/gtest.h>

TEST(Base64, WritesAndReadsEveryLength) {
  const std::pair<std::vector<std::uint8_t>, std::string> cases[] = {
      {{}, ""}, {{0}, "AA=="}, {{255, 254}, "//4="}, {{'M', 'a', 'n'}, "TWFu"}, {{1, 2, 3, 4}, "AQIDBA=="}};
  for (const auto& [bytes, text] : cases) {
    EXPECT_EQ(ToBase64(bytes), text);
    EXPECT_EQ(FromBase64(text), bytes);
  }
  for (const char* wrong : {"A", "AA=", "AA*=", "TWFuT", "AA==    "}) {
    EXPECT_THROW(FromBase64(wrong), std::invalid_argument) << wrong;
  }
}
