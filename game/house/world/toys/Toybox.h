#pragma once
#include "BaseActivity.h"
#include "game/house/world/things/TogglableObject.h"

namespace KivoWorld::House {

/// A box that calls a character when it is opened. It closes when another toy comes or goes.
class Toybox : public TogglableObject {
public:
    /// Only while the camera shows its floor.
    void OpenBox();
    void CloseBox();

private:
    void OnStart() override;
    void OnActivityStarts(Ref<BaseActivity>) { ForceClose(); }

    Event<> _onOpened, _onClosed;
    Event<bool> _onCalled;                          // whether somebody is to come
    bool _opened = false;

    BOOST_DESCRIBE_CLASS(Toybox, (TogglableObject), (OpenBox, CloseBox), (), (_onOpened, _onClosed, _onCalled))
};

}
