/*
 * Reads and writes RIFF wave files and turns their sample bytes into floats and back. For reading,
 * ReadAllChunks checks the file header and then calls ReadNextChunk until the stated size is used
 * up; that picks a Read overload by the chunk's tag and calls itself for the contents of lists.
 * For writing, WaveFileWriter gathers PCM bytes in a temporary file and counts them, and Close
 * puts a header with the now known sizes before them. The conversions in WaveHelper keep no state;
 * both decoders to float walk through the bytes with Spread.
 */
#include "WaveFile.h"
#include "game/minigames/synth/util/ByteHelpers.h"
#include "game/minigames/synth/util/Resource.h"

namespace MIDISynthesis::Wave {

using Util::BinaryReader;
using Util::IOHelper;
using Util::LittleEndianHelper;

// Limits how far ReadNextChunk calls itself, so that a file cannot use up the stack. Depth starts
// at 0, so sixteen lists may lie in each other and the seventeenth throws.
static constexpr int DEEPEST = 16;                          // lists within lists

CompressionCode FormatChunk::FormatCode() const {
    // The cast alone would let through numbers without an enumerator. 0x55, for example, has none
    // and becomes Unknown, while CompressionCodeNumber still holds the number itself.
    const auto code = CompressionCode(CompressionCodeNumber);
    return NameOf(code).empty() ? CompressionCode::Unknown : code;
}

// Reading

/// What all readers of a kind start with.
template <class T> static std::unique_ptr<T> Begin(const std::string& id, int size) {
    auto chunk = std::make_unique<T>();
    // ReadNextChunk hands over the tag as it stands in the file, not the lowered form it searches
    // with.
    chunk->ChunkId = id;
    chunk->ChunkSize = size;
    return chunk;
}

static void Read(BinaryReader& reader, FormatChunk& chunk) {
    // Fields are read in the order of the file, which the comma operator guarantees. The code is
    // made unsigned so that 0xFFFE stays 65534 and matches Extensible.
    chunk.CompressionCodeNumber = std::uint16_t(reader.ReadInt16()), chunk.ChannelCount = reader.ReadInt16();
    chunk.SampleRate = reader.ReadInt32(), chunk.AverageBytesPerSecond = reader.ReadInt32();
    chunk.BlockAlign = reader.ReadInt16(), chunk.BitsPerSample = reader.ReadInt16();
    // Beyond the 16 fixed bytes come a two-byte length and that many bytes: a chunk of 40 has 16 +
    // 2 + 22. With code 1 they are left unread, and ReadNextChunk skips them.
    if (chunk.ChunkSize > 16 && chunk.CompressionCodeNumber > 1) chunk.ExtendedData = IOHelper::Read8BitChars(reader, reader.ReadInt16());
}
static void Read(BinaryReader& reader, FactChunk& chunk) { chunk.SampleCount = reader.ReadInt32(); }
static void Read(BinaryReader& reader, DataChunk& chunk) { chunk.RawSampleData = IOHelper::Read8BitChars(reader, chunk.ChunkSize); }
static void Read(BinaryReader& reader, CueChunk& chunk) {
    // The number of entries comes from the file; zero or a negative one gives an empty list. A cue
    // point takes six fields of four bytes, 24 in all.
    for (int count = reader.ReadInt32(); count > 0; --count) {
        auto& cue = chunk.CuePoints.emplace_back();
        cue.Id = reader.ReadInt32(), cue.Position = reader.ReadInt32(), cue.DataChunkId = IOHelper::Read8BitChars(reader, 4);
        cue.ChunkStart = reader.ReadInt32(), cue.BlockStart = reader.ReadInt32(), cue.SampleOffset = reader.ReadInt32();
    }
}
static void Read(BinaryReader& reader, PlaylistChunk& chunk) {
    for (int count = reader.ReadInt32(); count > 0; --count) {
        auto& segment = chunk.SegmentList.emplace_back();
        segment.CuePointId = reader.ReadInt32(), segment.Length = reader.ReadInt32(), segment.Repeats = reader.ReadInt32();
    }
}
// Serves NoteChunk too, which derives from LabelChunk and has no overload of its own.
static void Read(BinaryReader& reader, LabelChunk& chunk) { chunk.CuePointId = reader.ReadInt32(), chunk.Text = IOHelper::Read8BitString(reader); }
static void Read(BinaryReader& reader, LabeledTextChunk& chunk) {
    chunk.CuePointId = reader.ReadInt32(), chunk.SampleLength = reader.ReadInt32(), chunk.PurposeId = reader.ReadInt32();
    // The list of pointers is in file order, so changing it would put values into the wrong
    // fields.
    for (std::int16_t* const value : {&chunk.Country, &chunk.Language, &chunk.Dialect, &chunk.CodePage}) *value = reader.ReadInt16();
    chunk.Text = IOHelper::Read8BitString(reader);
}
static void Read(BinaryReader& reader, InstrumentChunk& chunk) {
    // Fine tune and gain are signed: the byte 0xFB means -5.
    chunk.Note = reader.ReadByte(), chunk.FineTuneCents = std::int8_t(reader.ReadByte()), chunk.Gain = std::int8_t(reader.ReadByte());
    for (std::uint8_t* const value : {&chunk.LowNote, &chunk.HighNote, &chunk.LowVelocity, &chunk.HighVelocity}) *value = reader.ReadByte();
}
static void Read(BinaryReader& reader, SamplerChunk& chunk) {
    for (std::int32_t* const value : {&chunk.Manufacturer, &chunk.Product, &chunk.SamplePeriod, &chunk.UnityNote}) *value = reader.ReadInt32();
    // Unsigned, so that PitchFraction() makes 0.5 and not -0.5 of 0x80000000.
    chunk.RawPitchFraction = std::uint32_t(reader.ReadInt32());
    chunk.SmpteFormat = reader.ReadInt32(), chunk.SmpteOffset = reader.ReadInt32();
    // Both counts stand before the loops, so the size of the trailing data has to be remembered
    // until the loops are read. The file has 36 fixed bytes, then 24 for each loop, then that
    // data.
    const int loops = reader.ReadInt32(), size = reader.ReadInt32();
    for (int i = 0; i < loops; ++i) {
        auto& loop = chunk.Loops.emplace_back();
        for (std::int32_t* const value : {&loop.CuePointId, &loop.TypeNumber, &loop.Start, &loop.End}) *value = reader.ReadInt32();
        loop.RawFraction = std::uint32_t(reader.ReadInt32()), loop.Count = reader.ReadInt32();
    }
    chunk.Data = IOHelper::Read8BitChars(reader, size);
}
static void Read(BinaryReader& reader, UnknownChunk& chunk) { chunk.Data = IOHelper::Read8BitChars(reader, chunk.ChunkSize); }

// Gives all kinds the same signature, so that they fit into one table of function pointers. The
// Read overload is chosen by T when compiling, and the result can be deleted as a Chunk because of
// its virtual destructor.
template <class T> static std::unique_ptr<Chunk> ReadAs(BinaryReader& reader, const std::string& id, int size) {
    auto chunk = Begin<T>(id, size);
    Read(reader, *chunk);
    return chunk;
}

std::unique_ptr<Chunk> WaveFileReader::ReadNextChunk(int depth) {
    // Built at the first call and then reused. The keys are lower case and four characters long,
    // so "fmt " and "cue " need their space.
    static const std::map<std::string, std::unique_ptr<Chunk> (*)(BinaryReader&, const std::string&, int)> KINDS{
        {"fmt ", ReadAs<FormatChunk>}, {"fact", ReadAs<FactChunk>}, {"data", ReadAs<DataChunk>}, {"cue ", ReadAs<CueChunk>}, {"plst", ReadAs<PlaylistChunk>},
        {"labl", ReadAs<LabelChunk>}, {"note", ReadAs<NoteChunk>}, {"ltxt", ReadAs<LabeledTextChunk>}, {"inst", ReadAs<InstrumentChunk>}, {"smpl", ReadAs<SamplerChunk>}};
    const std::string tag = IOHelper::Read8BitChars(_reader, 4), id = IOHelper::ToLower(tag);
    const int size = _reader.ReadInt32();
    // The size does not count the eight bytes of tag and size just read. The sum is made in 64
    // bits, since position and size together may not fit into an int.
    const auto end = std::int64_t(_reader.Position()) + size;
    if (id == "riff") {                                     // its contents follow as chunks of their own
        auto chunk = Begin<RiffTypeChunk>(tag, size);
        chunk->TypeId = IOHelper::Read8BitChars(_reader, 4);
        // Leaves before the skipping below, which would throw away the chunks inside.
        return chunk;
    }
    std::unique_ptr<Chunk> chunk;
    if (id == "list") {
        if (depth == DEEPEST) throw std::runtime_error("The lists of the file lie too deep in each other.");
        auto list = Begin<ListChunk>(tag, size);
        // These four bytes count towards the list's size, so the loop below still stops at the
        // same end.
        list->TypeId = IOHelper::Read8BitChars(_reader, 4);
        while (std::int64_t(_reader.Position()) < end) list->SubChunks.push_back(ReadNextChunk(depth + 1));
        chunk = std::move(list);
    } else {
        const auto kind = KINDS.find(id);
        // An unknown tag is no error: its bytes are kept in an UnknownChunk.
        chunk = (kind == KINDS.end() ? ReadAs<UnknownChunk> : kind->second)(_reader, tag, size);
    }
    // Brings the reader to the stated end, whatever the kind has read. A "fmt " chunk of 18 bytes
    // with code 1 has two left over; if a kind has read past the end, the 0 keeps the count from
    // being negative.
    _reader.Take(std::max<std::int64_t>(0, end - std::int64_t(_reader.Position())));    // more than its kind needs
    // RIFF fills chunks of odd size up with a zero byte, as after the 7 bytes of "inst". Looking
    // first also copes with files that leave it out, where the next byte is already the start of a
    // tag.
    if (size % 2 && _reader.PeekByte() == 0) _reader.ReadByte();
    return chunk;
}

WaveFileReader::WaveFileReader(const Util::IResource& resource)
    : _reader(resource.ReadAllowed() ? *resource.OpenResourceForRead() : throw std::runtime_error("The file provided did not have read access.")) {}

std::vector<std::unique_ptr<Chunk>> WaveFileReader::ReadAllChunks() {
    // The stream need not be at its beginning, so the end is measured from here.
    const auto start = std::int64_t(_reader.Position());
    const std::string tag = IOHelper::Read8BitChars(_reader, 4);
    const int size = _reader.ReadInt32();
    // These twelve bytes are used up here, so the file's own RIFF header is not among the chunks
    // returned.
    if (const std::string type = IOHelper::Read8BitChars(_reader, 4); IOHelper::ToLower(tag) != "riff" || IOHelper::ToLower(type) != "wave")
        throw std::runtime_error("The asset could not be loaded because the RIFF chunk was missing or was not of type WAVE.");
    // The size counts from behind the first eight bytes, hence the 8 below. In a file of 44 bytes
    // the size is 36: after the format chunk 36 - 8 = 28 goes on, after an empty data chunk 44 - 8
    // = 36 stops.
    std::vector<std::unique_ptr<Chunk>> chunks;
    while (std::int64_t(_reader.Position()) - start - 8 < size) chunks.push_back(ReadNextChunk());
    return chunks;
}

// Writing

WaveFileWriter::WaveFileWriter(int sampleRate, int channels, int bitsPerSample, Util::IResource& tempFile, Util::IResource& waveFile)
    : _sampleRate(sampleRate), _channels(channels), _bits(bitsPerSample), _tempFile(tempFile), _waveFile(waveFile) {
    // Close reads the temporary file back and deletes it, so all three rights are checked before
    // anything is opened.
    if (!tempFile.WriteAllowed() || !tempFile.ReadAllowed() || !tempFile.DeleteAllowed())
        throw std::runtime_error("A valid temporary file with read/write/and delete access is required.");
    if (!waveFile.WriteAllowed()) throw std::runtime_error("A valid wave file with write access is required.");
    _writer = tempFile.OpenResourceForWrite();
}

// Takes bytes that are already PCM of the writer's width; the float overloads end here too. Must
// not be called after Close, which gives up the stream.
void WaveFileWriter::Write(std::string_view bytes) {
    *_writer << bytes;
    _length += int(bytes.size());
}
void WaveFileWriter::Write(std::span<const float> samples) { Write(WaveHelper::ConvertToPcm(samples, _bits)); }
void WaveFileWriter::Write(const std::vector<std::vector<float>>& channels) { Write(WaveHelper::ConvertToPcm(channels, _bits)); }

void WaveFileWriter::Close() {
    // Makes a second call do nothing, as when the destructor follows an explicit Close.
    if (!_writer) return;
    // Destroying the stream writes out what it still buffers; without this the end of the sound
    // could be missing when the file is read back.
    _writer.reset();
    const auto file = _waveFile.OpenResourceForWrite();
    const auto word = [&](int value) { LittleEndianHelper::WriteInt16(value, *file); };
    // The header is 44 bytes long. The RIFF size leaves out the first 8, so 36 are added to the
    // sound: 4 for "WAVE", 8 + 16 for the format chunk and 8 for the head of the data chunk.
    const auto number = [&](int value) { LittleEndianHelper::WriteInt32(value, *file); };
    *file << "RIFF", number(_length + 36), *file << "WAVEfmt ", number(16), word(1), word(_channels), number(_sampleRate);
    // Bytes per second, then bytes per frame: 16-bit stereo at 44100 gives 176400 and 4.
    number(_channels * _sampleRate * _bits / 8), word(_bits / 8 * _channels), word(_bits), *file << "data", number(_length);
    // Inserting an empty stream buffer would set the fail bit of the output, so an empty sound is
    // left out.
    if (_length > 0) *file << _tempFile.OpenResourceForRead()->rdbuf();
    _tempFile.DeleteResource();
}

// Conversions

static void CheckLayout(bool isWhole) {
    if (!isWhole) throw std::runtime_error("The data provided is invalid or channel count is invalid");
}

/// Reads every value of a channel, as long as there are bytes and room.
template <class Value> static void Spread(std::string_view data, int bits, int channelCount, std::span<float> output, int channel, bool interleaved, const Value& value) {
    CheckLayout(channelCount > 0 && channel >= 0 && channel < channelCount);
    // For channel 1 of 16-bit stereo a frame is 4 bytes, so values are read at bytes 2, 6, 10.
    // They go to places 1, 3, 5 when interleaved, otherwise to 0, 1, 2.
    const std::size_t frame = std::size_t(bits / 8 * channelCount), step = interleaved ? std::size_t(channelCount) : 1;
    std::size_t from = std::size_t(channel * bits / 8);
    // Ends at whichever runs out first; a value cut off at the end of the data is not read.
    for (std::size_t to = interleaved ? std::size_t(channel) : 0; to < output.size() && from + std::size_t(bits / 8) <= data.size(); to += step, from += frame)
        output[to] = value(from);
}

void WaveHelper::ToSamplesFromPcm(std::string_view data, int bits, int channelCount, std::span<float> output, int channel, bool interleaved) {
    const auto read = [&](const auto& value) { Spread(data, bits, channelCount, output, channel, interleaved, value); };
    switch (bits) {
    // 8-bit sound is unsigned: 0 becomes -1 and 255 becomes 1. The wider forms are signed and
    // divided by 2^(bits - 1), so -32768 gives -1 and 32767 a little less than 1.
    case 8: return read([&](std::size_t at) { return 2.0f * std::uint8_t(data[at]) / 255 - 1; });
    case 16: return read([&](std::size_t at) { return LittleEndianHelper::ReadInt16(data, at) / 32768.0f; });
    case 24: return read([&](std::size_t at) { return float(LittleEndianHelper::ReadInt24(data, at)) / 8388608.0f; });
    case 32: return read([&](std::size_t at) { return float(LittleEndianHelper::ReadInt32(data, at)) / 2147483648.0f; });
    }
    throw std::runtime_error("Invalid sample format: PCM " + std::to_string(bits) + " bit.");
}

void WaveHelper::ToSamplesFromFloat(std::string_view data, int bits, int channelCount, std::span<float> output, int channel, bool interleaved) {
    // Unsigned, because a negative low word would otherwise spread its sign over the upper half of
    // the 64 bits below.
    const auto word = [&](std::size_t at) { return std::uint32_t(LittleEndianHelper::ReadInt32(data, at)); };
    const auto read = [&](const auto& value) { Spread(data, bits, channelCount, output, channel, interleaved, value); };
    if (bits == 32) return read([&](std::size_t at) { return std::bit_cast<float>(word(at)); });
    // The low word comes first, so the high one is four bytes further on.
    if (bits == 64) return read([&](std::size_t at) { return float(std::bit_cast<double>(std::uint64_t(word(at + 4)) << 32 | word(at))); });
    throw std::runtime_error("Invalid sample format: FLOAT " + std::to_string(bits) + "bps.");
}

// The output is not resized: it needs room up to the last sample's bytes, counted from startByte
// in steps of a whole frame.
void WaveHelper::ToPcmFromSamples(std::span<const float> samples, int bits, int channels, std::span<char> output, std::size_t startByte) {
    if (bits != 8 && bits != 16 && bits != 24 && bits != 32) throw std::runtime_error("Invalid bitspersample value. Supported values are 8, 16, 24, and 32.");
    const double loudest = std::exp2(bits - 1);
    for (const float sample : samples) {
        // At 16 bits 0.5 becomes 16384, and 1 is held at 32767, because 32768 does not fit. At 8
        // bits silence is 127, cut down from 127.5. The clamp works in double, since a float
        // cannot hold the upper limit for 32 bits.
        const auto value = bits == 8 ? std::int64_t((std::clamp(sample, -1.0f, 1.0f) + 1) * 0.5 * 255) : std::int64_t(std::clamp(sample * loudest, -loudest, loudest - 1));
        for (int i = 0; i < bits / 8; ++i) output[startByte + std::size_t(i)] = char(value >> 8 * i);
        startByte += std::size_t(channels * bits / 8);
    }
}

std::string WaveHelper::ConvertToPcm(std::span<const float> samples, int bits) {
    std::string bytes(samples.size() * std::size_t(bits) / 8, '\0');
    // Channels already in turn are one unbroken run of values, so they are written as a single
    // channel.
    ToPcmFromSamples(samples, bits, 1, bytes, 0);
    return bytes;
}
std::string WaveHelper::ConvertToPcm(const std::vector<std::vector<float>>& channels, int bits) { return ConvertToPcm(Interleave(channels), bits); }

std::vector<float> WaveHelper::GetSampleDataInterleaved(std::string_view data, int bits, int channelCount, int expectedChannels) {
    return Interleave(GetSampleDataDeinterleaved(data, bits, channelCount, expectedChannels));
}
std::vector<float> WaveHelper::GetSampleDataInterleaved(const WaveFile& wave, int expectedChannels) {
    return Interleave(GetSampleDataDeinterleaved(wave, expectedChannels));
}
std::vector<std::vector<float>> WaveHelper::GetSampleDataDeinterleaved(std::string_view data, int bits, int channelCount, int expectedChannels) {
    // Fewer than 8 bits would make bits / 8 zero and the division below impossible.
    CheckLayout(channelCount > 0 && bits >= 8);
    // The vectors start as zeros, so channels the data lacks stay silent: mono asked for as stereo
    // has an empty right side. Surplus channels are dropped, and so is an incomplete last frame.
    std::vector<std::vector<float>> channels(std::size_t(expectedChannels), std::vector<float>(data.size() / std::size_t(bits / 8 * channelCount)));
    for (int i = 0; i < std::min(channelCount, expectedChannels); ++i) ToSamplesFromPcm(data, bits, channelCount, channels[std::size_t(i)], i, false);
    return channels;
}
std::vector<std::vector<float>> WaveHelper::GetSampleDataDeinterleaved(const WaveFile& wave, int expectedChannels) {
    return GetSampleDataDeinterleaved(wave.Data().RawSampleData, wave.Format().BitsPerSample, wave.Format().ChannelCount, expectedChannels);
}

std::vector<std::vector<float>> WaveHelper::Deinterleave(std::span<const float> data, int channelCount) {
    CheckLayout(channelCount > 0 && data.size() % std::size_t(channelCount) == 0);
    // The number is a count here, not an element, because no vector of floats is made implicitly
    // from a number.
    std::vector<std::vector<float>> channels{std::size_t(channelCount)};
    for (std::size_t i = 0; i < data.size(); ++i) channels[i % channels.size()].push_back(data[i]);
    return channels;
}

std::vector<float> WaveHelper::Interleave(const std::vector<std::vector<float>>& channels) {
    if (channels.empty()) return {};
    std::size_t frames = channels[0].size();
    // The shortest channel sets the length, so that no index below runs past an end.
    for (const auto& channel : channels) frames = std::min(frames, channel.size());
    std::vector<float> all(frames * channels.size());
    // With two channels, place 5 takes frame 2 of channel 1.
    for (std::size_t i = 0; i < all.size(); ++i) all[i] = channels[i % channels.size()][i / channels.size()];
    return all;
}

std::string WaveHelper::GetChannelPcmData(std::string_view data, int bits, int channelCount, int expectedChannels) {
    CheckLayout(channelCount > 0 && bits >= 8);
    // For two of six channels at 16 bits, 4 bytes are kept of each frame of 12.
    const std::size_t sample = std::size_t(bits / 8), frame = sample * std::size_t(channelCount), kept = sample * std::size_t(std::min(expectedChannels, channelCount));
    std::string bytes;
    for (std::size_t at = 0; at + frame <= data.size(); at += frame) bytes += data.substr(at, kept);
    return bytes;
}

void WaveHelper::SwapEndianess(std::string& data, int bits) {
    const auto size = std::ptrdiff_t(bits / 8);
    // Works in place, and an incomplete value at the end stays as it is. Without size > 0 the loop
    // would not move on for fewer than 8 bits.
    for (auto at = data.begin(); data.end() - at >= size && size > 0; at += size) std::reverse(at, at + size);
}

}
