#pragma once
#include "engine/core/Present.h"
#include "common/sound/SoundInfo.h"

namespace KivoWorld::Presentation {

/// Music, ambience and title of a scene that the game begins with. Stands beside the sound manager.
class StartSounds : public Component {
public:
    using SoundInfo = KivCommon::SoundInfo;

    /// Heard from here; nothing without one in the scene.
    static void PlayEffect(Ref<SoundInfo> sound);
    static void PlaySfx(Ref<SoundInfo> sound) { PlayEffect(sound); }
    static void StopEffect(Ref<SoundInfo> sound);
    static void StopSfx(Ref<SoundInfo> sound) { StopEffect(sound); }
    static void StopTitleSound();

private:
    void OnStart() override { Start(Begin()); }
    Routine Begin();

    Ref<SoundInfo> _titleSound, _startMusic, _startAmbient;
    int titleId = -1;

    BOOST_DESCRIBE_CLASS(StartSounds, (Component), (), (), (_titleSound, _startMusic, _startAmbient))
};

}
