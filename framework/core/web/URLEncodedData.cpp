/*
 * Turns a map of texts into a form's text and back. Load splits at "&" and "=" and unescapes the
 * values, while ToString walks the map and escapes them. The text built last stays in fileText, so
 * that AddToFileText can go on from there without touching the map.
 */
#include "URLEncodedData.h"
#include "engine/core/Log.h"
#include <boost/algorithm/string/split.hpp>
#include <charconv>
#include <stdexcept>

// A space becomes "+". Control bytes, bytes beyond ASCII and the listed signs become "%" with two
// hex digits: "&" is byte 38, so "%26".
static std::string Escape(const std::string& text) {
    static constexpr std::string_view SIGNS = "@&;:<>=?\"'/\\!#%+$,{}|^[]`", DIGITS = "0123456789abcdef";
    std::string escaped;
    // Unsigned, since a negative byte would give a wrong index into DIGITS.
    for (const unsigned char byte : text) {
        if (byte == ' ') escaped += '+';
        else if (byte < 32 || byte > 126 || SIGNS.find(char(byte)) != SIGNS.npos) {
            escaped += '%';
            escaped += DIGITS[byte >> 4];
            escaped += DIGITS[byte & 15];
        } else escaped += char(byte);
    }
    return escaped;
}

// A "%" counts only with two hex digits behind it: "%26" gives "&", but "100%" and "%4g" stay as
// they are.
static std::string Unescape(const std::string& text) {
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        unsigned byte = 0;
        if (text[i] == '+') plain += ' ';
        else if (text[i] == '%' && i + 2 < text.size() && std::from_chars(&text[i + 1], &text[i + 3], byte, 16).ptr == &text[i + 3]) {
            plain += char(byte);
            i += 2;
        } else plain += text[i];
    }
    return plain;
}

bool URLEncodedData::TryGetValue(const std::string& key, std::string& val) const {
    const auto found = dictionary.find(key);
    if (found == dictionary.end()) return false;
    val = found->second;
    return true;
}

bool URLEncodedData::Load(const std::string& data) {
    std::vector<std::string> pieces;
    boost::split(pieces, data, [](char c) { return c == '&'; });
    for (const std::string& piece : pieces) {
        const std::size_t sign = piece.find('=');
        // Exactly one "=" and a key before it: "a=" is an empty value, but "=b", "a" and "a=b=c"
        // are refused. So is an empty text, which splits into one empty piece.
        if (sign == 0 || sign == piece.npos || piece.find('=', sign + 1) != piece.npos) {
            Log::Error("Url encoded data malformed @ " + piece);
            dictionary.clear();
            return false;
        }
        // emplace leaves the older value in place when the key is known.
        if (!dictionary.emplace(piece.substr(0, sign), Unescape(piece.substr(sign + 1))).second)
            throw std::invalid_argument("the key '" + piece.substr(0, sign) + "' is there already");
    }
    return true;
}

std::string URLEncodedData::ToString() {
    fileText.clear();
    // Pairs come in the order of their keys: "name=Mibu&age=4", once loaded, is given back as
    // "age=4&name=Mibu".
    for (const auto& [key, value] : dictionary) AddToFileText(key, value);
    return fileText;
}

const std::string& URLEncodedData::AddToFileText(const std::string& key, const std::string& val) {
    return fileText += (fileText.empty() ? "" : "&") + key + "=" + Escape(val);
}
