#include "services/ads/IPartner.h"

#include "engine/object/Static.h"
#include "services/ads/LocalPartner.h"
#include "services/ads/Mediation.h"

namespace {

IPartner* current = nullptr;  // the partner's thread asks for it as well

struct Owner {
  ~Owner() {
    partner.reset();  // with its thread
    current = nullptr;
  }
  std::unique_ptr<IPartner> partner;
};

}  // namespace

IPartner& IPartner::Current() {
  if (!current) Use(std::make_unique<LocalPartner>());
  return *current;
}

void IPartner::Use(std::unique_ptr<IPartner> partner) {
  Mediation::Instance();  // hears of it until its thread has ended, so it must be there first
  Owner& owner = engine::Static<Owner>();
  owner.partner = std::move(partner);
  current = owner.partner.get();
}
