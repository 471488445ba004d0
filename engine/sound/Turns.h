#pragma once
#include "AudioSource.h"
#include <deque>

/// Who speaks when: The<Turns>(). Of all sources whose group takes turns one is heard. The others wait until it has ended; who would have to
/// wait too long for what it has to say leaves it unsaid.
class Turns {
public:
    Turns();
    /// Null while nobody speaks. What is muted, frozen or faded away holds nobody up.
    Ref<AudioSource> Speaker() const;
    bool IsAnybodyWaiting() const { return !_waiting.empty(); }

private:
    friend class AudioSource;
    struct Waiting { Ref<AudioSource> source; double waited = 0; };      // seconds in which the game ran

    /// False if it has to wait. It then begins by itself.
    bool Ask(AudioSource& source);
    void Next();

    std::vector<Ref<AudioSource>> _speakers;                // those that have begun
    std::deque<Waiting> _waiting;
    double _lastHeard = 0;                                  // 0 if somebody was cut off: who did it goes on at once
};
