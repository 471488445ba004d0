#pragma once
#include "engine/core/Math.h"
#include <cstdint>
#include <string>
#include <vector>

/// A source taken apart: the text that is shown, and what its tags say about it. Tags that make no sense are shown as they stand.
///
///     <b>bold</b> <i>slanted</i> <size=44>larger</size> <size=150%>larger</size> <color=#e0402a>red</color>
///     <a href=NAME>a link</a> <pic=pictures/red-apple> <br> <quad name=gap size=30 width=1 /> (an empty place) <material=…> (no effect)
struct Markup {
    enum Kind { BOLD, SLANTED, SIZE, COLOR, LINK, MATERIAL, PICTURE, PLACE };
    struct Span {
        Kind kind;
        std::uint32_t from, to;             // bytes of the text
        std::string value;
        float amount = 0, width = 1;        // SIZE, PLACE: units, or, below 0, shares of the text's own size; width: share of the height
        Color color = {};
        bool operator==(const Span&) const = default;
    };

    std::string text;
    std::vector<std::uint32_t> source;      ///< for each byte of the text, and for its end, where it stands in the source
    std::vector<Span> spans;                ///< outer ones first

    Markup() = default;
    Markup(const std::string& source, bool hasTags);
    /// Whether the letters stand in the same places: all but colours is the same.
    bool IsPlacedLike(const Markup& other) const;
};
