#include "engine/core/World.h"
#include "game/minigames/midi/Sequencers.h"
#include "game/minigames/synth/bank/PatchBank.h"
#include "tests/game/minigames/synth/Files.h"
#include "tests/game/minigames/synth/Fluid.h"
#include <benchmark/benchmark.h>
#include <fstream>

using namespace MIDISynthesis;

/// A song for many instruments with a SoundFont, as the sound thread asks for it, by our synthesizer and by FluidSynth in turn. Their
/// milliseconds for a minute of it stand beside each other; "ratio" must stay below 1.5 and should be below 1.
static void SongWithASoundFont(benchmark::State& state) {
    static constexpr int FRAMES = 128, MINUTE = 60 * 44100 / FRAMES;
    World world;
    world.resources.folders = {"build/content"};
    const std::string& song = world.Load<RawFile>("music/title.mid").bytes;
    std::stringstream font;
    font << std::ifstream(Fluid::FONT, std::ios::binary).rdbuf();
    Synthesis::Synthesizer synth(44100, 2, FRAMES, 1);
    synth.LoadBank(MadeFile("font.sf2", font.str()));
    Sequencer::MidiFileSequencer sequencer(synth);
    sequencer.LoadMidi(MadeFile("title.mid", song));
    Fluid other;

    const auto measure = [](double& sum, const auto& render) {
        const std::clock_t start = std::clock();
        for (int i = 0; i < MINUTE; ++i) render();
        sum += double(std::clock() - start) * 1000 / CLOCKS_PER_SEC;
    };
    double ours = 0, theirs = 0;
    for (auto _ : state) {
        sequencer.Stop();
        sequencer.Play();
        measure(ours, [&] {
            sequencer.FillMidiEventQueue();
            synth.GetNext();
        });
        other.Play(song);
        float out[FRAMES * 2];
        measure(theirs, [&] { other.Render(out, FRAMES); });
    }
    state.counters["ours"] = ours / double(state.iterations());
    state.counters["FluidSynth"] = theirs / double(state.iterations());
    state.counters["ratio"] = ours / theirs;
}
BENCHMARK(SongWithASoundFont)->Unit(benchmark::kMillisecond);
