#pragma once
#include "SingleSequenceAnimator.h"
#include "engine/data/Asset.h"

namespace KivoWorld::Playables {

struct SequentialAnimationConfiguration {
    std::string AnimationName;
    WrapMode Mode = WrapMode::ONCE;
    float TimeScale = 1;
    bool Direction = true;
    int Loops = -1;
    std::vector<VectorImage> Frames;
    float Delay = 0;                                ///< seconds before it takes the place of the one before
    BOOST_DESCRIBE_CLASS(SequentialAnimationConfiguration, (), (AnimationName, Mode, TimeScale, Direction, Loops, Frames, Delay), (), ())
};

class SequencialAnimationLibrary : public Asset {
public:
    static constexpr std::string_view AssetName = "SequentialAnimation_";
    std::vector<SequentialAnimationConfiguration> SequentialConfiguration() const { return _sequentialConfiguration; }

private:
    std::vector<SequentialAnimationConfiguration> _sequentialConfiguration;

    BOOST_DESCRIBE_CLASS(SequencialAnimationLibrary, (), (), (), (_sequentialConfiguration))
};

/// Has rows of drawings by name, and plays one of them.
class MultipleSequencesAnimator : public SingleSequenceAnimator {
public:
    using SingleSequenceAnimator::Play, SingleSequenceAnimator::IsPlaying;
    /// From then on nobody waits for the end of the row before. An unknown name changes nothing.
    void Play(std::string stateName);
    bool IsPlaying(std::string_view stateName) const { return IsPlaying() && CurrentState == stateName; }

    Ref<SequencialAnimationLibrary> GetAnimationLibrary() const { return _sequentialAnimationLibrary; }
    std::optional<SequentialAnimationConfiguration> GetSequentialAnimationConfiguration(std::string_view stateName) const;

    std::string CurrentState;

private:
    Routine SwitchLater(SequentialAnimationConfiguration configuration);
    void Switch(const SequentialAnimationConfiguration& configuration);

    Ref<SequencialAnimationLibrary> _sequentialAnimationLibrary;
    Routine _executeMethod;

    BOOST_DESCRIBE_CLASS(MultipleSequencesAnimator, (SingleSequenceAnimator), ((void (std::string)) Play), (), (_sequentialAnimationLibrary))
};

}
