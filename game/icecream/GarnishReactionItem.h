#pragma once
#include "engine/draw/Particles.h"

namespace KivoWorld::IceCream {

/// What is seen round a customer that has tasted sprinkles.
class GarnishReactionItem : public Component {
public:
    void FadeIn();
    /// It is gone when the last of it has flown away.
    void Fadeout();

private:
    void OnUpdate() override;

    std::vector<Ref<Particles>> _particles;
    Event<> _fadeIn, _fadeOut;
    bool _isFadingOut = false;

    BOOST_DESCRIBE_CLASS(GarnishReactionItem, (Component), (), (), (_particles, _fadeIn, _fadeOut))
};

}
