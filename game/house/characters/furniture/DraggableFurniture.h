#pragma once
#include "common/input/KivDrag.h"

namespace KivoWorld::House {

/// The picture of a piece of furniture that a finger may carry into the room, over all others. It comes back, and something happens where
/// it was let go.
class DraggableFurniture : public Component {
    void OnCreate() override;
    void OnEnable() override { Object().position = _start; }
    void OnDisable() override { Get<KivCommon::KivDrag2D>()->ForceStopDragging(); }
    void OnPause(bool) override { OnDisable(); }
    void OnDragStart(KivCommon::KivDrag& drag);
    void OnDragEnd(KivCommon::KivDrag&);

    Ref<SceneObject> _onTopContainer;               // holds it meanwhile
    Event<> _onDraggableDropped;
    Ref<SceneObject> _home;
    Vec3 _start;

    BOOST_DESCRIBE_CLASS(DraggableFurniture, (Component), (), (), (_onTopContainer, _onDraggableDropped))
};

}
