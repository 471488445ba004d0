/*
 * Works out a level over time by walking through seven stages, each with a length in samples and a
 * curve that is scaled and moved. The setups fill the stages from a description and Begin picks
 * the first that has a length. Increment then moves on and refreshes Value, and a release jumps
 * ahead to the Release stage from wherever the level is.
 */
#include "Envelope.h"
#include "game/minigames/synth/bank/Descriptors.h"
#include "game/minigames/synth/util/SynthHelper.h"
#include "game/minigames/synth/util/Tables.h"

namespace MIDISynthesis::Bank::Components {

using Synthesis::SynthHelper;
using Util::Tables;
using enum EnvelopeStateEnum;

static constexpr float SILENCE = -100;                      // decibels

static std::span<const float> Curve(std::int16_t number) { return Tables::EnvelopeTables()[std::size_t(number)]; }
// Negative times become zero, which leaves the stage out: 0.25 seconds with -0.5 for velocity at
// full velocity gives none.
static int Samples(double seconds, int sampleRate) { return std::max(0, SynthHelper::Truncate(seconds * sampleRate)); }

Envelope::Envelope() {
    for (EnvelopeStage& stage : _stages) stage.graph = Curve(0);
    // These two run their curves upside down, so the same rising curve serves for falling.
    Stage(Decay).reverse = Stage(Components::Release).reverse = true;
    // None must never have a length of zero, as it is what stops the loops that skip empty stages.
    Stage(None).time = 100000000;
}

void Envelope::QuickSetup(int sampleRate, float velocity, const Descriptors::EnvelopeDescriptor& d) {
    const auto time = [&](float seconds, float perVelocity) { return Samples(seconds + perVelocity * velocity, sampleRate); };
    const auto set = [&](EnvelopeStateEnum state, int time, float scale, float offset) {
        EnvelopeStage& stage = Stage(state);
        stage.time = time, stage.scale = scale, stage.offset = offset;
    };
    const float sustain = d.SustainLevel + d.Vel2Sustain * velocity;
    Depth = d.Depth + d.Vel2Depth * velocity;
    set(Delay, time(d.DelayTime, d.Vel2Delay), 0, 0);
    set(Attack, time(d.AttackTime, d.Vel2Attack), d.PeakLevel - d.StartLevel, d.StartLevel);
    set(Hold, time(d.HoldTime, d.Vel2Hold), d.PeakLevel, 0);
    set(Decay, time(d.DecayTime, d.Vel2Decay), d.PeakLevel - d.SustainLevel, d.SustainLevel);
    set(Sustain, Samples(d.SustainTime, sampleRate), sustain, 0);
    // Without decay and sustain the note comes to its release straight from the peak, so the
    // release has to start there and not at the sustain level.
    const bool hasBody = Stage(Decay).time != 0 || Stage(Sustain).time != 0;
    set(Components::Release, time(d.ReleaseTime, d.Vel2Release), hasBody ? sustain : d.PeakLevel, 0);
    set(None, Stage(None).time, 0, 0);
    Stage(Attack).graph = Curve(d.AttackGraph);
    Stage(Decay).graph = Curve(d.DecayGraph);
    Stage(Components::Release).graph = Curve(d.ReleaseGraph);
    Begin();
}

void Envelope::QuickSetupSf2(int sampleRate, int note, std::int16_t keyNumToHold, std::int16_t keyNumToDecay, bool isVolumeEnvelope, const Descriptors::EnvelopeDescriptor& d) {
    // With a velocity of zero, none of the Vel2 values count.
    QuickSetup(sampleRate, 0, d);
    // 'perKey' is in cents per key away from 60. With 100, key 72 gives 2 to the power of -1 and
    // half the time, key 48 twice the time.
    const auto time = [&](float seconds, std::int16_t perKey) { return Samples(std::exp2((60 - note) * perKey / 1200.0) * seconds, sampleRate); };
    Stage(Hold).time = time(d.HoldTime, keyNumToHold);
    Stage(Decay).time = d.SustainLevel == d.PeakLevel ? 0 : time(d.DecayTime, keyNumToDecay);
    if (isVolumeEnvelope) {
        // Moving the floor down by 100 and widening the scale by 100 keeps the start where it was:
        // a sustain of -10 gets a scale of 90 and runs from -10 to -100.
        Stage(Components::Release).offset = SILENCE;
        Stage(Components::Release).scale -= SILENCE;
        Stage(None).scale = SILENCE;
    }
    // The lengths have changed since QuickSetup chose the first stage, so it is chosen again.
    Begin();
}

void Envelope::Begin() {
    _index = 0;
    Value = 0;
    _envState = Delay;
    while (Stage(_envState).time == 0) _envState = EnvelopeStateEnum(int(_envState) + 1);
}

// Samples left over from one stage go into the next: with 2 left of the attack, a step of 5 puts 3
// into what follows. Stopping only when fewer than the rest remain keeps _index below the stage's
// length, and so the place in the curve inside its table.
void Envelope::Increment(int samples) {
    while (samples > 0) {
        const int left = Stage(_envState).time - _index;
        if (samples < left) {
            _index += samples;
            break;
        }
        samples -= left;
        _index = 0;
        // None has no successor and simply starts over.
        if (_envState == None) continue;
        do _envState = EnvelopeStateEnum(int(_envState) + 1);
        while (Stage(_envState).time == 0);
    }
    const EnvelopeStage& stage = Stage(_envState);
    const float level = stage.graph[std::size_t(_index / double(stage.time) * double(stage.graph.size()))];
    Value = (stage.reverse ? 1 - level : level) * stage.scale + stage.offset;
}

// Does nothing in Release or None, so a second release doesn't start the fall again. The scale is
// set so that the fall begins at the present Value: -20 with a floor of -100 gives 80. A release
// without length ends at the next step.
void Envelope::ReleaseTo(float floor, float lowerLimit) {
    if (Value <= lowerLimit) _envState = None, _index = 0;
    else if (_envState < Components::Release) {
        _envState = Components::Release, _index = 0;
        Stage(_envState).offset = floor;
        Stage(_envState).scale = Value - floor;
    }
}

std::string Envelope::ToText() const {
    static constexpr const char* STATES[] = {"Delay", "Attack", "Hold", "Decay", "Sustain", "Release", "None"};
    return Util::Format("State: %s, Time: %d%%, Value: %.2f", STATES[int(_envState)], int(_index / float(_stages[std::size_t(_envState)].time) * 100), double(Value));
}

}
