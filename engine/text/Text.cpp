/*
 * Keeps letters in line with the source, style and bounds, and draws them. Refresh compares these
 * with what the last letters were made of; if needed it reads the tags, has Writing place the
 * letters and colours them. The questions about points and carets call it first, as they read its
 * results. OnDraw takes pictures from Fonts and bends them to where effects have moved each
 * letter's corners.
 */
#include "Text.h"
#include "Fonts.h"
#include "engine/data/Describe.h"
#include "engine/draw/Studio.h"

COMPONENT(Text);

static constexpr Color INK{0.196f, 0.106f, 0.255f};
// Sideways shift for each unit above the baseline: 10 up moves 2 to the right.
static constexpr float SLANT = 0.2f;
static constexpr float LARGEST = 400;                       ///< Pixels; larger letters are stretched

Text::Text() { color = INK; }

bool Text::IsInPlace() const {
    const Box bounds = Object().Bounds();
    // Before the first arrangement _places is empty, which equals nothing.
    return _places == std::tie(static_cast<const TextStyle&>(*this), fit, The<Fonts>().language, bounds);
}

// The source counts among the paints, although new words also move letters; Refresh finds that out
// by comparing the markups.
bool Text::HasChanged() const { return !IsInPlace() || _paints != std::tie(source, hasTags, color, linkColor); }

void Text::Refresh() {
    if (!HasChanged()) return;
    Markup markup(source, hasTags);
    // Must come before _markup is replaced, since it compares the new one with the old.
    const bool isInPlace = IsInPlace() && markup.IsPlacedLike(_markup);
    _markup = std::move(markup);
    if (!isInPlace) {
        const bool isWide = fit == Fit::Width || fit == Fit::Both, isHigh = fit == Fit::Height || fit == Fit::Both;
        const Vec2 room = Object().Extent();
        // A direction that follows the words gets 0 instead of its present size, or the size from
        // the last words would limit the new ones.
        _writing = Writing::Of(_markup, *this, {isWide ? 0 : room.x, isHigh ? 0 : room.y});
        FitTo(Object(), _writing.size, fit);
        // Read after FitTo, which may have changed the size.
        const Box bounds = Object().Bounds();
        const Vec2 spare = bounds.Size() - _writing.size;
        // Y goes up, so align.y = 1 is the top. In bounds from 0 to 100, words 40 high with 0.5
        // get their upper edge at 100 - 60 * 0.5 = 70.
        _writing.MoveBy({bounds.from.x + spare.x * align.x, bounds.to.y - spare.y * (1 - align.y)});
    }
    ColorLetters();
    // Stored after the object was fitted, so its own change of size doesn't count as a new one.
    _places = {*this, fit, The<Fonts>().language, Object().Bounds()};
    _paints = {source, hasTags, color, linkColor};
    // Comes last: a listener that asks for Letters() finds everything up to date and doesn't start
    // another round.
    if (!isInPlace) arranged();
}

void Text::Paint(Color whole) {
    color = whole;
    // Forces new colours even if 'whole' equals the old colour, because effects may have coloured
    // single letters. The places stay.
    _paints.reset();
}

/// Gives each letter its own colour, and its place in the source.
void Text::ColorLetters() {
    for (Letter& letter : _writing.letters) {
        letter.color = color;
        // Set here and not with the places, because a changed colour tag can shift the source
        // while the letters stay.
        letter.sourceByte = _markup.source[letter.byte];
    }
    // Outer spans come first, so inner ones colour over them: a colour inside a link wins, and so
    // does a link inside a colour.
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
    // Also stores the wanted value for the next call, so OnDraw calls this once for each picture
    // it makes.
    const bool rests = std::abs(wanted - std::exchange(_lastWanted, wanted)) < wanted * 1e-4f;
    if (rests || !_sharpness) _sharpness = wanted;
    else if (_sharpness < wanted || _sharpness > wanted * 2) _sharpness = std::exp2(std::ceil(std::log2(wanted) * 2) / 2);
    // Letters of size 100 get at most 4 pixels per unit, which makes 400.
    return std::min(_sharpness, LARGEST / _writing.letterSize);
}

/// What the letters cover where effects have put them.
Box Text::Inked() const {
    // Inside out, so the first corner replaces it. Without visible letters it stays so, and OnDraw
    // stops.
    Box all{Vec2(INFINITY), Vec2(-INFINITY)};
    for (const Letter& letter : _writing.letters)
        if (letter.isVisible)
            for (const Vec2& corner : letter.corners) all = all.Join({corner - outline, corner + outline});
    return all;
}

/// Draws into a box of the flat letter, and lands where the letter's corners have gone.
static void Draw(const View& view, const Letter& letter, const draw::Region& picture, const Box& where, Color tint, float slant = 0) {
    Vec3 corners[4];
    // Upper left, upper right, lower left, lower right, in the same order as the picture's corners
    // below.
    for (int i = 0; i < 4; ++i) {
        const Vec2 flat = where.At({i & 1, i < 2}), slanted(flat.x + (flat.y - letter.baseline) * slant, flat.y);
        // A share of the letter's flat box, which letter.At carries to the moved one. It may lie
        // outside 0 to 1, as rims and outlines reach beyond the ink.
        corners[i] = Vec3(letter.At((slanted - letter.ink.from) / letter.ink.Size()), 0);
    }
    view.Quad(picture, corners, {picture.from, {picture.to.x, picture.from.y}, {picture.from.x, picture.to.y}, picture.to}, tint);
}

