#pragma once
#include "engine/draw/Particles.h"

namespace KivoWorld::Presentation {

/// The particle systems of one effect.
struct Fx {
    std::vector<Ref<::Particles>> Particles;
    BOOST_DESCRIBE_CLASS(Fx, (), (Particles), (), ())
};

/// Stands at the top of every effect template. Its systems wait until they are told to play.
class EffectData : public Component {
public:
    const Fx& GetFxData() const { return _fx; }
    /// Wakes the systems, and puts them to sleep again.
    void PlayEffects();
    void StopEffects();

private:
    Fx _fx;

    BOOST_DESCRIBE_CLASS(EffectData, (Component), (PlayEffects, StopEffects), (), (_fx))
};

/// Effects that games choose from by number.
class EffectDataLibrary : public Asset {
public:
    static constexpr char AssetName[] = "EffectDataLibrary";
    std::vector<Ref<EffectData>> Effects;
    BOOST_DESCRIBE_CLASS(EffectDataLibrary, (), (Effects), (), ())
};

}
