/*
 * Compares the text made from numbers, dates, lengths of time and places in a pattern with what is
 * expected, and reads numbers back from text. ToText formats a single value, Format fills the
 * places in a text with its arguments, and ParseNumber returns false on anything but a complete
 * number. Formats that cannot be understood end in a FormatError.
 */
#include "engine/text/Format.h"

#include <gtest/gtest.h>

#include <cmath>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <limits>

using namespace engine;

TEST(Format, WritesNumbers) {
  const struct {
    // Halves round away from zero, judged by the short decimal form: 1.15 is stored slightly below
    // that and still gives 1.2. A result that rounds to zero loses its sign. Without a format, up
    // to 15 digits are written, so 0.1 + 0.2 is 0.3; R shows all that is needed to read it back.
    double value;
    // Commas right before the point divide by 1000 each, so 1234567 gives 1.2 with 0,,.0; between
    // digits they group, and after the point they do nothing. Without a format, 1e15 and 0.00001
    // take the exponent form, while 1e14 and 0.0001 are written out.
    const char *format, *text;
  } cases[] = {
      {1.25, "0.#", "1.3"},
      {1.15, "0.#", "1.2"},
      {-1.15, "0.#", "-1.2"},
      {-0.04, "0.#", "0"},
      {999.96, "0.#", "1000"},
      {0.05, "0.#", "0.1"},
      {2.5, "0.", "3"},
      {2, "0.0#", "2.0"},
      {2.345, "0.0#", "2.35"},
      {5, "00", "05"},
      {123, "00", "123"},
      {0, "#.##", ""},
      {0.5, "#.##", ".5"},
      {1234567.891, "#,##0.##", "1,234,567.89"},
      {12, "#,##0", "12"},
      {12, "0,000", "0,012"},
      {1234567, "0.0,,", "1234567.0"},
      {1234567, "0,,.0", "1.2"},
      {0.256, "0%", "26%"},
      {12.5, "'x = '0.0\\%", "x = 12.5%"},
      {4915551234, "(000) 000-0000", "(491) 555-1234"},
      {1e20, "0", "100000000000000000000"},
      {1234.5, "N0", "1,235"},
      {-1234.5, "n1", "-1,234.5"},
      {1.005, "f2", "1.01"},
      {3, "F", "3.00"},
      {0.5, "P0", "50%"},
      {1234.5678, "G3", "1.23E+03"},
      {1234.5678 / 1000, "", "1.2345678"},
      {0.1 + 0.2, "", "0.3"},
      {0.1 + 0.2, "R", "0.30000000000000004"},
      {1.0 / 3, "", "0.333333333333333"},
      {100000000000000, "", "100000000000000"},
      {1e15, "", "1E+15"},
      {1.5e300, "", "1.5E+300"},
      {0.0001, "", "0.0001"},
      {0.00001, "", "1E-05"},
      {-0.0, "", "0"},
      {std::nan(""), "0.#", "NaN"},
      {-std::numeric_limits<double>::infinity(), "", "-Infinity"},
  };
  for (const auto& c : cases) EXPECT_EQ(ToText(c.value, c.format), c.text) << c.value << " as " << c.format;
}

TEST(Format, WritesFloatsSoThatTheyReadBack) {
  const struct {
    float value;
    const char* text;
  } cases[] = {
      {1, "1"},
      {0.1f, "0.1"},
      {-2, "-2"},
      {1e-5f, "1E-05"},
      {3.402823e38f, "3.402823E+38"},
      {1e7f, "1E+07"},
      {16777215, "16777215"},
      {1 / 3.0f, "0.333333343"},
      {9.235519e9f, "9.235519E+09"},  // six digits read back as well
      {std::numeric_limits<float>::max(), "3.40282347E+38"},
  };
  for (const auto& c : cases) {
    EXPECT_EQ(ToText(c.value, "R"), c.text);
    float back = 0;
    EXPECT_TRUE(ParseNumber(c.text, back));
    EXPECT_EQ(back, c.value);
  }
  EXPECT_EQ(ToText(1 / 3.0f), "0.3333333");
}

TEST(Format, WritesWholeNumbers) {
  EXPECT_EQ(ToText(std::numeric_limits<std::int64_t>::min()), "-9223372036854775808");
  EXPECT_EQ(ToText(-5, "D3"), "-005");
  EXPECT_EQ(ToText(-5, "000"), "-005");
  EXPECT_EQ(ToText(1234567, "N0"), "1,234,567");
  EXPECT_EQ(ToText(255, "X4"), "00FF");
  // Taken as the 32 bits of an int, all set.
  EXPECT_EQ(ToText(-1, "x"), "ffffffff");
  // Too large for a double to hold exactly, so whole numbers must not go through one.
  EXPECT_EQ(ToText(std::uint64_t{18446744073709551615u}, "0"), "18446744073709551615");
  EXPECT_THROW(ToText(1, "Q"), FormatError);
}

