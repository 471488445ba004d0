/*
 * Builds JSON in one growing string. Values, keys and opening brackets first go through Separate,
 * which settles from _isFirst, _isAfterKey and _depth whether a comma or a new line is due. Keys
 * and texts then pass through Quote, which lets only well-formed UTF-8 into the output. Pairing
 * the brackets and giving a map its keys is up to the caller; nothing here checks it.
 */
#include "Writer.h"
#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <utility>

template <class T> static std::string ToJson(T value) {
    if (!std::isfinite(value)) return "null";
    // The longest shortest form of a double, such as -2.2250738585072014e-308, has 24 characters,
    // so the result needs no check for lack of room.
    std::array<char, 32> text;
    const auto end = std::to_chars(text.data(), text.data() + text.size(), value).ptr;
    return {text.data(), end};
}

std::string Writer::ToText(float value) { return ToJson(value); }
std::string Writer::ToText(double value) { return ToJson(value); }
void Writer::Number(float value) { Raw(ToJson(value)); }
void Writer::Number(double value) { Raw(ToJson(value)); }

void Writer::Raw(std::string_view json) {
    Separate();
    _text += json;
}

void Writer::Text(std::string_view value) {
    Separate();
    Quote(_text, value);
}

void Writer::Key(std::string_view name) {
    Separate();
    Quote(_text, name);
    _text += _indent ? ": " : ":";
    _isAfterKey = true;
}

void Writer::Open(char bracket) {
    Separate();
    _text += bracket;
    ++_depth;
    _isFirst = true;
}

void Writer::Close(char bracket) {
    --_depth;
    // Still first means that nothing was written inside: an empty list stays [] on one line.
    if (!_isFirst) Line();
    _text += bracket;
    // The closed list or map is itself an element of the outer one, so a comma is due before the
    // next.
    _isFirst = false;
}

void Writer::Separate() {
    // A value stands right behind its key's colon; the flag is used up by it.
    if (std::exchange(_isAfterKey, false)) return;
    if (!_isFirst) _text += ',';
    if (_depth) Line();
    _isFirst = false;
}

void Writer::Line() {
    if (_indent) _text += '\n' + std::string(std::size_t(_indent * _depth), ' ');
}

/// How many bytes the character at the beginning takes; 0 if it is none, which no reader would accept.
static std::size_t CharacterSize(std::string_view text) {
    const auto byte = [&](std::size_t i) { return i < text.size() ? static_cast<unsigned char>(text[i]) : 0u; };
    const unsigned first = byte(0), second = byte(1);
    const std::size_t size = first < 0x80 ? 1 : first < 0xC2 ? 0 : first < 0xE0 ? 2 : first < 0xF0 ? 3 : first < 0xF5 ? 4 : 0;
    // Past the end byte gives 0, so a character that is cut off fails here too.
    for (std::size_t i = 1; i < size; ++i)
        if (byte(i) >> 6 != 2) return 0;
    const bool isTooLong = (first == 0xE0 && second < 0xA0) || (first == 0xF0 && second < 0x90);
    // Surrogates, U+D800 to U+DFFF, and what lies above U+10FFFF.
    const bool isNoLetter = (first == 0xED && second > 0x9F) || (first == 0xF4 && second > 0x8F);
    return isTooLong || isNoLetter ? 0 : size;
}

static void Escape(std::string& text, char c) {
    switch (c) {
    case '"': text += "\\\""; break;
    case '\\': text += "\\\\"; break;
    case '\n': text += "\\n"; break;
    case '\r': text += "\\r"; break;
    case '\t': text += "\\t"; break;
    default:
        if (c >= 0x20) text += c;
        else text += "\\u00", text += "0123456789abcdef"[c >> 4], text += "0123456789abcdef"[c & 15];
    }
}

void Writer::Quote(std::string& text, std::string_view value) {
    text += '"';
    while (!value.empty()) {
        const std::size_t size = CharacterSize(value);
        if (size == 1) Escape(text, value[0]);
        else text += size ? value.substr(0, size) : "\uFFFD";
        // A bad byte is replaced and skipped alone, so reading resumes at the very next one.
        value.remove_prefix(std::max<std::size_t>(size, 1));
    }
    text += '"';
}
