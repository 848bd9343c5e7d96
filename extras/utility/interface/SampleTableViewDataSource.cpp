#include "utility/interface/SampleTableViewDataSource.h"

#include "engine/canvas/Text.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"

namespace Corvane {

DESCRIBE(SampleTableViewDataSource::Section) {
  type.Field<&Section::header>("header");
  type.Field<&Section::cell>("cell");
  type.Field<&Section::headerHeight>("headerHeight");
  type.Field<&Section::cellHeight>("cellHeight");
  type.Field<&Section::numberOfRows>("numberOfRows");
  type.Field<&Section::spacing>("spacing");
}
DESCRIBE(SampleTableViewDataSource) {
  using Self = SampleTableViewDataSource;
  type.Field<&Self::sections>("sections");
  type.Field<&Self::sectionSpacing>("sectionSpacing");
  type.Field<&Self::topPadding>("topPadding");
  type.Field<&Self::bottomPadding>("bottomPadding");
}

namespace {
void Label(TableViewCell& cell, const std::string& label) {
  cell.Owner().SetName(label);
  if (auto* text = cell.Owner().GetInChildren<engine::Text>(true)) text->SetText(label);
}
}  // namespace

void SampleTableViewDataSource::HandleCellDisplayed(TableViewCell& cell, std::int32_t section,
                                                    std::int32_t row) {
  Label(cell, engine::Format("Content {0}:{1}", section, row));
}
void SampleTableViewDataSource::HandleHeaderDisplayed(TableViewCell& cell, std::int32_t section) {
  Label(cell, engine::Format("Header {0}", section));
}

}  // namespace Corvane
