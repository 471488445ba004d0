#pragma once
#include "Motion.h"
#include "engine/sound/AudioSource.h"

/// Speaks: plays what is said, and moves the mouth by its loudness.
class Speech : public Component {
public:
    Event<> ended;                                  ///< also when it was interrupted

    void Say(Ref<AudioClip> line);
    /// Moves the mouth without a sound, as if it spoke for so long.
    void Mumble(float seconds);
    void Stop();
    bool IsTalking() const;
    /// Said it a moment ago, and nothing since.
    bool HasJustSaid(const Ref<AudioClip>& line) const;
    /// Where the voice comes from, apart from other sounds of the object.
    AudioSource& Source();

private:
    void OnAnimate() override;
    void OnDisable() override { Stop(); }

    AnyClip _mouth;                                 // its time is the loudness, from 0 to 1
    Ref<AudioSource> _source;

    double _mumblesUntil = 0, _nextShape = 0, _saidAt = 0;
    float _openness = 0;
    bool _isTalking = false;

    BOOST_DESCRIBE_CLASS(Speech, (Component), (ended, Say, Mumble, Stop), (), (_mouth, _source))
};
