#pragma once
#include "engine/motion/Gaze.h"

namespace KivoWorld::House {

class DraggableBase;

/// Eyes that follow whatever the child drags.
class EyesTracker : public Component {
public:
    bool IsTracking() const { return _isTracking; }
    void StartTrack(SceneObject& thing);
    void StopTrack();
    /// From now on drags are followed, or no longer.
    void ListenItemDragging();
    void UnListenItemDragging();

private:
    void OnCreate() override;
    void OnStart() override { if (_trackOnStart) ListenItemDragging(); }
    void OnDestroy() override { UnListenItemDragging(); }
    void OnItemDragStart(const std::vector<Ref<DraggableBase>>& items);

    Ref<Gaze> _eyeMotion;
    bool _trackOnStart = false;

    float _originalEyesRangeOfMotion = 1;
    bool _isTracking = false;

    BOOST_DESCRIBE_CLASS(EyesTracker, (Component), (StopTrack), (), (_eyeMotion, _trackOnStart))
};

}
