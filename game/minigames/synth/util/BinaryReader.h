#pragma once
#include <cstdint>
#include <istream>
#include <stdexcept>
#include <string>
#include <string_view>

namespace MIDISynthesis::Util {

/// Reads the files of synthesizers, for all their formats. Whatever would reach beyond the end is an error, and so is a number that
/// is none. Numbers are little-endian; BigEndianHelper reads the others.
class BinaryReader {
public:
    explicit BinaryReader(std::string bytes) : _bytes(std::move(bytes)) {}
    explicit BinaryReader(std::istream& stream) : _bytes(std::istreambuf_iterator<char>(stream), {}) {}

    std::size_t Position() const { return _at; }
    std::size_t Length() const { return _bytes.size(); }
    /// The next bytes; good as long as the reader.
    std::string_view Take(std::int64_t count) {
        if (count < 0 || std::uint64_t(count) > _bytes.size() - _at) throw std::runtime_error("The file ends too early.");
        const std::string_view taken = std::string_view(_bytes).substr(_at, std::size_t(count));
        _at += taken.size();
        return taken;
    }
    std::uint8_t ReadByte() { return std::uint8_t(Take(1)[0]); }
    /// -1 at the end.
    int PeekByte() const { return _at < _bytes.size() ? std::uint8_t(_bytes[_at]) : -1; }
    std::int16_t ReadInt16();
    std::int32_t ReadInt32();
    float ReadSingle();
    double ReadDouble();

private:
    std::string _bytes;
    std::size_t _at = 0;
};

}
