/*
 * Splits a source with tags into the text that is shown and the spans that its tags cover. The
 * constructor walks over the bytes once: a tag that can be read adds a span, ends one or puts a
 * character in its place, and anything else is copied as it stands. For each byte of the text it
 * notes where in the source it came from. IsPlacedLike then tells whether two results differ in
 * nothing that moves letters.
 */
#include "Markup.h"
#include <algorithm>
#include <array>
#include <charconv>
#include <glib.h>

/// A picture or an empty place among the letters.
static constexpr std::string_view OBJECT = "\uFFFC";
/// Tags that hold words, with what their name must be followed by.
static constexpr std::pair<std::string_view, Markup::Kind> PAIRS[] = {
    {"b", Markup::BOLD}, {"i", Markup::SLANTED}, {"size=", Markup::SIZE}, {"color=", Markup::COLOR}, {"a href=", Markup::LINK},
    {"material=", Markup::MATERIAL}};

/// "44" or "150%"; shares are below 0. Nothing for anything else.
static std::optional<float> Amount(std::string_view text) {
    const bool isShare = text.ends_with('%');
    text.remove_suffix(isShare);
    float amount = 0;
    const auto [end, problem] = std::from_chars(text.data(), text.data() + text.size(), amount);
    // The negated comparison also refuses "nan", and the upper limit refuses "inf". "150%" gives
    // -1.5, "44" gives 44, and "44px" gives nothing because something is left over.
    if (problem != std::errc() || end != text.data() + text.size() || !(amount > 0) || amount > 1e4f) return std::nullopt;
    return isShare ? -amount / 100 : amount;
}

/// "#e0402a", with two more digits for opacity.
static std::optional<Color> ReadColor(std::string_view text) {
    std::uint32_t bits = 0;
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return std::nullopt;
    // The digits must reach to the end, so "#12345g" is no colour.
    if (std::from_chars(text.data() + 1, text.data() + text.size(), bits, 16).ptr != text.data() + text.size()) return std::nullopt;
    // Full opacity goes in as the lowest byte: e0402a becomes e0402aff, and red is 0xe0 / 255,
    // about 0.88.
    if (text.size() == 7) bits = bits << 8 | 255;
    const auto part = [&](int shift) { return float(bits >> shift & 255) / 255; };
    return Color{part(24), part(16), part(8), part(0)};
}

/// "quad name=gap size=30 width=1 /"
static bool ReadPlace(std::string_view tag, Markup::Span& span) {
    if (!tag.starts_with("quad ") || !tag.ends_with('/')) return false;
    // The blank before each name makes sure that a whole name is found. The two may come in either
    // order, but both must be there.
    for (const std::string_view key : {" size=", " width="}) {
        const auto at = tag.find(key);
        if (at == tag.npos) return false;
        const std::string_view value = tag.substr(at + key.size());
        const auto found = Amount(value.substr(0, value.find_first_of(" /")));
        if (!found) return false;
        (key == " size=" ? span.amount : span.width) = *found;
    }
    // A width has no sign for shares, so "50%" and "0.5" mean the same. The size keeps its sign.
    span.width = std::abs(span.width);
    return true;
}

// Fills the span from an opening tag; 'rest' is the source from the tag's '>' on. When it returns
// false, the tag is shown as text.
static bool ReadOpening(std::string_view tag, std::string_view rest, Markup::Span& span) {
    for (const auto& [name, kind] : PAIRS) {
        // Names with '=' take what follows as their value; the others must match the whole tag, so
        // "bold" is not "b".
        if (!(name.ends_with('=') ? tag.starts_with(name) : tag == name)) continue;
        const std::string_view value = tag.substr(name.size());
        span.kind = kind;
        span.value = value;
        if (kind == Markup::SIZE) {
            const auto amount = Amount(value);
            span.amount = amount.value_or(0);
            return amount.has_value();
        }
        if (kind == Markup::COLOR) {
            const auto color = ReadColor(value);
            span.color = color.value_or(Color());
            return color.has_value();
        }
        // A link needs a name without blanks and an end somewhere behind it. Other tags may stay
        // open up to the end of the text.
        if (kind == Markup::LINK) return !value.empty() && value.find_first_of(" \t\r\n") == value.npos && rest.find("</a>") != rest.npos;
        return true;
    }
    return false;
}

