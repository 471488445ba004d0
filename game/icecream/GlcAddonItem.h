#pragma once
#include "IceCreamConfiguration.h"
#include "engine/physics/Contact.h"
#include "engine/physics/RigidBody.h"
#include "engine/motion/Tween.h"

namespace KivoWorld::IceCream {

class IceCreamBall;

/// Something to stick into a ball. It is carried in the holder that it stands in; let go it falls, and stays in the first ball that it meets.
class GlcAddonItem : public Component {
public:
    static constexpr float ADDON_ITEM_DESTROY_Y = -16;
    Event<GlcAddonItem&> OnLanding;

    void SetConfig(const IceCreamAddonConfig& config, bool isNew);
    const IceCreamAddonConfig& GetConfig() const { return *_config; }
    void OnStartDrag();
    void OnEndDrag();
    /// Another one has taken its place.
    void DetachFromBall();

private:
    void OnUpdate() override;
    void OnContactEnter(const Contact& contact) override { CheckLanding(contact.other.Object()); }
    void OnContactStay(const Contact& contact) override { CheckLanding(contact.other.Object()); }      // it may be let go inside
    void CheckLanding(SceneObject& object);
    void AttachToBall(IceCreamBall& ball);

    Layers _landingLayers;                                  // of what it can meet
    float _destroyFromBallDelay = 0.5f;                     // seconds
    Event<> _onAttach, _onDetach;
    Ref<SceneObject> _newSign;
    Vec3 _dragOffset{0};                                    // from the finger, while it is carried
    float _dragOffsetDuration = 0.2f;
    float _appearScale = 1, _landingScale = 1;              // in its holder, and from then on
    const IceCreamAddonConfig* _config = nullptr;
    Tween _moveTweener;

    BOOST_DESCRIBE_CLASS(GlcAddonItem, (Component), (), (),
        (_landingLayers, _destroyFromBallDelay, _onAttach, _onDetach, _newSign, _dragOffset, _dragOffsetDuration, _appearScale, _landingScale))
};

}
