#pragma once
#include "engine/core/Math.h"
#include <boost/describe/class.hpp>
#include <string>

/// All that decides where letters stand, beside the words themselves.
struct TextStyle {
    std::string language;                   ///< "Japanese": chooses fonts and rules for lines; empty: the one that the game speaks
    std::string font;                       ///< a family that is asked before those of the language: "Baloo 2"
    float size = 36;
    float smallest = 0;                     ///< if set, long texts shrink down to it to fit the rectangle
    bool even = false;                      ///< lines are alike in length; otherwise the last one takes what is left
    bool bold = true, boldLinks = false;
    float lineHeight = 1.25f;               ///< shares of the size
    Vec2 align{0.5f, 0.5f};                 ///< 0 left or bottom, 1 right or top

    bool operator==(const TextStyle&) const = default;
    BOOST_DESCRIBE_CLASS(TextStyle, (), (language, font, size, smallest, even, bold, boldLinks, lineHeight, align), (), ())
};
