/*
 * Looks up a named row of frames in a library and hands its frames and settings to the
 * single-sequence player it derives from. A row with a delay waits in a routine first, while the
 * one before stays in place.
 */
#include "MultipleSequencesAnimator.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables {

ASSET(SequencialAnimationLibrary);
COMPONENT(MultipleSequencesAnimator);

std::optional<SequentialAnimationConfiguration> MultipleSequencesAnimator::GetSequentialAnimationConfiguration(std::string_view stateName) const {
    for (const auto& configuration : _sequentialAnimationLibrary->SequentialConfiguration())
        if (configuration.AnimationName == stateName) return configuration;
    return {};
}

void MultipleSequencesAnimator::Play(std::string stateName) {
    const auto configuration = GetSequentialAnimationConfiguration(stateName);
    if (!configuration) return;
    if (configuration->Delay <= 0) return Switch(*configuration);
    // A newer delayed request replaces the one still waiting, so only the last of them takes over.
    _executeMethod.Stop();
    _executeMethod = Start(SwitchLater(*configuration));
}

// Takes the configuration by value, because the local one in Play is gone by the time the wait
// ends.
Routine MultipleSequencesAnimator::SwitchLater(SequentialAnimationConfiguration configuration) {
    AWAIT(Seconds(configuration.Delay));
    Switch(configuration);
}

void MultipleSequencesAnimator::Switch(const SequentialAnimationConfiguration& configuration) {
    CurrentState = configuration.AnimationName;
    RemoveAllOnCompleteListeners();
    SetFrameAssets(configuration.Frames);
    _wrapMode = configuration.Mode;
    _timeScale = configuration.TimeScale;
    _direction = configuration.Direction;
    _loops = configuration.Loops;
    // Frames and settings are all in place before the restart, so the new row begins with its own
    // values.
    Stop();
    Play();
}

}
