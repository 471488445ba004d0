#pragma once
#include "Generator.h"

namespace MIDISynthesis::Bank::Descriptors {
struct LfoDescriptor;
}

namespace MIDISynthesis::Bank::Components {

enum class LfoStateEnum { Delay, Sustain };

/// A slow wave that sways pitch, loudness or a filter. It may set in after a while.
class Lfo {
public:
    double Value = 0, Depth = 0;
    double Frequency() const { return _frequency; }
    LfoStateEnum CurrentState() const { return _lfoState; }

    void QuickSetup(int sampleRate, const Descriptors::LfoDescriptor& description);
    void Reset();
    void Increment(int samples);
    std::string ToText() const;

private:
    LfoStateEnum _lfoState = LfoStateEnum::Delay;
    double _phase = 0;                                      // samples still to wait, then the wave's
    double _increment = 0, _frequency = 0;
    int _delayTime = 0;
    const Generators::Generator* _generator = nullptr;
};

}
