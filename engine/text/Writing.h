#pragma once
#include "Markup.h"
#include "TextStyle.h"

/// One character of a text, blanks and line ends included. Places are units of the object, y upwards.
struct Letter {
    char32_t character = 0;
    std::uint32_t byte = 0;                 ///< where it begins in the text as shown
    std::uint32_t sourceByte = 0;           ///< the same in the source, tags included
    int line = 0, word = -1, link = -1;     ///< -1: in none
    bool isVisible = false;                 ///< draws something
    float baseline = 0;
    Box cell;                               ///< its room in the line
    Box ink;                                ///< what it draws on
    Vec2 corners[4];                        ///< where the ink is seen: top left, top right, bottom left, bottom right. Effects move these
    Color color;                            ///< effects change this, too

    void SetFlat() { corners[0] = {ink.from.x, ink.to.y}; corners[1] = ink.to; corners[2] = ink.from; corners[3] = {ink.to.x, ink.from.y}; }
    /// A share of the ink, from its lower left corner, as it is seen now.
    Vec2 At(Vec2 share) const { return Blend(Blend(corners[2], corners[3], share.x), Blend(corners[0], corners[1], share.x), share.y); }
    /// Whether the moved cell holds a point.
    bool Has(Vec2 point) const;
};

struct TextLine { Box area; float baseline; int first, count; };        ///< letters
struct TextWord { int first, count; std::string text; };                ///< letters

/// Words turned into letters that have their places. Made without a display.
struct Writing {
    /// A shape of a font to draw, as part of a letter. Font -1 is a plain block.
    struct Mark { int letter, font; std::uint32_t glyph; Vec2 pen; float size; bool isSlanted; };

    std::vector<Letter> letters;
    std::vector<TextLine> lines;
    std::vector<TextWord> words;
    std::vector<Mark> marks;
    Vec2 size{0};
    float letterSize = 0;                   ///< the style's, or smaller to fit

    /// Breaks lines at the room's width and shrinks to its size, as the style asks; 0 is endless. The upper left corner stands at 0, 0.
    static Writing Of(const Markup& markup, const TextStyle& style, Vec2 room);
    void MoveBy(Vec2 way);
    /// The number of the first letter from a byte of the text on.
    std::size_t LetterFrom(std::size_t byte) const;
};
