/*
 * Plays sections in order, each awaited for its Duration before its event fires and the next
 * begins; the event for the whole comes last. TotalLength adds up the same durations, without the
 * frame waited at the start.
 */
#include "TweenSequenceAnimation.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Presentation {

BASE(SpecialAnimation);
COMPONENT(TweenSequenceAnimation);

float TweenSequenceAnimation::Section::Duration() const {
    float pictures = 0;
    if (_animator && !_animator->rows.empty()) {
        const FlipRow& row = _animator->rows.begin()->second;
        // A row with delay 0.5 and 12 pictures at rate 24 takes 1 second; beside a move of 0.8 and
        // an extra 0.2 the section lasts 1.2. The sign of the rate does not matter here.
        pictures = row.delay + float(row.Count()) / std::abs(row.rate);
    }
    return std::max(_tweenDuration, pictures) + _extraDuration;
}

void TweenSequenceAnimation::Section::Play() {
    if (_destination && _objectToMove) {
        _objectToMove->SetActive(true);
        _moveTweener = MoveTo(*_objectToMove, _destination->WorldPosition(), _tweenDuration);
    }
    if (_animator && !_animator->rows.empty()) _animator->Play(_animator->rows.begin()->first);
}

float TweenSequenceAnimation::TotalLength() const {
    float all = 0;
    for (const Section& section : _sections) all += section.Duration();
    return all;
}

void TweenSequenceAnimation::OnDestroy() {
    for (const Section& section : _sections) section.Dispose();
}

Routine TweenSequenceAnimation::PlaySections() {
    AWAIT(NextFrame());
    for (std::size_t i = 0; i < _sections.size(); ++i) {
        _sections[i].Play();
        AWAIT(Seconds(_sections[i].Duration()));
        _sections[i].OnComplete();
    }
    _onComplete();
}

}
