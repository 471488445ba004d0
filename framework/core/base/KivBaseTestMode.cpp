#include "KivBaseTestMode.h"
#include "KivBase.h"
#include "engine/data/Describe.h"

COMPONENT(KivBaseTestMode);

void KivBaseTestMode::Initialize() { Set(Kiv::Base::KivBase::Instance()->RuntimeCoreData().baseInformationData.forceTestModeOn, _tierType); }

void KivBaseTestMode::Set(bool isEnabled, KivBaseTestModeTierType tierType) {
    _isEnabled = isEnabled;
    _tierType = tierType;
    OnTestModeToggled(isEnabled);
}
