/*
 * Declares the house's version of the common scene start, with the sound it needs.
 */
#pragma once
#include "game/playables/session/Playables.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::House {

/// The root of the house's scene.
class HouseStage : public Playables::Playables {
public:
    void StartScene() override;
    void InitializeUI() override;

private:
    // May be empty: its setup is then skipped, but the music is still requested.
    Ref<Presentation::SoundManagerGame> _soundManager;
    Ref<KivCommon::SoundInfo> _music;

    BOOST_DESCRIBE_CLASS(HouseStage, (Playables), (), (), (_soundManager, _music))
};

}
