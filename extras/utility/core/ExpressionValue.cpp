#include "utility/core/ExpressionValue.h"

#include <muParser.h>

#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"

namespace ElbrinExtra {

DESCRIBE(ExpressionValue) { type.Field<&ExpressionValue::expression>("expression"); }

float ExpressionValue::GetValue(const std::string& exp, float x) {
  if (exp.empty()) return 0;
  const std::string number = "(" + engine::ToText(x) + ")";  // so that x^2 is never -3^2
  std::string formula;
  for (const char c : exp) c == 'x' ? formula += number : formula += c;
  try {
    mu::Parser parser;
    parser.SetExpr(formula);
    return static_cast<float>(parser.Eval());
  } catch (const mu::Parser::exception_type&) {
    return 0;
  }
}

}  // namespace ElbrinExtra
