#pragma once
#include "IceCreamConfiguration.h"
#include "common/sound/SoundInfo.h"
#include "engine/physics/RigidBody.h"
#include "game/house/world/items/DraggableItem.h"

namespace KivoWorld::IceCream {

/// Knows from the way of a thing when it is shaken: whenever it turns aside.
class ShakeDetector {
public:
    static constexpr float GARNISH_DRAGGING_IGNORE_DISP = 0.01f, SAME_WAY = 0.3f;
    /// The speed of a shake, or nothing. At first it looks from the world's middle, so a thing that is picked up elsewhere is shaken.
    std::optional<Vec2> Move(Vec2 position, double time);

private:
    double _lastDraggingTime = 0;
    Vec2 _lastDraggingPosition{0}, _lastDraggingDirection{0};
};

/// Sauce or sprinkles. A tap lets out a piece; held it lets some out again and again, shaken many more. Let go, it is gone.
class GarnishBottle : public House::DraggableItem {
public:
    static constexpr float GARNISH_BOTTLE_DESTROY_Y = -10;
    /// A piece, from a place of the world, with a speed.
    Event<GarnishBottle&, const Vec3&, const Vec3&> OnCreateGarnish;
    Event<GarnishBottle&> OnStartRelease;

    void SetGarnishConfig(const IceCreamGarnishConfig& config, bool isNew);
    const IceCreamGarnishConfig& GetGarnishConfig() const { return *_garnishConfig; }

private:
    void OnCreate() override;
    void OnUpdate() override;
    void OnDragStart(KivCommon::KivDrag& drag) override;
    Areas OnDragging(KivCommon::KivDrag& drag) override;
    void OnTriggerAreaFailed() override;
    void HandleTouchAndRelease(KivRaycastHit hit);
    void GenericGarnish(const Vec3& velocity);
    void GenericGarnish(const Vec3& velocity, int count);
    void TriggerDelayDrop();
    void DropByDefault() { GenericGarnish({0, -1, 0}, _defaultDropCount); }

    Ref<SceneObject> _garnishParent, _newSign;              // the spout
    Event<> _onGenericGarnish, _onShake;
    Vec3 _normalDropVelocity{0, -1, 0};
    Angles _pickRotation{130};                              // upside down while it is held
    float _defaultDropSpan = 0.3f;                          // seconds
    int _defaultDropCount = 1;

    const IceCreamGarnishConfig* _garnishConfig = nullptr;
    ShakeDetector _shakes;
    Delay _defaultDropHandle;
    bool _canGenericGarnish = true;

    BOOST_DESCRIBE_CLASS(GarnishBottle, (House::DraggableItem), (), (),
        (_garnishParent, _newSign, _onGenericGarnish, _onShake, _normalDropVelocity, _pickRotation, _defaultDropSpan, _defaultDropCount))
};

}
