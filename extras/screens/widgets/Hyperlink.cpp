#include "screens/widgets/Hyperlink.h"

#include "engine/canvas/RichText.h"
#include "engine/platform/OpenLink.h"
#include "engine/reflect/Describe.h"

DESCRIBE(Hyperlink) {}

void Hyperlink::OnPointerClick(const engine::PointerEvent& event) {
  auto* label = Owner().Get<engine::RichText>();
  const std::string address = label ? label->LinkAt(event.position) : std::string();
  if (!address.empty()) engine::OpenLink(address);
}
