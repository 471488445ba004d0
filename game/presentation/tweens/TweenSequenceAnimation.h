#pragma once
#include "SpecialAnimation.h"
#include "engine/motion/FlipBook.h"
#include "engine/motion/Tween.h"

namespace KivoWorld::Presentation {

/// Plays sections one after the other. Each moves something, shows a row of pictures, or both.
class TweenSequenceAnimation : public SpecialAnimation {
public:
    struct Section {
        std::string _sectionName = "Section";               // for people
        float _extraDuration = 0;                           // seconds, these and the next
        Ref<SceneObject> _objectToMove;
        float _tweenDuration = 0;
        Ref<SceneObject> _destination;
        Ref<FlipBook> _animator;                            // plays its first row
        Event<> _onSectionComplete;
        Tween _moveTweener;

        float Duration() const;
        void Play();
        void OnComplete() const { _onSectionComplete(); }
        void Dispose() const { _moveTweener.Kill(); }

        BOOST_DESCRIBE_CLASS(Section, (), (_sectionName, _extraDuration, _objectToMove, _tweenDuration, _destination, _animator, _onSectionComplete), (), ())
    };

    /// Nothing while it plays.
    void StartSequence() override { if (!_playing.Running()) _playing = Start(PlaySections()); }
    float TotalLength() const override;

private:
    void OnDestroy() override;
    Routine PlaySections();

    std::vector<Section> _sections;
    Event<> _onComplete;
    Routine _playing;

    BOOST_DESCRIBE_CLASS(TweenSequenceAnimation, (SpecialAnimation), (), (), (_sections, _onComplete))
};

}
