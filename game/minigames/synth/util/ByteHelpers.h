#pragma once
#include "BinaryReader.h"
#include <bit>
#include <charconv>
#include <cmath>
#include <ostream>

namespace MIDISynthesis::Util {

/// Text of one byte a character, and the parts of file names.
struct IOHelper {
    static char Read8BitChar(BinaryReader& reader) { return char(reader.ReadByte()); }
    static std::string Read8BitChars(BinaryReader& reader, std::int64_t count) { return std::string(reader.Take(count)); }
    /// Up to the next zero, which is left behind.
    static std::string Read8BitString(BinaryReader& reader);
    /// A field of fixed width, cut before its first zero.
    static std::string Read8BitString(BinaryReader& reader, std::int64_t width);
    /// Cut to a width or filled up with zeros.
    static void Write8BitString(std::ostream& writer, std::string_view text, std::size_t width);

    /// With its dot; empty when the last part of the name has none.
    static std::string GetExtension(std::string_view name);
    static std::string GetFileNameWithExtension(std::string_view name);
    static std::string GetFileNameWithoutExtension(std::string_view name);

    static std::string ToLower(std::string text);
    static std::string_view Trim(std::string_view text);
    /// Throws if that is not all there is, or it does not fit.
    template <class T> static T ParseNumber(std::string_view text) {
        T number{};
        const std::string_view digits = text.substr(text.starts_with('+'));
        const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
        if (error != std::errc{} || end != digits.data() + digits.size() || !std::isfinite(double(number)))
            throw std::runtime_error("'" + std::string(text) + "' is no number that fits.");
        return number;
    }
};

/// Whole numbers in one of both byte orders. Those from and to bytes throw std::out_of_range beyond their end.
template <std::endian ORDER> struct EndianHelper {
    static std::int16_t ReadInt16(std::string_view bytes, std::size_t index) { return std::int16_t(Read(bytes, index, 2)); }
    static std::int32_t ReadInt24(std::string_view bytes, std::size_t index) { return std::int32_t(Read(bytes, index, 3) << 8) >> 8; }
    static std::int32_t ReadInt32(std::string_view bytes, std::size_t index) { return std::int32_t(Read(bytes, index, 4)); }
    static std::int16_t ReadInt16(BinaryReader& reader) { return ReadInt16(reader.Take(2), 0); }
    static std::int32_t ReadInt24(BinaryReader& reader) { return ReadInt24(reader.Take(3), 0); }
    static std::int32_t ReadInt32(BinaryReader& reader) { return ReadInt32(reader.Take(4), 0); }

    static void WriteInt16(std::int32_t value, std::string& bytes, std::size_t index) { Write(value, bytes, index, 2); }
    static void WriteInt24(std::int32_t value, std::string& bytes, std::size_t index) { Write(value, bytes, index, 3); }
    static void WriteInt32(std::int32_t value, std::string& bytes, std::size_t index) { Write(value, bytes, index, 4); }
    static void WriteInt16(std::int32_t value, std::ostream& writer) { Write(value, writer, 2); }
    static void WriteInt24(std::int32_t value, std::ostream& writer) { Write(value, writer, 3); }
    static void WriteInt32(std::int32_t value, std::ostream& writer) { Write(value, writer, 4); }

private:
    /// By how much the byte at a place is shifted.
    static constexpr int Shift(std::size_t place, std::size_t count) { return 8 * int(ORDER == std::endian::little ? place : count - 1 - place); }
    static std::uint32_t Read(std::string_view bytes, std::size_t index, std::size_t count) {
        if (index > bytes.size() || bytes.size() - index < count) throw std::out_of_range("A number reaches beyond the bytes.");
        std::uint32_t value = 0;
        for (std::size_t i = 0; i < count; ++i) value |= std::uint32_t(std::uint8_t(bytes[index + i])) << Shift(i, count);
        return value;
    }
    static void Write(std::int32_t value, std::string& bytes, std::size_t index, std::size_t count) {
        if (index > bytes.size() || bytes.size() - index < count) throw std::out_of_range("A number reaches beyond the bytes.");
        for (std::size_t i = 0; i < count; ++i) bytes[index + i] = char(std::uint32_t(value) >> Shift(i, count));
    }
    static void Write(std::int32_t value, std::ostream& writer, std::size_t count) {
        std::string bytes(count, '\0');
        Write(value, bytes, 0, count);
        writer << bytes;
    }
};
using BigEndianHelper = EndianHelper<std::endian::big>;
using LittleEndianHelper = EndianHelper<std::endian::little>;

}
