/*
 * Turns the bytes of a file into numbers and text, and takes file names apart. BinaryReader's
 * numbers go through LittleEndianHelper, and the fractional ones also through Finite, so infinity
 * and NaN end in an exception.
 */
#include "ByteHelpers.h"

namespace MIDISynthesis::Util {

template <class T> static T Finite(T number) {
    if (!std::isfinite(number)) throw std::runtime_error("The file holds a number that is none.");
    return number;
}

std::int16_t BinaryReader::ReadInt16() { return LittleEndianHelper::ReadInt16(*this); }
std::int32_t BinaryReader::ReadInt32() { return LittleEndianHelper::ReadInt32(*this); }
float BinaryReader::ReadSingle() { return Finite(std::bit_cast<float>(ReadInt32())); }
double BinaryReader::ReadDouble() {
    // The low half comes first in the file. Without the casts to unsigned, a low half of -1 would
    // widen to 64 set bits and spoil the high half.
    const std::uint64_t low = std::uint32_t(ReadInt32()), high = std::uint32_t(ReadInt32());
    return Finite(std::bit_cast<double>(high << 32 | low));
}

std::string IOHelper::Read8BitString(BinaryReader& reader) {
    std::string text;
    while (const char next = Read8BitChar(reader)) text += next;
    return text;
}

std::string IOHelper::Read8BitString(BinaryReader& reader, std::int64_t width) {
    const std::string_view field = reader.Take(width);
    // The reader moves on by the whole width, even if the text ends earlier. Without a zero, find
    // gives npos and the whole field is text.
    return std::string(field.substr(0, field.find('\0')));
}

void IOHelper::Write8BitString(std::ostream& writer, std::string_view text, std::size_t width) {
    std::string field(text.substr(0, width));
    field.resize(width);
    writer << field;
}

std::string IOHelper::GetExtension(std::string_view name) {
    const auto at = name.find_last_of("./\\");
    // A slash found last means that the dot belongs to a folder: "a.b/c" has no extension.
    return at == name.npos || name[at] != '.' ? "" : std::string(name.substr(at));
}

// Without a slash, npos + 1 wraps around to 0 and the whole name is kept.
std::string IOHelper::GetFileNameWithExtension(std::string_view name) { return std::string(name.substr(name.find_last_of("/\\") + 1)); }

std::string IOHelper::GetFileNameWithoutExtension(std::string_view name) {
    const std::string file = GetFileNameWithExtension(name);
    // Only the last dot counts: "song.old.mid" gives "song.old".
    return file.substr(0, file.rfind('.'));
}

std::string IOHelper::ToLower(std::string text) {
    // Letters outside ASCII stay as they are, whatever the locale.
    for (char& letter : text)
        if (letter >= 'A' && letter <= 'Z') letter = char(letter + 32);
    return text;
}

std::string_view IOHelper::Trim(std::string_view text) {
    static constexpr const char* BLANKS = " \t\r\n\f\v";
    const auto from = text.find_first_not_of(BLANKS);
    return from == text.npos ? "" : text.substr(from, text.find_last_not_of(BLANKS) + 1 - from);
}

}