Markup::Markup(const std::string& written, bool hasTags) {
    // The mended text is valid, so this goes only one level deep. The places in 'source' then
    // count bytes of the mended text.
    if (!g_utf8_validate(written.data(), gssize(written.size()), nullptr)) {
        char* valid = g_utf8_make_valid(written.data(), gssize(written.size()));
        *this = Markup(valid, hasTags);
        g_free(valid);
        return;
    }
    std::vector<std::size_t> open;                          // spans that wait for their end
    // Gives the new bytes one place in the source: all three of an OBJECT point to the '<' of its
    // tag.
    const auto add = [&](std::string_view words, std::size_t at) {
        text += words;
        source.resize(text.size(), std::uint32_t(at));
    };
    // Handles one tag, without its brackets. Where it returns false it has changed nothing, so the
    // loop can show the '<' and go on behind it.
    const auto take = [&](std::string_view tag, std::string_view rest, std::size_t at) {
        const auto here = std::uint32_t(text.size());
        Span span{BOLD, here, here, {}};
        if (tag == "br") add("\n", at);
        else if (tag.starts_with("pic=") && tag.size() > 4) {
            add(OBJECT, at);
            spans.push_back({PICTURE, here, std::uint32_t(text.size()), std::string(tag.substr(4))});
        } else if (ReadPlace(tag, span)) {
            add(OBJECT, at);
            span.kind = PLACE;
            span.to = std::uint32_t(text.size());
            spans.push_back(span);
        } else if (tag.starts_with('/')) {
            const auto isIts = [&](std::size_t i) {
                // The kind serves as index, so PAIRS must keep the order of Kind. "a href=" is cut
                // to "a" to compare with "/a".
                const std::string_view opening = PAIRS[spans[i].kind].first;
                return opening.substr(0, opening.find_first_of(" =")) == tag.substr(1);
            };
            // Looks from the newest back and ends just that one, so in <b><i></b></i> the spans
            // may overlap.
            const auto last = std::find_if(open.rbegin(), open.rend(), isIts);
            if (last == open.rend()) return false;
            spans[*last].to = here;
            open.erase(std::next(last).base());
        } else if (ReadOpening(tag, rest, span)) {
            // Indices, since 'spans' may move its elements when it grows. Spans are added as they
            // open, which puts outer ones first.
            open.push_back(spans.size());
            spans.push_back(span);
        } else return false;
        return true;
    };

    const std::string_view all = written;
    std::size_t end = 0;                                    // of the tag that may begin here
    for (std::size_t i = 0; i < all.size();) {
        if (hasTags && all[i] == '<') {
            // Searches only when the last '>' is behind, and never again once there is none, so
            // many '<' don't make it slow. In "a < b <i>" the first '<' finds the '>' at 8 and
            // fails; the second uses the same 8.
            if (end <= i && end != all.npos) end = all.find('>', i);
            if (end != all.npos && take(all.substr(i + 1, end - i - 1), all.substr(end), i)) {
                i = end + 1;
                continue;
            }
        }
        add(all.substr(i, 1), i);
        ++i;
    }
    for (const std::size_t i : open) spans[i].to = std::uint32_t(text.size());
    // One entry more than there are bytes, for the place behind the last one.
    source.push_back(std::uint32_t(all.size()));
}

// Compares the spans without colours and materials. A link's new name counts as a difference.
bool Markup::IsPlacedLike(const Markup& other) const {
    const auto places = [](const Markup& markup) {
        std::vector<Span> some;
        for (const Span& span : markup.spans)
            if (span.kind != COLOR && span.kind != MATERIAL) some.push_back(span);
        return some;
    };
    return text == other.text && places(*this) == places(other);
}
