#pragma once
#include <cstdint>
#include <memory>
#include <string>

namespace MIDISynthesis::Wave {

/// Sound as files hold it: whole numbers of 8 to 32 bits, one channel, little-endian.
class PcmData {
public:
    /// Throws for other depths, and when the bytes end within a sample.
    static std::shared_ptr<const PcmData> Create(int bits, std::string bytes, bool isDataInLittleEndianFormat);
    virtual ~PcmData() = default;

    int Length() const { return _length; }
    int BytesPerSample() const { return _bytes; }
    int BitsPerSample() const { return _bytes * 8; }
    const char* Data() const { return _data.data(); }
    /// From -1 to 1.
    virtual float operator[](int index) const = 0;

protected:
    PcmData(int bits, std::string bytes, bool isDataInLittleEndianFormat);

private:
    std::string _data;
    int _bytes, _length;
};

/// One depth; At reads without a virtual call.
template <int BITS> class PcmDataOf final : public PcmData {
public:
    PcmDataOf(std::string bytes, bool isDataInLittleEndianFormat) : PcmData(BITS, std::move(bytes), isDataInLittleEndianFormat) {}
    float operator[](int index) const override { return At(Data(), index); }

    static float At(const char* data, int index) {
        const auto* const at = reinterpret_cast<const std::uint8_t*>(data) + std::ptrdiff_t(index) * (BITS / 8);
        if constexpr (BITS == 8) return 2.0f * at[0] / 255 - 1;
        if constexpr (BITS == 16) return float(std::int16_t(at[0] | at[1] << 8)) * (1.0f / 32768);
        std::uint32_t value = 0;
        for (int i = 0; i < BITS / 8; ++i) value = value >> 8 | std::uint32_t(at[i]) << 24;
        return float(std::int32_t(value)) * (1.0f / 2147483648.0f);
    }
};
using PcmData8Bit = PcmDataOf<8>;
using PcmData16Bit = PcmDataOf<16>;
using PcmData24Bit = PcmDataOf<24>;
using PcmData32Bit = PcmDataOf<32>;

}
