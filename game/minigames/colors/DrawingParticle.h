#pragma once
#include "engine/core/Delay.h"
#include "engine/draw/Particles.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

/// Ink that splashes about while the brush moves fast enough.
class DrawingParticle : public Component {
public:
    void SetColor(const Color& color) { _particle->color = color; }
    void Activate();
    void Deactivate();

private:
    void OnUpdate() override;

    Ref<Particles> _particle;
    float _minimalSpeed = 1;                                // the square of a frame's way, a second
    bool _activated = false;
    Vec3 _lastPosition{0};
    Delay _stop;

    BOOST_DESCRIBE_CLASS(DrawingParticle, (Component), (), (), (_particle, _minimalSpeed))
};

}
