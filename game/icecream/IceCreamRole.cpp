#include "IceCreamRole.h"
#include "engine/data/Describe.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::IceCream {

using Presentation::SoundManagerGame;
COMPONENT(IceCreamRole);

static constexpr float CHEW_TIME = 1, REACTION_TIME = 1.6f;

void IceCreamRole::EatBall(const IceCreamBall& ball) {
    const auto flavour = ball.GetBaseLayerConfig();
    _taste = flavour->TasteType;
    Play("eat");
    SoundManagerGame::PlaySfx(_eatSound, Object());
    if (!_eatingStains.empty()) {
        const std::size_t stain = _stains++ % _eatingStains.size();
        for (const auto& part : Object().GetAllBelow<Sprite>(true))
            if (part->Object().name == "stain" + std::to_string(stain + 1)) {
                part->art = _eatingStains[stain];
                part->color = flavour->ParticleColor;
            }
    }
    After(CHEW_TIME, this, &IceCreamRole::React);
}

void IceCreamRole::React() {
    const bool isSour = _taste == IceCreamTasteType::Sour;
    Play(isSour ? "yuck" : _taste == IceCreamTasteType::Strange ? "freeze" : "yum");
    SoundManagerGame::PlaySfx(isSour ? _yuckSound : _yumSound, Object());
    After(REACTION_TIME, this, &IceCreamRole::EndReaction);
}

void IceCreamRole::EndReaction() {
    _isTasting = false;
    Play("wait");
    OnReactionEnd();
}

}
