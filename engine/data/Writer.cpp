#include "Writer.h"
#include <array>
#include <charconv>
#include <cmath>
#include <utility>

template <class T> static std::string ToJson(T value) {
    if (!std::isfinite(value)) return "null";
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
    if (!_isFirst) Line();
    _text += bracket;
    _isFirst = false;
}

void Writer::Separate() {
    if (std::exchange(_isAfterKey, false)) return;
    if (!_isFirst) _text += ',';
    if (_depth) Line();
    _isFirst = false;
}

void Writer::Line() {
    if (_indent) _text += '\n' + std::string(std::size_t(_indent * _depth), ' ');
}

void Writer::Quote(std::string& text, std::string_view value) {
    text += '"';
    for (const char c : value) {
        switch (c) {
        case '"': text += "\\\""; break;
        case '\\': text += "\\\\"; break;
        case '\n': text += "\\n"; break;
        case '\r': text += "\\r"; break;
        case '\t': text += "\\t"; break;
        default:
            if (static_cast<unsigned char>(c) >= 0x20) text += c;
            else text += "\\u00", text += "0123456789abcdef"[c >> 4], text += "0123456789abcdef"[c & 15];
        }
    }
    text += '"';
}
