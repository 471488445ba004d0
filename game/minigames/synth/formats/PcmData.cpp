/*
 * Brings sound from three sources, a bank's own record, a SoundFont and a wave file, into the one
 * form that the generators read. Create picks the class for the depth and the base constructor
 * checks the bytes and puts them in little-endian order. The asset constructors add rate, key,
 * tuning and loop, with loop ends that name the first frame behind the loop.
 */
#include "PcmData.h"
#include "SoundFont.h"
#include "WaveFile.h"
#include "game/minigames/synth/bank/AssetManager.h"
#include "game/minigames/synth/util/ByteHelpers.h"
#include "game/minigames/synth/util/SynthHelper.h"

namespace MIDISynthesis::Wave {

// _length is worked out from the two members declared before it, so their order in the class
// matters.
PcmData::PcmData(int bits, std::string bytes, bool isDataInLittleEndianFormat) : _data(std::move(bytes)), _bytes(bits / 8), _length(int(_data.size()) / _bytes) {
    // For example, 7 bytes at 16 bits hold half a sample too much.
    if (_data.size() % std::size_t(_bytes)) throw std::runtime_error("Invalid PCM format. The PCM data was an invalid size.");
    if (!isDataInLittleEndianFormat) WaveHelper::SwapEndianess(_data, bits);
}

std::shared_ptr<const PcmData> PcmData::Create(int bits, std::string bytes, bool isDataInLittleEndianFormat) {
    switch (bits) {
    case 8: return std::make_shared<PcmData8Bit>(std::move(bytes), isDataInLittleEndianFormat);
    case 16: return std::make_shared<PcmData16Bit>(std::move(bytes), isDataInLittleEndianFormat);
    case 24: return std::make_shared<PcmData24Bit>(std::move(bytes), isDataInLittleEndianFormat);
    case 32: return std::make_shared<PcmData32Bit>(std::move(bytes), isDataInLittleEndianFormat);
    }
    throw std::runtime_error("Invalid PCM format. " + std::to_string(bits) + "bit pcm data is not supported.");
}

}

namespace MIDISynthesis {

using Util::IOHelper;
using Wave::PcmData;
using Wave::WaveHelper;

// Mono bytes are moved on without a copy; others are first reduced to one channel.
static std::shared_ptr<const PcmData> FirstChannel(std::string data, int bits, int channels) {
    return PcmData::Create(bits, channels == 1 ? std::move(data) : WaveHelper::GetChannelPcmData(data, bits, channels, 1), true);
}

SampleDataAsset::SampleDataAsset(int size, Util::BinaryReader& reader) : Name(IOHelper::Read8BitString(reader, 20)) {
    // The bytes read before the sound: 20 + 4 + 2 + 2 + 8 + 8 + 1 + 1. A new field in the record
    // must be added here.
    static constexpr std::int64_t HEAD = 46;
    SampleRate = reader.ReadInt32(), RootKey = reader.ReadInt16(), Tune = reader.ReadInt16();
    LoopStart = reader.ReadDouble(), LoopEnd = reader.ReadDouble();
    const int bits = reader.ReadByte(), channels = reader.ReadByte();
    SampleData = FirstChannel(IOHelper::Read8BitChars(reader, size - HEAD), bits, channels);
    End = SampleData->Length();
}

// The header's places count from the start of the pool, so assets share it and differ only in
// their bounds.
SampleDataAsset::SampleDataAsset(const Sf2::SampleHeader& header, std::shared_ptr<const PcmData> pool)
    : Name(header.Name), SampleRate(int(header.SampleRate)), RootKey(header.RootKey), Tune(header.Tune), Start(header.Start), End(header.End),
      LoopStart(header.StartLoop), LoopEnd(header.EndLoop), SampleData(std::move(pool)) {}

SampleDataAsset::SampleDataAsset(std::string name, const Wave::WaveFile& wave) : Name(std::move(name)), SampleRate(wave.Format().SampleRate) {
    if (const auto* const sampler = wave.FindChunk<Wave::SamplerChunk>()) {
        // The period is in nanoseconds, and the product is nearly 1e9 but fits an int: 22675 gives
        // 44100. A period of 0 gives a rate of 0, which CheckBounds refuses once a generator is
        // made of it.
        SampleRate = sampler->SamplePeriod > 0 ? 44100 * 22675 / sampler->SamplePeriod : 0;
        RootKey = std::int16_t(sampler->UnityNote);
        Tune = std::int16_t(sampler->PitchFraction() * 100);
        if (!sampler->Loops.empty()) {
            LoopStart = sampler->Loops[0].Start;
            // The file names the last frame played, so 1 is added: 100 to 199 becomes 100 to 200,
            // which is 100 frames long.
            LoopEnd = sampler->Loops[0].End + sampler->Loops[0].Fraction() + 1;
        }
    }
    SampleData = FirstChannel(wave.Data().RawSampleData, wave.Format().BitsPerSample, wave.Format().ChannelCount);
    End = SampleData->Length();
}

std::string SampleDataAsset::ToText() const {
    return Util::Format("Name: %s, SampleRate: %dHz, Size: %d bytes", Name.c_str(), SampleRate, SampleData->Length() * SampleData->BytesPerSample());
}

}
