#pragma once
#include "PeriodicEventController.h"
#include "common/input/KivTouch.h"
#include "engine/core/Math.h"

namespace KivoWorld::House {

/// A part of the house, as far as a collider beside it reaches, in which other things happen than elsewhere.
class HouseZone : public Component {
public:
    /// One for each category of the controller.
    const std::vector<int>& Weights() const { return _weights; }
    /// Takes the place of the collider, which goes.
    void Setup();
    bool Contain(Vec2 point) const { return _bounds.Has(point); }

private:
    std::vector<int> _weights;
    Box _bounds;

    BOOST_DESCRIBE_CLASS(HouseZone, (Component), (), (), (_weights))
};

/// Gives the periodic events beside it the weights of the zone that the camera is in. Between zones the last one counts.
class ZoneChangeController : public Component {
    void OnCreate() override;
    void OnStart() override { CheckOverlappingZone(); }
    void OnEnable() override;
    void OnDisable() override;
    void OnTouching(KivTouch&) { CheckOverlappingZone(); }
    void OnCameraMovingEnds(int) { CheckOverlappingZone(); }
    void CheckOverlappingZone();
    void EnterZone(const HouseZone& zone) const;

    std::vector<Ref<HouseZone>> _zones;             // the first one counts where several meet
    Ref<HouseZone> _currentZone;

    BOOST_DESCRIBE_CLASS(ZoneChangeController, (Component), (), (), (_zones))
};

}
