#include "utility/core/StringUtils.h"

#include <gtest/gtest.h>

#include <cmath>

#include "utility/core/ShortFormat.h"

using namespace ElbrinExtra::StringUtils;

TEST(StringUtils, CountsInWords) {
  const std::pair<int, const char*> cases[] = {
      {-3, "-3"},     {0, "0"},       {1, "1st"},     {2, "2nd"},     {3, "3rd"},
      {4, "4th"},     {11, "11th"},   {12, "12th"},   {13, "13th"},   {21, "21st"},
      {101, "101st"}, {111, "111th"}, {122, "122nd"}, {123, "123rd"}, {1013, "1013th"}};
  for (const auto& [number, text] : cases) EXPECT_EQ(ToOrdinals(number), text);
}

TEST(StringUtils, WritesRomanNumbers) {
  const std::pair<int, const char*> cases[] = {{0, ""},
                                               {4, "IV"},
                                               {9, "IX"},
                                               {40, "XL"},
                                               {1994, "MCMXCIV"},
                                               {3888, "MMMDCCCLXXXVIII"},
                                               {3999, "MMMCMXCIX"}};
  for (const auto& [number, text] : cases) EXPECT_EQ(ToRoman(number), text);
  EXPECT_THROW(ToRoman(4000), std::out_of_range);
  EXPECT_THROW(ToRoman(-1), std::out_of_range);
}

TEST(StringUtils, MeasuresHowFarTextsAreApart) {
  const std::tuple<const char*, const char*, int> cases[] = {
      {"kitten", "sitting", 3}, {"", "abc", 3}, {"abc", "", 3}, {"", "", 0}, {"A", "a", 1},
      {"größe", "grösse", 2},  // an umlaut is one unit
      {"a🌲", "a", 2},          // a tree is two
  };
  for (const auto& [source, target, distance] : cases) {
    EXPECT_EQ(LevenshteinDistance(source, target), distance) << source << " " << target;
  }
}

TEST(StringUtils, HashesTextsTheSameEverywhere) {
  EXPECT_EQ(FastHash(""), "e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855");
  EXPECT_EQ(FastHash("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
  EXPECT_EQ(FastHash("abc"), FastHash("abc"));
}

TEST(ShortFormat, RoundsFractions) {
  const std::pair<double, const char*> cases[] = {
      {0, "0"},           {999, "999"},          {1000, "1K"},  {1500, "1.5K"},
      {1234.5, "1.23K"},  {-2'500'000, "-2.5M"}, {1e9, "1B"},   {1e12, "1T"},
      {1e15, "1a"},       {1e90, "1z"},          {1e93, "1aa"}, {1.5e171, "1.5ba"},
      {999'999, "1000K"}, {-0.001, "0"}};
  for (const auto& [number, text] : cases) EXPECT_EQ(ShortFormat(number), text) << number;
  EXPECT_EQ(ShortFormat(1125.0, 2), "1.12K");  // halves to even
  EXPECT_EQ(ShortFormat(1500.0, 0, "{1} {0}"), "K 2");
  EXPECT_EQ(ShortFormat(std::nan(""), 2, "{1}"), "NaN");
  EXPECT_THROW(ShortFormat(1.0, 16), std::out_of_range);
}

TEST(ShortFormat, CutsWholeNumbers) {
  const std::tuple<const char*, int, const char*> cases[] = {
      {"1999", 0, "1K"},      {"123456789", 0, "123M"},
      {"1050", 2, "1.05K"},   {"1500", 2, "1.5K"},
      {"1999", 2, "1.99K"},   {"1000", 2, "1K"},
      {"-1050", 2, "-1.05K"}, {"999", 2, "999"},
      {"0", 2, "0"},          {"-12", 0, "-12"},
      {"1009999", 2, "1M"},   {"1000000000000000000000000000000000000001", 0, "1i"}};
  for (const auto& [number, decimals, text] : cases) {
    EXPECT_EQ(ShortFormat(engine::BigInteger(number), decimals), text) << number;
  }
}
