/*
 * Plays sample data as a wave whose phases are frames. The constructor takes bounds, key and
 * tuning from the description first and from the asset second, and Settle then forces them into
 * the data. The inherited GetValues calls Fill for each stretch, which picks the sample depth once
 * and leaves the reading between frames to Interpolate. Only near the bounds does that need
 * special neighbours.
 */
#include "SampleGenerator.h"
#include "game/minigames/synth/bank/AssetManager.h"
#include "game/minigames/synth/bank/Descriptors.h"
#include "game/minigames/synth/util/ByteHelpers.h"

namespace MIDISynthesis::Bank::Components::Generators {

// Samples is still null here and must be set before Settle, which asks for its length.
SampleGenerator::SampleGenerator() : Generator(Descriptors::GeneratorDescriptor()) {}

SampleGenerator::SampleGenerator(const Descriptors::GeneratorDescriptor& description, const AssetManager& assets) : Generator(description) {
    const SampleDataAsset* const sample = assets.FindSample(Util::IOHelper::GetFileNameWithoutExtension(description.AssetName));
    if (!sample) throw std::runtime_error("Could not find asset: (" + description.AssetName + ").");
    Samples = sample->SampleData;
    Frequency = sample->SampleRate;
    if (EndPhase < 0) EndPhase = sample->End;
    if (StartPhase < 0) StartPhase = sample->Start;
    // A negative loop bound in the asset means none, so the loop falls back on the ends, which
    // must be known by now.
    if (LoopEndPhase < 0) LoopEndPhase = sample->LoopEnd < 0 ? EndPhase : sample->LoopEnd;
    if (LoopStartPhase < 0) LoopStartPhase = sample->LoopStart < 0 ? StartPhase : sample->LoopStart;
    if (Period < 0) Period = 1;
    if (RootKey < 0) {
        RootKey = sample->RootKey;
        // The sample's tuning belongs to its root key, so it is taken only along with that key,
        // and only if the description has none of its own.
        if (Tune == 0) Tune = sample->Tune;
    }
    EndPhase = std::min(EndPhase, double(Samples->Length()));
    LoopEndPhase = std::min(LoopEndPhase, EndPhase);
    Settle();
}

void SampleGenerator::Settle() {
    const double length = Samples->Length();
    for (double* const bound : {&StartPhase, &EndPhase, &LoopStartPhase, &LoopEndPhase}) *bound = std::clamp(*bound, 0.0, length);
    // Needs the clamped StartPhase: with a start of 100, an offset of -150 becomes -100, and notes
    // begin at frame 0 rather than before the data.
    Offset = std::max(Offset, -StartPhase);
    // A loop shorter than one frame is dropped.
    CheckBounds(1);
}

void SampleGenerator::Fill(GeneratorParameters& at, float* block, double increment, int count) const {
    switch (Samples->BitsPerSample()) {
    case 8: return Interpolate<8>(at, block, increment, count);
    case 16: return Interpolate<16>(at, block, increment, count);
    case 24: return Interpolate<24>(at, block, increment, count);
    // PcmData::Create admits no depths but these four.
    default: return Interpolate<32>(at, block, increment, count);
    }
}

template <int BITS> void SampleGenerator::Interpolate(GeneratorParameters& at, float* block, double increment, int count) const {
    const char* const data = Samples->Data();
    const int last = Samples->Length() - 1, wrapStart = int(at.currentStart), wrapEnd = int(at.currentEnd);
    const bool isLoop = at.currentState == GeneratorStateEnum::Loop;
    // Not the current bounds: before the loop, currentEnd is the loop's start, yet the frames
    // behind it are the true neighbours.
    const double low = isLoop ? LoopStartPhase : StartPhase, high = isLoop ? LoopEndPhase : EndPhase;
    const auto inside = [&](int frame) { return Wave::PcmDataOf<BITS>::At(data, frame); };
    const auto near = [&](int frame) { return inside(std::clamp(frame, 0, last)); };    // the edges are seldom, and may lie close together
    double phase = at.phase;
    // Behind its end a loop goes on at its start; other sounds repeat their last frame.
    const auto linear = [&](const auto& bend) {
        for (int i = 0; i < count; ++i, phase += increment) {
            const int frame = int(phase);
            const float share = bend(float(phase - frame));
            // Below high - 1 the next frame still lies before the bound, so both can be read
            // unclamped.
            if (phase < high - 1) block[i] = inside(frame) + (inside(frame + 1) - inside(frame)) * share;
            else block[i] = near(frame) + (isLoop ? near(wrapStart) - near(frame) : 0) * share;
        }
    };
    switch (at.interpolation) {
    case InterpolationEnum::None:
        for (int i = 0; i < count; ++i, phase += increment) block[i] = near(int(phase));
        break;
    case InterpolationEnum::Linear: linear([](float share) { return share; }); break;
    case InterpolationEnum::Cosine: linear([](float share) { return (1 - std::cos(share * float(M_PI))) / 2; }); break;
    case InterpolationEnum::CubicSpline:
        for (int i = 0; i < count; ++i, phase += increment) {
            const int frame = int(phase);
            const float share = float(phase - frame);
            float y0, y1, y2, y3;
            if (phase >= low + 1 && phase < high - 2) y0 = inside(frame - 1), y1 = inside(frame), y2 = inside(frame + 1), y3 = inside(frame + 2);
            else {
                y1 = near(frame);
                // In the same loop, phase 100.5 takes frame 109 as the one before, phase 108.5
                // reads 107, 108, 109, 100, and phase 109.5 reads 108, 109, 100, 101.
                y0 = phase >= low + 1 ? near(frame - 1) : isLoop ? near(wrapEnd - 1) : y1;
                y2 = phase < high - 1 ? near(frame + 1) : isLoop ? near(wrapStart) : y1;
                y3 = phase < high - 2 ? near(frame + 2) : !isLoop ? y2 : near(phase < high - 1 ? wrapStart : wrapStart + 1);
            }
            // A Catmull-Rom curve: a share of 0 gives y1 and 1 would give y2. It may overshoot: 0,
            // 1, 1, 0 gives 1.125 halfway.
            block[i] = y1 + share * (0.5f * (y2 - y0) + share * (y0 - 2.5f * y1 + 2 * y2 - 0.5f * y3 + share * (1.5f * (y1 - y2) + 0.5f * (y3 - y0))));
        }
        break;
    }
    at.phase = phase;
}

}
