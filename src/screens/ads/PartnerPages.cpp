/*
 * Registers two popups that add no fields or methods of their own.
 */
#include "screens/ads/PartnerPages.h"

#include "engine/reflect/Describe.h"

DESCRIBE(PolicyPage) {}
DESCRIBE(AgreementPage) {}
