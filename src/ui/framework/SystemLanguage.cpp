#include "ui/framework/SystemLanguage.h"

#include <algorithm>
#include <iterator>

namespace Corvane {

SystemLanguage LanguageOf(std::string_view locale) {
  using enum SystemLanguage;
  static constexpr struct {
    std::string_view begin;
    SystemLanguage language;
  } codes[] = {{"zh_TW", ChineseTraditional},
               {"zh_HK", ChineseTraditional},
               {"zh", ChineseSimplified},
               {"af", Afrikaans},
               {"ar", Arabic},
               {"eu", Basque},
               {"be", Belarusian},
               {"bg", Bulgarian},
               {"ca", Catalan},
               {"cs", Czech},
               {"da", Danish},
               {"nl", Dutch},
               {"en", English},
               {"et", Estonian},
               {"fo", Faroese},
               {"fi", Finnish},
               {"fr", French},
               {"de", German},
               {"el", Greek},
               {"he", Hebrew},
               {"hu", Hungarian},
               {"is", Icelandic},
               {"id", Indonesian},
               {"it", Italian},
               {"ja", Japanese},
               {"ko", Korean},
               {"lv", Latvian},
               {"lt", Lithuanian},
               {"nb", Norwegian},
               {"nn", Norwegian},
               {"no", Norwegian},
               {"pl", Polish},
               {"pt", Portuguese},
               {"ro", Romanian},
               {"ru", Russian},
               {"sr", SerboCroatian},
               {"hr", SerboCroatian},
               {"bs", SerboCroatian},
               {"sk", Slovak},
               {"sl", Slovenian},
               {"es", Spanish},
               {"sv", Swedish},
               {"th", Thai},
               {"tr", Turkish},
               {"uk", Ukrainian},
               {"vi", Vietnamese}};
  const auto found = std::find_if(std::begin(codes), std::end(codes),
                                  [locale](const auto& code) { return locale.starts_with(code.begin); });
  return found == std::end(codes) ? Unknown : found->language;
}

}  // namespace Corvane
