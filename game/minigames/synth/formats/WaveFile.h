#pragma once
#include "engine/data/Enum.h"
#include "game/minigames/synth/util/BinaryReader.h"
#include <memory>
#include <span>
#include <vector>

namespace MIDISynthesis::Util { class IResource; }

namespace MIDISynthesis::Wave {

/// A piece of a RIFF file: its tag as written, its size, and what its class knows of it.
struct Chunk {
    std::string ChunkId;
    std::int32_t ChunkSize = 0;
    virtual ~Chunk() = default;
};

struct RiffTypeChunk : Chunk { std::string TypeId; };
struct ListChunk : Chunk {
    std::string TypeId;
    std::vector<std::unique_ptr<Chunk>> SubChunks;
};

enum class CompressionCode { Unknown = 0, Pcm = 1, MicrosoftAdpcm = 2, IeeeFloat = 3, Alaw = 6, Mulaw = 7, Extensible = 0xFFFE, Experimental = 0xFFFF };
BOOST_DESCRIBE_ENUM(CompressionCode, Unknown, Pcm, MicrosoftAdpcm, IeeeFloat, Alaw, Mulaw, Extensible, Experimental)
struct FormatChunk : Chunk {
    std::uint16_t CompressionCodeNumber = 0;
    std::int16_t ChannelCount = 0;
    std::int32_t SampleRate = 0, AverageBytesPerSecond = 0;
    std::int16_t BlockAlign = 0, BitsPerSample = 0;
    std::string ExtendedData;
    /// Unknown for numbers that have no name.
    CompressionCode FormatCode() const;
};
struct FactChunk : Chunk { std::int32_t SampleCount = 0; };
struct DataChunk : Chunk { std::string RawSampleData; };

struct CueChunk : Chunk {
    struct CuePoint {
        std::int32_t Id, Position;
        std::string DataChunkId;
        std::int32_t ChunkStart, BlockStart, SampleOffset;
    };
    std::vector<CuePoint> CuePoints;
};
struct PlaylistChunk : Chunk {
    struct Segment { std::int32_t CuePointId, Length, Repeats; };
    std::vector<Segment> SegmentList;
};
struct LabelChunk : Chunk {
    std::int32_t CuePointId = 0;
    std::string Text;
};
struct NoteChunk : LabelChunk {};
struct LabeledTextChunk : Chunk {
    std::int32_t CuePointId = 0, SampleLength = 0, PurposeId = 0;
    std::int16_t Country = 0, Language = 0, Dialect = 0, CodePage = 0;
    std::string Text;
};
struct InstrumentChunk : Chunk {
    std::uint8_t Note = 0;
    std::int8_t FineTuneCents = 0, Gain = 0;
    std::uint8_t LowNote = 0, HighNote = 0, LowVelocity = 0, HighVelocity = 0;
};

enum class LoopType { Forward = 0, Alternating = 1, Reverse = 2, Unknown = 32 };
struct SamplerChunk : Chunk {
    /// Its end is the last frame that is heard.
    struct Loop {
        std::int32_t CuePointId, TypeNumber, Start, End;
        std::uint32_t RawFraction;
        std::int32_t Count;
        LoopType Type() const { return TypeNumber >= 0 && TypeNumber <= 2 ? LoopType(TypeNumber) : LoopType::Unknown; }
        double Fraction() const { return RawFraction / 4294967296.0; }
    };
    std::int32_t Manufacturer = 0, Product = 0, SamplePeriod = 0, UnityNote = 0;
    std::uint32_t RawPitchFraction = 0;
    std::int32_t SmpteFormat = 0, SmpteOffset = 0;
    std::vector<Loop> Loops;
    std::string Data;
    double PitchFraction() const { return RawPitchFraction / 4294967296.0; }
};
struct UnknownChunk : Chunk { std::string Data; };

/// A sound file with all its chunks.
class WaveFile {
public:
    explicit WaveFile(std::vector<std::unique_ptr<Chunk>> chunks) : _chunks(std::move(chunks)) {}
    const std::vector<std::unique_ptr<Chunk>>& Chunks() const { return _chunks; }
    /// The first of its kind from a place on, or null.
    template <class T> const T* FindChunk(std::size_t startIndex = 0) const {
        for (std::size_t i = startIndex; i < _chunks.size(); ++i)
            if (const T* const found = dynamic_cast<const T*>(_chunks[i].get())) return found;
        return nullptr;
    }
    /// These throw when the file lacks them.
    const DataChunk& Data() const { return Need<DataChunk>("data"); }
    const FormatChunk& Format() const { return Need<FormatChunk>("format"); }

private:
    template <class T> const T& Need(const char* name) const {
        if (const T* const found = FindChunk<T>()) return *found;
        throw std::runtime_error(std::string("The wave file has no ") + name + " chunk.");
    }
    std::vector<std::unique_ptr<Chunk>> _chunks;
};

class WaveFileReader {
public:
    explicit WaveFileReader(const Util::IResource& resource);
    explicit WaveFileReader(std::istream& stream) : _reader(stream) {}
    WaveFile ReadWaveFile() { return WaveFile(ReadAllChunks()); }
    std::vector<std::unique_ptr<Chunk>> ReadAllChunks();
    std::unique_ptr<Chunk> ReadNextChunk() { return ReadNextChunk(0); }

private:
    std::unique_ptr<Chunk> ReadNextChunk(int depth);
    Util::BinaryReader _reader;
};

/// Writes a sound of any length: it gathers in a temporary file, because the sizes stand at the beginning.
class WaveFileWriter {
public:
    WaveFileWriter(int sampleRate, int channels, int bitsPerSample, Util::IResource& tempFile, Util::IResource& waveFile);
    ~WaveFileWriter() { Close(); }
    void Write(std::string_view bytes);
    /// From -1 to 1, the channels in turn.
    void Write(std::span<const float> samples);
    void Write(const std::vector<std::vector<float>>& channels);
    /// Only now the file is there.
    void Close();

private:
    int _length = 0, _sampleRate, _channels, _bits;
    Util::IResource &_tempFile, &_waveFile;
    std::unique_ptr<std::ostream> _writer;
};

/// Sound in one form made into another.
struct WaveHelper {
    /// One channel of whole numbers. 'interleaved' leaves room for the others in the output too.
    static void ToSamplesFromPcm(std::string_view data, int bits, int channelCount, std::span<float> output, int channel, bool interleaved);
    static void ToSamplesFromFloat(std::string_view data, int bits, int channelCount, std::span<float> output, int channel, bool interleaved);
    /// Writes one channel, from a byte on. Too loud becomes as loud as can be.
    static void ToPcmFromSamples(std::span<const float> samples, int bits, int channels, std::span<char> output, std::size_t startByte);
    static std::string ConvertToPcm(std::span<const float> samples, int bits);
    static std::string ConvertToPcm(const std::vector<std::vector<float>>& channels, int bits);

    static std::vector<float> GetSampleDataInterleaved(std::string_view data, int bits, int channelCount, int expectedChannels);
    static std::vector<float> GetSampleDataInterleaved(const WaveFile& wave, int expectedChannels);
    static std::vector<std::vector<float>> GetSampleDataDeinterleaved(std::string_view data, int bits, int channelCount, int expectedChannels);
    static std::vector<std::vector<float>> GetSampleDataDeinterleaved(const WaveFile& wave, int expectedChannels);
    static std::vector<std::vector<float>> Deinterleave(std::span<const float> data, int channelCount);
    static std::vector<float> Interleave(const std::vector<std::vector<float>>& channels);
    /// The bytes of the first channels alone.
    static std::string GetChannelPcmData(std::string_view data, int bits, int channelCount, int expectedChannels);
    static void SwapEndianess(std::string& data, int bits);
};

}
