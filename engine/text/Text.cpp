#include "Text.h"
#include "Fonts.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"
#include "engine/draw/Studio.h"

COMPONENT(Text);

static constexpr Color INK{0.196f, 0.106f, 0.255f};
static constexpr float SLANT = 0.2f;

Text::Text() { color = INK; }

bool Text::IsInPlace() const {
    const Box bounds = Object().Bounds();
    return _places == std::tie(static_cast<const TextStyle&>(*this), fit, The<Fonts>().language, bounds);
}

bool Text::HasChanged() const { return !IsInPlace() || _paints != std::tie(source, hasTags, color, linkColor); }

void Text::Refresh() {
    if (!HasChanged()) return;
    Markup markup(source, hasTags);
    const bool isInPlace = IsInPlace() && markup.IsPlacedLike(_markup);
    _markup = std::move(markup);
    if (!isInPlace) {
        const bool isWide = fit == Fit::Width || fit == Fit::Both, isHigh = fit == Fit::Height || fit == Fit::Both;
        const Vec2 room = Object().Extent();
        _writing = Writing::Of(_markup, *this, {isWide ? 0 : room.x, isHigh ? 0 : room.y});
        FitTo(Object(), _writing.size, fit);
        const Box bounds = Object().Bounds();
        const Vec2 spare = bounds.Size() - _writing.size;
        _writing.MoveBy({bounds.from.x + spare.x * align.x, bounds.to.y - spare.y * (1 - align.y)});
    }
    Paint();
    _places = {*this, fit, The<Fonts>().language, Object().Bounds()};
    _paints = {source, hasTags, color, linkColor};
    if (!isInPlace) arranged();
}

/// Gives each letter its own colour, and its place in the source.
void Text::Paint() {
    for (Letter& letter : _writing.letters) {
        letter.color = color;
        letter.sourceByte = _markup.source[letter.byte];
    }
    for (const Markup::Span& span : _markup.spans) {
        Color own = linkColor;
        if (span.kind == Markup::PICTURE) own = {};
        else if (span.kind == Markup::COLOR) own = span.color;
        else if (span.kind != Markup::LINK) continue;
        for (std::size_t i = _writing.LetterFrom(span.from); i < _writing.LetterFrom(span.to); ++i) _writing.letters[i].color = own.Faded(color.a);
    }
}

/// Letters that rest are drawn pixel for pixel. While they grow or shrink, pictures up to twice as large serve for a while.
float Text::Sharpness(float wanted) {
    const bool rests = std::abs(wanted - std::exchange(_lastWanted, wanted)) < wanted * 1e-4f;
    if (rests || !_sharpness) _sharpness = wanted;
    else if (_sharpness < wanted || _sharpness > wanted * 2) _sharpness = std::exp2(std::ceil(std::log2(wanted) * 2) / 2);
    return _sharpness;
}

void Text::OnDraw(const View& view) {
    const Box bounds = Object().Bounds();
    if (touchable && view.isFlat) view.Catch(Object(), bounds);
    if (_writing.letters.empty() || !view.Sees(Area())) return;
    draw::Studio* studio = The<Stage>().Studio();
    const float fade = FadeNow(), pixels = view.PixelsPerUnit();
    if (!studio || fade <= 0 || view.alpha <= 0 || pixels <= 0) return;
    View own = view;
    if (!view.isFlat) {
        own.sort.layer = std::int8_t(layer.index);
        own.sort.order = std::int16_t(std::clamp(order, -32768, 32767));
    }

    // A box of the flat letter goes where the letter's corners have gone.
    const auto draw = [&](const Letter& letter, const draw::Region& region, const Box& box, float slant, Color tint) {
        Vec3 corners[4];
        for (int i = 0; i < 4; ++i) {
            const Vec2 flat = box.At({i & 1, i < 2});
            corners[i] = Vec3(letter.At((flat + Vec2((flat.y - letter.baseline) * slant, 0) - letter.ink.from) / letter.ink.Size()), 0);
        }
        own.Quad(region, corners, {region.from, {region.to.x, region.from.y}, {region.from.x, region.to.y}, region.to}, tint.Faded(fade));
    };
    const float sharpness = Sharpness(pixels);
    for (const bool isLine : {true, false}) {
        if (isLine && outline <= 0) continue;
        for (const Writing::Mark& mark : _writing.marks) {
            const Letter& letter = _writing.letters[std::size_t(mark.letter)];
            const Fonts::Shape& shape = The<Fonts>().Draw(*studio, mark.font, mark.glyph, mark.size * sharpness, isLine ? outline * sharpness : 0);
            if (shape.region.width) draw(letter, shape.region, {mark.pen + shape.area.from * mark.size, mark.pen + shape.area.to * mark.size},
                                         mark.isSlanted ? SLANT : 0, isLine ? outlineColor.Faded(letter.color.a) : letter.color);
        }
    }
    for (const Markup::Span& span : _markup.spans) {
        if (span.kind != Markup::PICTURE) continue;
        const Letter& letter = _writing.letters[_writing.LetterFrom(span.from)];
        const draw::Region& region = studio->art.Get(span.value, letter.ink.Size().y * pixels).region;
        const Vec2 corner(region.trimAt.x, 1 - region.trimAt.y - region.trimSize.y);
        draw(letter, region, {letter.ink.At(corner), letter.ink.At(corner + region.trimSize)}, 0, letter.color);
    }
}

Box Text::Area() {
    Refresh();
    if (_writing.lines.empty()) return {};
    Box all = _writing.lines.front().area;
    for (const TextLine& line : _writing.lines) all = all.Join(line.area);
    return all;
}

int Text::LetterAt(Vec2 point) {
    Refresh();
    const auto found = std::find_if(_writing.letters.begin(), _writing.letters.end(), [&](const Letter& letter) { return letter.Has(point); });
    return found == _writing.letters.end() ? -1 : int(found - _writing.letters.begin());
}

int Text::WordAt(Vec2 point) {
    const int letter = LetterAt(point);
    return letter < 0 ? -1 : _writing.letters[std::size_t(letter)].word;
}

std::string Text::LinkAt(Vec2 point) {
    const int letter = LetterAt(point);
    int link = letter < 0 ? -1 : _writing.letters[std::size_t(letter)].link;
    for (const Markup::Span& span : _markup.spans)
        if (span.kind == Markup::LINK && link-- == 0) return span.value;
    return {};
}

Box Text::CaretAt(std::size_t byte) {
    Refresh();
    const auto& letters = _writing.letters;
    const std::size_t next = _writing.LetterFrom(byte);
    const bool isEnd = next == letters.size(), isNewLine = letters.empty() || letters.back().character == '\n';
    const Box cell = !isEnd ? letters[next].cell : isNewLine ? _writing.lines.back().area : letters.back().cell;
    const float x = isEnd ? cell.to.x : cell.from.x;
    return {{x, cell.from.y}, {x, cell.to.y}};
}

std::size_t Text::ByteAt(Vec2 point) {
    Refresh();
    const auto& lines = _writing.lines;
    const auto line = std::find_if(lines.begin(), lines.end() - 1, [&](const TextLine& one) { return one.area.from.y <= point.y; });
    for (int i = line->first; i < line->first + line->count; ++i)
        if (const Letter& letter = _writing.letters[std::size_t(i)]; point.x < letter.cell.Middle().x || letter.character == '\n') return letter.byte;
    const int next = line->first + line->count;
    return next < int(_writing.letters.size()) ? _writing.letters[std::size_t(next) - 1].byte : _markup.text.size();    // before the blank that ends a full line
}
