#pragma once
#include "Fit.h"
#include "Writing.h"
#include "engine/draw/DrawingLayer.h"
#include "engine/draw/Graphic.h"
#include <optional>
#include <tuple>

/// Words in the object's rectangle, on a canvas or in the world. They wrap at its width; without a width they stand in one line.
class Text : public Graphic, public TextStyle {
public:
    std::string source;                     ///< with tags, see Markup
    bool hasTags = true;                    ///< off for what people type
    Fit fit = Fit::None;                    ///< takes its size from the words
    float outline = 0;                      ///< width of the line round the letters
    Color outlineColor;
    Color linkColor{0, 0.455f, 0.729f};
    DrawingLayer layer;                     ///< in the world, as for a Sprite
    int order = 0;
    Event<> arranged;                       ///< the letters have new places and stand flat: effects move them now

    Text();
    void Set(std::string text) { source = std::move(text); }
    /// The whole text in one colour, also letters that an effect has coloured.
    void Paint(Color whole);

    /// Whether anything changed since the letters got their places. They get new ones before the next picture, or when asked for.
    bool HasChanged() const;
    std::vector<Letter>& Letters() { Refresh(); return _writing.letters; }
    const std::vector<TextLine>& Lines() { Refresh(); return _writing.lines; }
    const std::vector<TextWord>& Words() { Refresh(); return _writing.words; }
    /// What the lines cover.
    Box Area();
    /// The size of the letters, smaller than 'size' if they had to shrink.
    float FittedSize() { Refresh(); return _writing.letterSize; }

    /// Under a point of the object, also where an effect has moved it: a letter, a word (-1 for none), a link ("" for none).
    int LetterAt(Vec2 point);
    int WordAt(Vec2 point);
    std::string LinkAt(Vec2 point);
    /// Where the caret stands before a byte of the shown text; the byte nearest to a point.
    Box CaretAt(std::size_t byte);
    std::size_t ByteAt(Vec2 point);

private:
    void OnArrange() override { Refresh(); }
    void OnDraw(const View& view) override;

    /// Makes what is out of date.
    void Refresh();
    bool IsInPlace() const;
    void ColorLetters();
    Box Inked() const;
    /// How many pixels a unit of the letters' pictures takes.
    float Sharpness(float wanted);

    Markup _markup;
    Writing _writing;
    float _sharpness = 0, _lastWanted = 0;
    Matrix _lastLook{0};
    std::optional<std::tuple<TextStyle, Fit, std::string, Box>> _places;        // what the letters' places were made of
    std::optional<std::tuple<std::string, bool, Color, Color>> _paints;         // and their colours

    BOOST_DESCRIBE_CLASS(Text, (Graphic, TextStyle), (source, hasTags, fit, outline, outlineColor, linkColor, layer, order, arranged, Set, Paint), (), ())
};
