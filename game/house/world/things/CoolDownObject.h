#pragma once
#include "game/core/helpers/SortedObject.h"

namespace KivoWorld::House {

/// Does something when it is asked, and then needs a rest.
class CoolDownObject : public SortedObject {
public:
    void TryStart();

private:
    void OnEnable() override;
    void OnUpdate() override;

    Event<> _onActionTriggered, _onCoolDownReady, _onFail;
    float _coolDownTime = 4;                        // seconds
    float _currentTimer = 0;

    BOOST_DESCRIBE_CLASS(CoolDownObject, (SortedObject), (TryStart), (), (_onActionTriggered, _onCoolDownReady, _onFail, _coolDownTime))
};

}
