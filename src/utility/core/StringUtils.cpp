#include "utility/core/StringUtils.h"

#include <openssl/evp.h>

#include <algorithm>
#include <boost/locale/encoding_utf.hpp>
#include <memory>
#include <numeric>
#include <stdexcept>
#include <vector>

namespace ElbrinExtra::StringUtils {
namespace {

const char* OrdinalEnding(int i) {
  if (i < 1) return "";
  if (i % 100 >= 11 && i % 100 <= 13) return "th";
  switch (i % 10) {
    case 1:
      return "st";
    case 2:
      return "nd";
    case 3:
      return "rd";
    default:
      return "th";
  }
}

std::u16string ToUtf16(std::string_view text) {
  return boost::locale::conv::utf_to_utf<char16_t>(text.data(), text.data() + text.size());
}

/// Kept between digests: looking up the algorithm takes longer than hashing a short text.
struct Sha256 {
  std::unique_ptr<EVP_MD, decltype(&EVP_MD_free)> algorithm{EVP_MD_fetch(nullptr, "SHA256", nullptr),
                                                            EVP_MD_free};
  std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context{EVP_MD_CTX_new(), EVP_MD_CTX_free};
};

}  // namespace

std::string ToOrdinals(int i) { return std::to_string(i) + OrdinalEnding(i); }

std::string ToRoman(int number) {
  static constexpr std::pair<int, const char*> symbols[] = {
      {1000, "M"}, {900, "CM"}, {500, "D"}, {400, "CD"}, {100, "C"}, {90, "XC"}, {50, "L"},
      {40, "XL"},  {10, "X"},   {9, "IX"},  {5, "V"},    {4, "IV"},  {1, "I"}};
  if (number < 0 || number > 3999) throw std::out_of_range("insert value betwheen 1 and 3999");
  std::string roman;
  for (const auto& [value, symbol] : symbols) {
    for (; number >= value; number -= value) roman += symbol;
  }
  return roman;
}

int LevenshteinDistance(std::string_view source, std::string_view target) {
  const std::u16string from = ToUtf16(source), to = ToUtf16(target);
  std::vector<int> row(to.size() + 1);  // the distances from the part of `from` read so far
  std::iota(row.begin(), row.end(), 0);
  for (const char16_t unit : from) {
    int diagonal = row[0]++;
    for (std::size_t j = 0; j < to.size(); ++j) {
      const int replaced = diagonal + (unit == to[j] ? 0 : 1);
      diagonal = row[j + 1];
      row[j + 1] = std::min({row[j] + 1, diagonal + 1, replaced});
    }
  }
  return row.back();
}

std::string FastHash(std::string_view str) {
  static const Sha256 sha;
  unsigned char digest[32];
  if (!EVP_DigestInit_ex2(sha.context.get(), sha.algorithm.get(), nullptr) ||
      !EVP_DigestUpdate(sha.context.get(), str.data(), str.size()) ||
      !EVP_DigestFinal_ex(sha.context.get(), digest, nullptr)) {
    throw std::runtime_error("SHA-256 is not available");
  }
  std::string hex;
  for (const unsigned char byte : digest) {
    hex += "0123456789abcdef"[byte >> 4];
    hex += "0123456789abcdef"[byte & 15];
  }
  return hex;
}

}  // namespace ElbrinExtra::StringUtils
