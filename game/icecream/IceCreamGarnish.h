#pragma once
#include "IceCreamBall.h"
#include "engine/physics/Contact.h"

namespace KivoWorld::IceCream {

/// A sprinkle, or a drop of sauce. It falls, and sticks to one of the balls on its way.
class IceCreamGarnish : public Component {
public:
    static constexpr float ICECREAM_BALL_DESTROY_Y = -20;

    void ApplyGarnishConfig(const IceCreamGarnishConfig& config);
    void DropByBaseVelocity(const Vec3& velocity);

private:
    void OnUpdate() override;
    void OnContactEnter(const Contact& contact) override;
    void OnContactStay(const Contact& contact) override { TryToLand(contact.other.Object()); }
    void ChooseBall(const IceCreamBall& entered);
    void TryToLand(SceneObject& object);

    Layers _landingLayers;                                  // of the balls' skins
    std::vector<Color> _colors;                             // one of them, but sauce has its own
    float _landingRadiusFactor = 0.7f;                      // it sticks above this share of a ball's radius from its middle
    const IceCreamGarnishConfig* _config = nullptr;
    Ref<SceneObject> _landingObject;                        // what it goes into, on the ball
    float _landingLocalYPos = 0;

    BOOST_DESCRIBE_CLASS(IceCreamGarnish, (Component), (), (), (_landingLayers, _colors, _landingRadiusFactor))
};

}
