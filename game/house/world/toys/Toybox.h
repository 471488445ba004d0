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
    /// What lies on it stands around the box; null if the scene does not say so.
    const Ref<SceneObject>& GroupAreaSurfaceTransform() const { return _groupAreaSurfaceTransform; }

private:
    void OnStart() override;
    void OnActivityStarts(Ref<BaseActivity>) { ForceClose(); }

    Event<> _onOpened, _onClosed;
    Event<bool> _onCalled;                          // whether somebody is to come
    Ref<SceneObject> _groupAreaSurfaceTransform;
    bool _opened = false;

    BOOST_DESCRIBE_CLASS(Toybox, (TogglableObject), (OpenBox, CloseBox), (), (_onOpened, _onClosed, _onCalled, _groupAreaSurfaceTransform))
};

}