void Text::OnDraw(const View& view) {
    // Before the returns below, so a text without visible letters can still be touched.
    if (touchable && view.isFlat) view.Catch(Object(), Object().Bounds());
    const Box inked = Inked();
    if (inked.IsEmpty() || !view.Sees(inked)) return;
    draw::Studio* studio = draw::StudioFor(view);
    const float pixels = view.PixelsPerUnit();
    if (!studio || pixels <= 0) return;

    View own = view;
    own.alpha *= FadeNow();
    if (!view.isFlat) {
        own.sort.layer = std::int8_t(layer.index);
        own.sort.order = std::int16_t(std::clamp(order, -32768, 32767));
    }
    const float sharpness = Sharpness(pixels);
    // What rests upright stands on whole rows of pixels.
    const bool isUpright = std::exchange(_lastLook, view.look) == view.look && view.look[0].y == 0 && view.look[1].x == 0;
    // How far a pen must move for its height to land on a whole row. If it is seen at 10.3 with w
    // = 1 and 2 pixels per unit, that is (10 - 10.3) / 2 = -0.15 units.
    const auto rise = [&](float height) {
        const Vec4 seen = view.look * Vec4(0, height, 0, 1);
        return isUpright ? (std::round(seen.y / seen.w) * seen.w - seen.y) / view.look[1].y : 0;
    };
    // All outlines first, or the line of one letter would cover its neighbour.
    for (const bool isOutline : {true, false}) {
        if (isOutline && outline <= 0) continue;
        for (const Writing::Mark& mark : _writing.marks) {
            const Letter& letter = _writing.letters[std::size_t(mark.letter)];
            const Color tint = isOutline ? outlineColor.Faded(letter.color.a) : letter.color;
            // Without a font a plain block stands for the glyph.
            if (mark.font < 0) {
                Draw(own, letter, studio->white, letter.ink, tint);
                continue;
            }
            const Fonts::Shape& shape = The<Fonts>().Draw(*studio, mark.font, mark.glyph, mark.size * sharpness, isOutline ? outline * sharpness : 0);
            if (!shape.region.width) continue;
            const Vec2 pen = mark.pen + Vec2(0, rise(mark.pen.y));
            // Back from the picture's pixels to units: at sharpness 2, 20 pixels cover 10.
            Draw(own, letter, shape.region, {pen + shape.pixels.from / sharpness, pen + shape.pixels.to / sharpness}, tint, mark.isSlanted ? SLANT : 0);
        }
    }
    for (const Markup::Span& span : _markup.spans) {
        if (span.kind != Markup::PICTURE) continue;
        const Letter& letter = _writing.letters[_writing.LetterFrom(span.from)];
        const draw::Region& picture = studio->art.Get(span.value, letter.ink.Size().y * pixels).region;
        // The trim counts from the top and the letter's box from the bottom: 0.1 above a part 0.6
        // high leaves 0.3 below.
        const Vec2 corner(picture.trimAt.x, 1 - picture.trimAt.y - picture.trimSize.y);     // without its empty rim
        Draw(own, letter, picture, {letter.ink.At(corner), letter.ink.At(corner + picture.trimSize)}, letter.color);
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
    // Only links count down, so link 1 passes the first and returns the second. With -1 it never
    // reaches 0.
    for (const Markup::Span& span : _markup.spans)
        if (span.kind == Markup::LINK && link-- == 0) return span.value;
    return {};
}

Box Text::CaretAt(std::size_t byte) {
    Refresh();
    const auto& letters = _writing.letters;
    const std::size_t next = _writing.LetterFrom(byte);
    // After a last line break, or in an empty text, no letter stands on the last line, so its area
    // gives the caret's place.
    const bool isEnd = next == letters.size(), isNewLine = letters.empty() || letters.back().character == '\n';
    const Box cell = !isEnd ? letters[next].cell : isNewLine ? _writing.lines.back().area : letters.back().cell;
    const float x = isEnd ? cell.to.x : cell.from.x;
    return {{x, cell.from.y}, {x, cell.to.y}};
}

std::size_t Text::ByteAt(Vec2 point) {
    Refresh();
    const auto& lines = _writing.lines;
    // The search leaves out the last line, which then serves for points below all lines. It needs
    // at least one line.
    const auto line = std::find_if(lines.begin(), lines.end() - 1, [&](const TextLine& one) { return one.area.from.y <= point.y; });
    // Left of a letter's middle the caret goes before it. It also stays before a line break, since
    // behind it the next line begins.
    for (int i = line->first; i < line->first + line->count; ++i)
        if (const Letter& letter = _writing.letters[std::size_t(i)]; point.x < letter.cell.Middle().x || letter.character == '\n') return letter.byte;
    const std::size_t next = std::size_t(line->first + line->count);
    return next < _writing.letters.size() ? _writing.letters[next - 1].byte : _markup.text.size();      // before the blank that ends a full line
}
