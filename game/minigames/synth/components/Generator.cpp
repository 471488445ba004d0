/*
 * Writes the values of a wave for one voice, block by block. The wave keeps bounds, loop and
 * tuning, while the place of a voice lies in its own GeneratorParameters, so one wave can serve
 * several voices. QuickSetup has to come first: it picks the stretch in which the voice begins.
 * GetValues then fills stretch after stretch through Fill and changes the state at each bound, and
 * Release lets a loop run out to the end of the wave. The constructors of the waves here finish
 * with SetDefaults, which fills open values and checks the result.
 */
#include "Generator.h"
#include "game/minigames/synth/bank/Descriptors.h"
#include "game/minigames/synth/synthesis/SynthConstants.h"
#include "game/minigames/synth/util/SynthHelper.h"

namespace MIDISynthesis::Bank::Components::Generators {

using Synthesis::SynthConstants;
using enum GeneratorStateEnum;

static constexpr double FASTEST = 1e12;                     // phases a second

std::string GeneratorParameters::ToText() const {
    // In the order of GeneratorStateEnum, whose value is the index.
    static constexpr const char* STATES[] = {"PreLoop", "Loop", "PostLoop", "Finished"};
    return Util::Format("State: %s, Bounds: %g to %g, CurrentIndex: %.2f", STATES[int(currentState)], currentStart, currentEnd, phase);
}

// With a wave from 0 to 300 and a loop from 100 to 200, an offset of 0 gives PreLoop up to 100,
// 150 gives Loop, 250 gives PostLoop up to 300, and 300 is Finished at once. OneShot counts as not
// looped.
void GeneratorParameters::QuickSetup(const Generator& generator) {
    const bool isLooped = generator.LoopMode == LoopModeEnum::Continuous || generator.LoopMode == LoopModeEnum::LoopUntilNoteOff;
    currentStart = generator.StartPhase;
    currentEnd = generator.EndPhase;
    phase = generator.StartPhase + generator.Offset;
    if (phase >= generator.EndPhase) currentState = Finished;
    else if (!isLooped || phase >= generator.LoopEndPhase) currentState = PostLoop;
    else if (phase >= generator.LoopStartPhase) currentState = Loop, currentStart = generator.LoopStartPhase, currentEnd = generator.LoopEndPhase;
    else currentState = PreLoop, currentEnd = generator.LoopStartPhase;
}

Generator::Generator(const Descriptors::GeneratorDescriptor& description)
    : LoopMode(description.LoopMethod), LoopStartPhase(description.LoopStartPhase), LoopEndPhase(description.LoopEndPhase), StartPhase(description.StartPhase),
      EndPhase(description.EndPhase), Offset(description.Offset), Period(description.Period), RootKey(description.Rootkey), KeyTrack(description.KeyTrack),
      VelocityTrack(description.VelTrack), Tune(description.Tune) {}

const Generator& Generator::DefaultSine() {
    static const SineGenerator SINE({});
    return SINE;
}
const Generator& Generator::DefaultSaw() {
    static const SawGenerator SAW({});
    return SAW;
}
const Generator& Generator::DefaultSquare() {
    static const SquareGenerator SQUARE({});
    return SQUARE;
}
const Generator& Generator::DefaultTriangle() {
    static const TriangleGenerator TRIANGLE({});
    return TRIANGLE;
}

std::string Generator::ToText() const {
    static constexpr const char* MODES[] = {"NoLoop", "OneShot", "Continuous", "LoopUntilNoteOff"};
    return Util::Format("LoopMode: %s, RootKey: %d, Period: %.2f", MODES[int(LoopMode)], RootKey, Period);
}

// The ends are settled before the loop, because an open loop takes them over and then spans the
// whole wave. Key 69 is the A of 440 Hz, which matches the default Frequency.
void Generator::SetDefaults(double start, double end, double period) {
    if (EndPhase < 0) EndPhase = end;
    if (StartPhase < 0) StartPhase = start;
    if (LoopEndPhase < 0) LoopEndPhase = EndPhase;
    if (LoopStartPhase < 0) LoopStartPhase = StartPhase;
    if (Period < 0) Period = period;
    if (RootKey < 0) RootKey = 69;
    CheckBounds();
}

void Generator::CheckBounds(double shortestLoop) {
    // Written with negations so that a NaN is refused too.
    if (const double rate = Period * Frequency; !(rate > 0) || !(rate < FASTEST)) throw std::runtime_error("Invalid generator: its period or its rate cannot be played.");
    const double length = LoopEndPhase - LoopStartPhase;
    const bool isLooped = LoopMode == LoopModeEnum::Continuous || LoopMode == LoopModeEnum::LoopUntilNoteOff;
    // GetValues divides by the loop's length when it wraps, so a loop of length 0 must not get
    // there.
    if (isLooped && (!(length > 0) || length < shortestLoop)) LoopMode = LoopModeEnum::NoLoop;
}

// The phase stays, so the sound goes on without a jump up to EndPhase. A voice still before its
// loop then passes through it once.
void Generator::Release(GeneratorParameters& at) const {
    if (LoopMode != LoopModeEnum::LoopUntilNoteOff) return;
    at.currentState = PostLoop;
    at.currentStart = StartPhase;
    at.currentEnd = EndPhase;
}

void Generator::GetValues(GeneratorParameters& at, float* block, double increment) const {
    int room = SynthConstants::DefaultBlockSize;
    while (room > 0) {
        // From phase 8.5 to a bound of 10 with an increment of 1 this is 2: the values at 8.5 and
        // 9.5. The bound itself is not played.
        const double left = std::ceil((at.currentEnd - at.phase) / increment);      // values before the bound
        // Compared as a double, since a distant bound may not fit an int. If both are equal, the
        // state below still changes, and the next block starts in the right stretch.
        if (left > room) return Fill(at, block, increment, room);
        // The phase may already lie behind the bound, after a jump or when the voice has finished.
        const int count = std::max(0, int(left));
        Fill(at, block, increment, count);
        block += count;
        room -= count;
        switch (at.currentState) {
        // The phase keeps what it ran over, and may even be behind the loop's end; the next pass
        // then wraps it.
        case PreLoop:
            at.currentStart = LoopStartPhase;
            at.currentEnd = LoopEndPhase;
            at.currentState = Loop;
            break;
        case Loop:                                          // a high note may jump over a short loop several times
            // In a loop from 100 to 110, phase 135 becomes 100 + fmod(25, 10) = 105.
            at.phase = at.currentStart + std::fmod(at.phase - at.currentEnd, at.currentEnd - at.currentStart);
            break;
        default:
            at.currentState = Finished;
            std::fill_n(block, room, 0.0f);
            return;
        }
    }
}

// An override must also leave at.phase behind the last value written, as GetValues counts on it.
void Generator::Fill(GeneratorParameters& at, float* block, double increment, int count) const {
    for (int i = 0; i < count; ++i, at.phase += increment) block[i] = GetValue(at.phase);
}

SineGenerator::SineGenerator(const Descriptors::GeneratorDescriptor& description) : Generator(description) { SetDefaults(0, SynthConstants::TwoPi, SynthConstants::TwoPi); }
float SineGenerator::GetValue(double phase) const { return float(std::sin(phase)); }

SquareGenerator::SquareGenerator(const Descriptors::GeneratorDescriptor& description) : Generator(description) { SetDefaults(0, SynthConstants::TwoPi, SynthConstants::TwoPi); }
float SquareGenerator::GetValue(double phase) const {
    const double sine = std::sin(phase);
    // Exactly 0 where the sine is 0, as at phase 0.
    return float((sine > 0) - (sine < 0));
}

SawGenerator::SawGenerator(const Descriptors::GeneratorDescriptor& description) : Generator(description) { SetDefaults(0, 1, 1); }
// Phase 0.25 gives 0.5 and 0.75 gives -0.5; the jump lies at 0.5.
float SawGenerator::GetValue(double phase) const { return float((phase - std::floor(phase + 0.5)) * 2); }

// Starts at a quarter, where the wave is 0 and rising: |0.25| * 4 - 1 = 0.
TriangleGenerator::TriangleGenerator(const Descriptors::GeneratorDescriptor& description) : Generator(description) { SetDefaults(0.25, 1.25, 1); }
float TriangleGenerator::GetValue(double phase) const { return float(std::abs(phase - std::floor(phase + 0.5)) * 4 - 1); }

WhiteNoiseGenerator::WhiteNoiseGenerator(const Descriptors::GeneratorDescriptor& description) : Generator(description) { SetDefaults(0, 1, 1); }
float WhiteNoiseGenerator::GetValue(double) const {
    // Unsigned, so the product wraps at 32 bits. The upper 24 bits give -1 to just below 1; the
    // first value is about -0.527. Voices on the same generator draw from one sequence.
    _random = _random * 1664525 + 1013904223;
    return float(_random >> 8) / float(1 << 23) - 1;
}

}
