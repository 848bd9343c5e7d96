#include "screens/rewards/WonCardView.h"

#include "screens/rewards/ChestOpener.h"

DESCRIBE(WonCardView) { type.Property<&WonCardView::Won>("Won"); }

SecuredDouble WonCardView::Won() const { return ChestOpener::Instance()->CardsOf(Data()); }
