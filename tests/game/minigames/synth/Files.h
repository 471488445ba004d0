/*
 * Builds the files for the synthesizer's tests in memory, so that no test depends on a file on
 * disk. Small functions turn numbers and texts into bytes, and Chunk puts a tag and a size before
 * them. BankSample and BankPatch convert to chunks, which BankFile joins into a bank, while
 * FontFile converts to a whole SoundFont. MadeFile then hands such bytes to the readers as a
 * resource and takes up what writers produce.
 */
#pragma once
#include "game/minigames/synth/bank/Descriptors.h"
#include "game/minigames/synth/util/ByteHelpers.h"
#include "game/minigames/synth/util/Resource.h"
#include <sstream>

/// A file that a test made, under any name.
struct MadeFile : MIDISynthesis::Util::IResource {
    std::string name, bytes;
    MadeFile(std::string name, std::string bytes) : name(std::move(name)), bytes(std::move(bytes)) {}
    bool ReadAllowed() const override { return true; }
    bool WriteAllowed() const override { return true; }
    bool DeleteAllowed() const override { return true; }
    std::string GetName() const override { return name; }
    // The stream works on a copy of the bytes, so later changes to the file don't reach a reader
    // that is already open.
    std::unique_ptr<std::istream> OpenResourceForRead() const override { return std::make_unique<std::istringstream>(bytes); }
    std::unique_ptr<std::ostream> OpenResourceForWrite() override {
        struct Writer : std::ostringstream {
            std::string& to;
            explicit Writer(std::string& to) : to(to) {}
            // The bytes change when the stream is destroyed, not while it is written. Until then
            // the old content stands, and the MadeFile has to outlive the stream.
            ~Writer() override { to = str(); }
        };
        return std::make_unique<Writer>(bytes);
    }
    // The name stays and the content goes, so a test can tell a deleted file by its empty bytes.
    void DeleteResource() override { bytes.clear(); }
};

/// What is said when it fails; nothing when all is well.
inline std::string Complaint(const auto& work) {
    // Catches what derives from std::exception. Anything else that is thrown goes on to the test.
    try {
        work();
    } catch (const std::exception& problem) { return problem.what(); }
    return "";
}

// The pieces of which files consist. Numbers are little-endian, but for those of songs.

inline std::string Little(std::int64_t value, std::size_t size) {
    std::string bytes;
    // Lowest byte first: 300 in two bytes is 2C 01. Past the eight bytes of the value come zeros,
    // as a shift that wide is undefined. This lets Little(0, 12) serve as padding.
    for (std::size_t i = 0; i < size; ++i) bytes += i < sizeof value ? char(value >> 8 * i) : 0;
    return bytes;
}
inline std::string Big(std::int64_t value, std::size_t size) {
    const std::string bytes = Little(value, size);
    return {bytes.rbegin(), bytes.rend()};
}
// Keeps the bits of the number as they are. The type of the argument decides the width: 4 bytes
// for a float, 8 for a double.
inline std::string Real(float value) { return Little(std::bit_cast<std::int32_t>(value), 4); }
inline std::string Real(double value) { return Little(std::bit_cast<std::int64_t>(value), 8); }
inline std::string Wide(const std::string& text, std::size_t width) {
    std::string field(width, '\0');
    // copy stops at the width: longer texts are cut, and shorter ones keep the zeros behind them.
    text.copy(field.data(), width);
    return field;
}
// The size counts the body without the 8 bytes before it. No zero is added behind a body of odd
// size, so whoever needs one has to append it.
inline std::string Chunk(const std::string& tag, const std::string& body) { return tag + Little(std::int64_t(body.size()), 4) + body; }

/// Samples of 16 bits: a sine of some cycles.
inline std::string SineOf(int frames, int cycles) {
    std::string bytes;
    // Each frame takes 2 bytes. With a whole number of cycles the end meets the beginning, so the
    // sine can loop without a jump.
    for (int i = 0; i < frames; ++i) bytes += Little(std::int64_t(30000 * std::sin(2 * M_PI * cycles * i / frames)), 2);
    return bytes;
}

/// A song of some tracks, 480 ticks a beat.
inline std::string Song(const std::vector<std::string>& tracks, int division = 480) {
    // The header has 6 bytes: format 1, the number of tracks and the division, each in 2 bytes
    // with the highest first.
    std::string song = "MThd" + Big(6, 4) + Big(1, 2) + Big(std::int64_t(tracks.size()), 2) + Big(division, 2);
    for (const std::string& track : tracks) song += "MTrk" + Big(std::int64_t(track.size()), 4) + track;
    return song;
}