TEST(Format, WritesDatesAndLengthsOfTime) {
  const DateTime date = DateTime::Of(2024, 2, 29, 7, 8, 9);
  EXPECT_EQ(ToText(date, "HH:mm:ss dd/MM/yyyy"), "07:08:09 29/02/2024");
  EXPECT_EQ(ToText(date, "d.M.yy 'at' H"), "29.2.24 at 7");
  EXPECT_EQ(ToText(date), "02/29/2024 07:08:09");
  const TimeSpan span{((26 * 60 + 3) * 60 + 4) * TimeSpan::kTicksPerSecond + 5'000'000};
  // 26 hours are one day and 2 hours; hh shows only the hours beyond full days.
  EXPECT_EQ(ToText(span, "hh\\:mm\\:ss"), "02:03:04");
  // A custom format writes no sign of its own, the default one below does.
  EXPECT_EQ(ToText(-span, "d' days 'h\\:mm\\:ss\\.f"), "1 days 2:03:04.5");
  EXPECT_EQ(ToText(-span), "-1.02:03:04.5000000");
}

TEST(Format, FillsPlaces) {
  struct Cart {
    std::string ToString(std::string_view format) const { return "cart " + std::string(format); }
  };
  struct Saw {
    std::string ToString() const { return "saw"; }
  };
  const Saw saw;
  const Saw* none = nullptr;
  EXPECT_EQ(Format("{1}{{{0:0.#}}} {2} {3:big}", 1.25, std::string("a"), true, Cart()),
            "a{1.3} True cart big");
  EXPECT_EQ(Format("{0}|{1}|{2}|{3}", &saw, none, 'c', "text"), "saw||c|text");
  // The width counts characters, not bytes: the first text has two characters in three bytes and
  // gets three spaces. A negative width fills on the right, and longer text is not cut.
  EXPECT_EQ(Format("[{0,5}] [{1,-5:00}] [{2,2}]", "\xC3\xA4h", 7, "long"), "[   \xC3\xA4h] [07   ] [long]");
  EXPECT_EQ(Format("{0} {1:0.0}", glm::vec3(1, 0.5f, -2), glm::vec2(1)), "(1, 0.5, -2) (1.0, 1.0)");
  EXPECT_EQ(Format("no places"), "no places");
  // Two forms are for one and for others; three put a form for zero in front. The text 1 counts as
  // one too.
  EXPECT_EQ(Format("{0} {0:log|logs}, {1} {1:saw|saws}, {2} {2:nail|nails}", 1, 2.0, "1"),
            "1 log, 2 saws, 1 nail");
  EXPECT_EQ(Format("{0:no log|a log|logs}, {1:no saw|a saw|saws}, {2:no nail|a nail|nails}", 0, 1, 2.5),
            "no log, a saw, nails");
  for (const char* bad : {"{1}", "{", "}", "{}", "{0", "{x}", "{0 }", "{0,9999999}", "{-1}"}) {
    EXPECT_THROW(Format(bad, 1), FormatError) << bad;
  }
}

TEST(ParseNumber, TakesTheWholeTextOrNothing) {
  const struct {
    const char* text;
    double value;
  } good[] = {{" -1.5e3 ", -1500}, {"+2", 2},       {"1,234,567.5", 1234567.5},
              {".5", 0.5},         {"1E-05", 1e-5}, {"7.", 7}};
  for (const auto& c : good) {
    double value = 0;
    EXPECT_TRUE(ParseNumber(c.text, value)) << c.text;
    EXPECT_EQ(value, c.value) << c.text;
  }
  // Refused text leaves the value as it was, and 1e999 is refused rather than read as infinity.
  for (const char* bad :
       {"", " ", "x", "1x", "1 2", "--1", "+-1", "inf", "nan", "0x10", "1e999", "1.2,3", "-", ","}) {
    double value = 5;
    EXPECT_FALSE(ParseNumber(bad, value)) << bad;
    EXPECT_EQ(value, 5);
  }
  std::int32_t whole = 0;
  EXPECT_TRUE(ParseNumber("-2147483648", whole));
  EXPECT_FALSE(ParseNumber("2147483648", whole));
  EXPECT_FALSE(ParseNumber("3.5", whole));
  EXPECT_EQ(whole, std::numeric_limits<std::int32_t>::min());
}
