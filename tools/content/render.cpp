// Writes a song, played with any bank of instruments, as a WAV file: render_song SONG.mid BANK OUT.wav
#include "engine/core/World.h"
#include "game/minigames/midi/Sequencers.h"
#include "game/minigames/synth/bank/PatchBank.h"
#include "game/minigames/synth/formats/WaveFile.h"
#include "game/minigames/synth/util/Resource.h"
#include <fstream>
#include <iostream>

using namespace MIDISynthesis;

// Turns a MIDI song into sound as fast as the loop can run. The bank is loaded into the
// synthesizer before the song goes into the sequencer, which drives that same synthesizer. In each
// round the sequencer queues events, the synthesizer fills its working buffer and the writer
// appends it. Synthesizer and writer share this rate, else pitch and speed would be wrong.
static constexpr int RATE = 44100;

class File : public Util::IResource {
public:
    explicit File(std::filesystem::path path) : _path(std::move(path)) {}
    bool ReadAllowed() const override { return true; }
    bool WriteAllowed() const override { return true; }
    bool DeleteAllowed() const override { return true; }
    std::string GetName() const override { return _path.filename(); }
    std::unique_ptr<std::istream> OpenResourceForRead() const override { return Open<std::ifstream>(); }
    std::unique_ptr<std::ostream> OpenResourceForWrite() override { return Open<std::ofstream>(); }
    void DeleteResource() override { std::filesystem::remove(_path); }

private:
    template <class Stream> std::unique_ptr<Stream> Open() const {
        auto stream = std::make_unique<Stream>(_path, std::ios::binary);
        // A file stream that fails to open only sets a flag; the exception takes the path to main,
        // which prints it and returns 1.
        if (!*stream) throw std::runtime_error("can't open " + _path.string());
        return stream;
    }
    std::filesystem::path _path;
};

int main(int count, char** arguments) try {
    if (count != 4) throw std::runtime_error("render_song SONG.mid BANK OUT.wav");
    World world;
    Synthesis::Synthesizer synthesizer(RATE, 2, 128, 1);
    synthesizer.LoadBank(File(arguments[2]));
    Sequencer::MidiFileSequencer sequencer(synthesizer);
    sequencer.LoadMidi(File(arguments[1]));
    sequencer.Stop();
    sequencer.Play();
    File unfinished(arguments[3] + std::string(".part")), finished(arguments[3]);
    Wave::WaveFileWriter writer(RATE, 2, 16, unfinished, finished);
    // The end of the song is not enough: the last notes still ring until the synthesizer is idle.
    while (sequencer.IsPlaying() || !synthesizer.IsIdle()) {
        sequencer.FillMidiEventQueue();
        synthesizer.GetNext();
        writer.Write(synthesizer.WorkingBuffer());
    }
} catch (const std::exception& problem) {
    std::cerr << problem.what() << "\n";
    return 1;
}
