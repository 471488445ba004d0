#pragma once
#include "SoundManagerGame.h"

namespace KivoWorld::Presentation {

/// One sound of a row, and the pause after its beginning.
struct SoundSection {
    std::string _sectionName = "Section";                   // for people
    Ref<KivCommon::SoundInfo> _sound;
    Ref<SceneObject> _soundTarget;                          // where it is heard from; else from the sound manager
    float _extraDuration = 0;                               // seconds

    void Play() const { if (_sound) SoundManagerGame::PlaySfx(_sound, _soundTarget); }
    float Duration() const { return _extraDuration; }

    BOOST_DESCRIBE_CLASS(SoundSection, (), (_sectionName, _sound, _soundTarget, _extraDuration), (), ())
};

}
