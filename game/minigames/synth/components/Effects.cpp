/*
 * Delays sound through ring buffers that outlive each block, so blocks join without a gap. Delay
 * gives back only the old sound, while Flanger mixes it with the new at a distance that its Lfo
 * moves with every sample.
 */
#include "Effects.h"
#include "game/minigames/synth/bank/Descriptors.h"

namespace MIDISynthesis::Bank::Components::Effects {

// Writes, steps on and then reads the oldest value, which is one less than the buffer's size ago.
// Four places delay by three samples; a single place returns the value just written.
void Delay::Line::Apply(std::span<float> source) {
    for (float& value : source) {
        buffer[position] = value;
        position = (position + 1) % buffer.size();
        value = buffer[position];
    }
}

void Delay::Reset() {
    for (Line& line : _lines) {
        std::fill(line.buffer.begin(), line.buffer.end(), 0.0f);
        line.position = 0;
    }
}

Flanger::Flanger(int sampleRate, double minDelay, double maxDelay) {
    if (minDelay > maxDelay) std::swap(minDelay, maxDelay);
    Lfo.QuickSetup(sampleRate, {});
    _baseDelay = int((maxDelay - minDelay) * sampleRate);
    _minDelay = int(minDelay * sampleRate);
    // One place more than the longest delay, so that looking back never goes all the way round. At
    // 1000 Hz, 0.25 to 0.5 seconds give a shortest delay of 250, a span of 250 and 501 places.
    for (Side& side : _sides) side.inputs = side.outputs = std::vector<float>(std::size_t(maxDelay * sampleRate) + 1);
}

// Moves the Lfo by one sample, so it must be called once for each sample; a second call would
// double the speed.
double Flanger::Sway() {
    Lfo.Increment(1);
    return Lfo.Value * 0.5 + 0.5;
}

float Flanger::Next(Side& side, float value, double sway) {
    const std::size_t length = side.inputs.size(), at = side.position;
    // The length is added before subtracting because the numbers are unsigned and would wrap below
    // zero.
    const std::size_t before = (at + length - std::size_t(sway * _baseDelay + _minDelay)) % length;
    // Stored before it is read, so that a delay of zero finds the present sample.
    side.inputs[at] = value;
    side.outputs[at] = DryMix * value + WetMix * side.inputs[before] + FeedBack * side.outputs[before];
    side.position = (at + 1) % length;
    return side.outputs[at];
}

void Flanger::ApplyEffect(std::span<float> source) {
    for (float& value : source) value = Next(_sides[0], value, Sway());
}

void Flanger::ApplyEffect(std::span<float> source1, std::span<float> source2) {
    for (std::size_t i = 0; i < source1.size(); ++i) {
        // Taken once for both sides. The right gets the mirrored place, so one delay grows as the
        // other shrinks. The second span must be at least as long as the first.
        const double sway = Sway();
        source1[i] = Next(_sides[0], source1[i], sway);
        source2[i] = Next(_sides[1], source2[i], 1 - sway);
    }
}

void Flanger::Reset() {
    Lfo.Reset();
    for (Side& side : _sides) {
        std::fill(side.inputs.begin(), side.inputs.end(), 0.0f);
        std::fill(side.outputs.begin(), side.outputs.end(), 0.0f);
        side.position = 0;
    }
}

}
