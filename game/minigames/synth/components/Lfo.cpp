/*
 * Turns a generator's wave into a control value: QuickSetup works out the delay and the step per
 * sample and must come first, Reset returns to the start, and Increment moves on by some samples
 * and renews Value, which stays 0 during the delay.
 */
#include "Lfo.h"
#include "game/minigames/synth/bank/Descriptors.h"
#include "game/minigames/synth/util/SynthHelper.h"

namespace MIDISynthesis::Bank::Components {

void Lfo::QuickSetup(int sampleRate, const Descriptors::LfoDescriptor& d) {
    _generator = d.Generator;
    _delayTime = Synthesis::SynthHelper::Truncate(double(d.DelayTime) * sampleRate);
    _frequency = d.Frequency;
    _increment = _generator->Period * _frequency / sampleRate;
    Depth = d.Depth;
    Reset();
}

void Lfo::Reset() {
    Value = 0;
    _lfoState = _delayTime < 1 ? LfoStateEnum::Sustain : LfoStateEnum::Delay;
    _phase = _delayTime < 1 ? _generator->LoopStartPhase : _delayTime;
}

void Lfo::Increment(int samples) {
    const double start = _generator->LoopStartPhase, end = _generator->LoopEndPhase;
    if (_lfoState == LfoStateEnum::Delay) {
        _phase -= samples;
        if (_phase > 0) return;
        // The phase is now 0 or negative, and samples beyond the delay already count for the wave:
        // with 10 left and a step of 64, it begins 54 increments in.
        _phase = start - _increment * _phase;
        _lfoState = LfoStateEnum::Sustain;
    } else {
        _phase += _increment * samples;
        if (_phase >= end) _phase = start + std::fmod(_phase - end, end - start);
    }
    Value = _generator->GetValue(_phase);
}

std::string Lfo::ToText() const {
    return Util::Format("State: %s, Frequency: %gHz, Value: %.2f", _lfoState == LfoStateEnum::Delay ? "Delay" : "Sustain", _frequency, Value);
}

}
