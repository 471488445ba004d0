// A real SoundFont: other synthesizers know what it should sound like.
#include "Ear.h"
#include "Files.h"
#include "Fluid.h"
#include "engine/core/World.h"
#include "game/minigames/midi/Sequencers.h"
#include "game/minigames/synth/bank/PatchBank.h"
#include <fstream>
#include <gmock/gmock.h>

using namespace MIDISynthesis;
using namespace std::string_literals;

/// A note for half a second; what is said before may change it.
struct Step { int key, velocity; std::string before{}; };

// Writes raw MIDI: a program change, then for every step its own events and a note on, with the
// note off 0x83 0x30 = 3 * 128 + 48 = 432 ticks later. A message for controller 12 comes 48 ticks
// after that and fills the step up to 480, so what follows can start with a delta of zero. Without
// the s suffix a literal would end at its first zero byte.
static std::string TrackOf(int channel, int program, const std::vector<Step>& steps) {
    std::string track = "\0"s + char(0xC0 | channel) + char(program);
    for (const Step& step : steps)
        track += step.before + "\0"s + char(0x90 | channel) + char(step.key) + char(step.velocity) + "\x83\x30"s + char(0x80 | channel) + char(step.key) + "\0\x30\xB0\x0C\0"s;
    return track + "\x83\x60\xFF\x2F\0"s;
}

TEST(SoundFont, SoundsAsOthersPlayIt) {
    World world;
    std::stringstream font;
    font << std::ifstream(Fluid::FONT, std::ios::binary).rdbuf();
    const auto bank = std::make_shared<const Bank::PatchBank>(MadeFile("a.sf2", font.str()));
    Fluid other;

    const std::vector<Step> melody{{60, 100}, {64, 60}, {67, 120}, {72, 80}, {71, 100}, {55, 110}};
    const std::string wide = "\0\xB0\x65\0\0\xB0\x64\0\0\xB0\6\x0C"s;      // bends by an octave
    // Order matters, as wheel and range stay as the step before left them: fully down, half way
    // up, then the wide range, the top and the centre.
    const std::vector<Step> bends{{60, 100}, {60, 100, "\0\xE0\0\0"s}, {60, 100, "\0\xE0\0\x60"s}, {60, 100, wide}, {60, 100, "\0\xE0\x7F\x7F"s}, {60, 100, "\0\xE0\0\x40"s}};
    const struct { const char* name; int channel, program; std::vector<Step> steps; } parts[] = {
        {"piano", 0, 0, melody}, {"trumpet", 0, 56, melody}, {"flute", 0, 73, melody}, {"guitar", 0, 24, melody}, {"marimba", 0, 12, melody}, {"bends", 0, 73, bends},
        {"drums", 9, 0, {{36, 110}, {38, 100}, {42, 100}, {49, 100}, {45, 100}, {38, 50}}}};
    for (const auto& part : parts) {
        const std::string song = Song({TrackOf(part.channel, part.program, part.steps)});
        Synthesis::Synthesizer synth(44100, 2, 64, 1);
        synth.LoadBank(bank);
        Sequencer::MidiFileSequencer sequencer(synth);
        sequencer.LoadMidi(MadeFile("a.mid", song));
        sequencer.Stop();
        sequencer.Play();
        other.Play(song);
        // 3.2 seconds are 2205 blocks of 64 frames, two samples each, so the last Render ends
        // exactly at the end of the vector.
        std::vector<float> ours, theirs(std::size_t(3.2 * 44100) / 64 * 128);
        while (ours.size() < theirs.size()) {
            // The events must be queued before the block they sound in is rendered.
            sequencer.FillMidiEventQueue();
            synth.GetNext();
            other.Render(theirs.data() + ours.size(), 64);
            ours.insert(ours.end(), synth.WorkingBuffer().begin(), synth.WorkingBuffer().end());
        }
        const Ear we{ours}, they{theirs};
        std::vector<double> differences;                    // how loud both are as a whole is a matter of taste
        for (double at = 0; at < 3; at += 0.1)
            if (they.Loudness(at, 0.1) > -60) differences.push_back(we.Loudness(at, 0.1) - they.Loudness(at, 0.1));
        // The middle between the extremes, not the mean: differences from -7 to -2 give -4.5, and
        // both ends lie 2.5 away.
        const double usual = (*std::max_element(differences.begin(), differences.end()) + *std::min_element(differences.begin(), differences.end())) / 2;
        EXPECT_GT(differences.size(), 12u) << part.name;
        for (const double difference : differences) EXPECT_NEAR(usual, difference, 2.6) << part.name;
        // Starts 0.15 into each half second, clear of the strike and of the release. Drums have no
        // key to compare.
        for (double at = 0.15; at < 3 && part.channel != 9; at += 0.5) EXPECT_NEAR(they.Key(at, 0.2), we.Key(at, 0.2), 0.15) << part.name << " at " << at;
    }
}