/// A ".bank" file: its samples and its patches are chunks made by the functions below.
inline std::string BankFile(const std::string& samples, const std::string& patches, float version = 1) {
    return Chunk("RIFF", "BANK" + Chunk("INFO", Real(version) + "made by a test") + Chunk("LIST", "ASET" + samples) + Chunk("LIST", "INST" + patches));
}
// One cycle of 100 frames at 44100 frames a second is 441 Hz, close to key 69, which is written as
// the root key. The loop covers these 100 frames. Whoever puts in other data has to set its bounds
// as well.
struct BankSample {
    std::string name = "tone", data = SineOf(100, 1);
    int rate = 44100, bits = 16, channels = 1;
    double loopStart = 0, loopEnd = 100;
    operator std::string() const {
        return Chunk("SMPL", Wide(name, 20) + Little(rate, 4) + Little(69, 2) + Little(0, 2) + Real(loopStart) + Real(loopEnd) + Little(bits, 1) + Little(channels, 1) + data);
    }
};

/// A patch of a bank, for all its programs. Its parts are written as texts.
struct BankPatch {
    // A range has 4 bytes: 2 for the bank, then the first and the last program. Several may stand
    // one behind the other.
    std::string type, parts, name = "patch", ranges = Little(0, 2) + Little(0, 1) + Little(127, 1);
    operator std::string() const {
        std::istringstream text(parts);
        // The texts go through the real parser and are written back as bytes, so a text with
        // broken tags already throws during this conversion.
        const MIDISynthesis::Bank::Descriptors::DescriptorList list(text);
        std::ostringstream bytes;
        list.Write(bytes);
        return Chunk("PTCH", Wide(name, 20) + type + Little(std::int64_t(list.DescriptorCount()), 2) + bytes.str() + Little(std::int64_t(ranges.size() / 4), 2) + ranges);
    }
};

/// A SoundFont with one sample of 441 Hz, which is its own loop. Zones are pairs of a generator's number and amount.
struct FontFile {
    using Zones = std::vector<std::vector<std::pair<int, int>>>;
    // 41 names the instrument of a preset's zone, 53 the sample of an instrument's zone, and 54
    // with amount 1 makes the sample loop.
    Zones preset{{{41, 0}}}, instrument{{{54, 1}, {53, 0}}};
    // end and loopEnd take their default from frames, which therefore has to be declared before
    // them.
    int frames = 44100, start = 0, end = frames, loopStart = 0, loopEnd = frames, rate = 44100;
    std::string low{};                                      // the lowest bytes of samples of 24 bits

    operator std::string() const {
        // Notes for each zone the index of its first generator, and at the end the total, which
        // closes the last zone. Zones with 1 and 3 generators give 0, 1 and 4.
        const auto bags = [](const Zones& zones) {
            std::string bytes;
            std::size_t at = 0;
            for (const auto& zone : zones) bytes += Little(std::int64_t(std::exchange(at, at + zone.size())), 2) + Little(0, 2);
            return bytes + Little(std::int64_t(at), 2) + Little(0, 2);
        };
        const auto generators = [](const Zones& zones) {
            std::string bytes;
            for (const auto& zone : zones)
                for (const auto& [type, amount] : zone) bytes += Little(type, 2) + Little(amount, 2);
            return bytes + Little(0, 4);
        };
        const auto name = [](const char* text, std::size_t firstZone) { return Wide(text, 20) + Little(std::int64_t(firstZone), 2); };
        // One sample header has 46 bytes: 20 for the name, five numbers of 4, the root key and 5
        // zeros. The closing "EOS" record must be as long.
        const std::string header = Wide("tone", 20) + Little(start, 4) + Little(end, 4) + Little(loopStart, 4) + Little(loopEnd, 4) + Little(rate, 4) + Little(69, 1) + Little(0, 5);
        // Each list of records ends with a closing one that marks where the last real entry stops.
        // A preset record has 38 bytes, so the two make 76. The preset has number 7 in bank 0, so
        // a test has to choose program 7 to hear it.
        return Chunk("RIFF", "sfbk" + Chunk("LIST", "INFO" + Chunk("ifil", Little(2, 4)) + Chunk("INAM", "Small font")) +
            Chunk("LIST", "sdta" + Chunk("smpl", SineOf(frames, frames / 100)) + (low.empty() ? "" : Chunk("sm24", low))) +
            Chunk("LIST", "pdta" + Chunk("phdr", Wide("First", 20) + Little(7, 2) + Little(0, 2) + Little(0, 2) + Little(0, 12) + Wide("EOP", 24) +
                                                         Little(std::int64_t(preset.size()), 2) + Little(0, 12)) +
                Chunk("pbag", bags(preset)) + Chunk("pmod", Little(0, 10)) + Chunk("pgen", generators(preset)) +
                Chunk("inst", name("Only", 0) + name("EOI", instrument.size())) + Chunk("ibag", bags(instrument)) + Chunk("imod", Little(0, 10)) +
                Chunk("igen", generators(instrument)) + Chunk("shdr", header + Wide("EOS", 46))));
    }
};
