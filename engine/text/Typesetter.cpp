#include "Writing.h"
#include "Fonts.h"
#include "engine/core/World.h"
#include <pango/pango.h>

/// Letters are laid out at this size and scaled then, so that each font is opened once.
static constexpr float EM = 64;
/// Half the height of a capital letter: it stands in the middle of its line in every font.
static constexpr float MIDDLE = 0.36f;
static constexpr float PICTURE = 1.1f;
static constexpr char32_t WORD_BREAK = 0x200B;              ///< Written between Chinese, Japanese and Thai words, which no rule can find
static constexpr char32_t LONG_VOWEL = 0x30FC;              ///< Of Japanese foreign words
static constexpr std::string_view JOINER = "\u2060";         ///< Takes its place where no line may break

/// One way through the work: what is known of each letter before and after Pango has placed it.
class Typesetter {
public:
    Typesetter(const Markup& markup, const TextStyle& style, Vec2 room);
    Writing Take() { return std::move(_writing); }

private:
    void Describe();
    /// Breaks the lines for letters of this size; false if they need more room.
    bool Fits(float size);
    /// Narrows the lines as far as they stay as many.
    void MakeEven(float size);
    void Place();
    void PlaceRun(const PangoGlyphItem& run, float& x);
    std::size_t LetterOf(const PangoGlyphItem& run, int glyph) const;
    void FindWords();
    std::size_t At(int byte) const { return _letterAt[std::size_t(byte)]; }
    /// The byte behind a letter.
    std::size_t EndOf(std::size_t letter) const { return letter + 1 < _writing.letters.size() ? _writing.letters[letter + 1].byte : _markup.text.size(); }

    const Markup& _markup;
    const TextStyle& _style;
    const Vec2 _room;
    float _width;                                           // where lines break
    const float _size;
    PangoLayout& _layout;
    Writing _writing;
    std::vector<std::uint32_t> _letterAt;                   // by byte, and one for the end
    struct Extra { float size = 1; bool isSlanted = false, isObject = false, isClear = false; };
    std::vector<Extra> _extras;                             // by letter
    std::vector<Vec2> _lines;                               // their widths and largest letters, as shares of the size
};

Writing Writing::Of(const Markup& markup, const TextStyle& style, Vec2 room) { return Typesetter(markup, style, room).Take(); }

Typesetter::Typesetter(const Markup& markup, const TextStyle& style, Vec2 room)
    : _markup(markup), _style(style), _room(room), _width(room.x), _size(std::max(style.size, 1e-3f)), _layout(The<Fonts>().LayoutFor(style, EM)) {
    const char *begin = markup.text.c_str(), *end = begin + markup.text.size();
    for (const char *at = begin, *next; at < end; at = next) {
        next = g_utf8_next_char(at);
        Letter letter;
        letter.character = g_utf8_get_char(at);
        letter.byte = std::uint32_t(at - begin);
        _letterAt.resize(std::size_t(next - begin), std::uint32_t(_writing.letters.size()));
        _writing.letters.push_back(letter);
    }
    _letterAt.push_back(std::uint32_t(_writing.letters.size()));
    _extras.resize(_writing.letters.size());
    Describe();

    float size = _size;
    if (!Fits(size) && style.smallest > 0 && style.smallest < size) {
        float fits = style.smallest;
        for (int i = 0; i < 7; ++i) {
            const float middle = (fits + size) / 2;
            (Fits(middle) ? fits : size) = middle;
        }
        Fits(size = fits);
    }
    if (style.even && _lines.size() > 1) MakeEven(size);
    _writing.letterSize = size;
    Place();
    FindWords();
}

/// Hands Pango the words and what the tags say about places.
void Typesetter::Describe() {
    PangoAttrList* attributes = pango_attr_list_new();
    const auto add = [&](PangoAttribute* attribute, std::size_t from, std::size_t to) {
        attribute->start_index = guint(from);
        attribute->end_index = guint(to);
        pango_attr_list_insert(attributes, attribute);
    };
    const auto each = [&](const Markup::Span& span, auto change) {
        for (std::size_t i = At(int(span.from)); i < At(int(span.to)); ++i) change(_extras[i]);
    };
    add(pango_attr_font_features_new("liga=0, clig=0"), 0, _markup.text.size());        // each letter can be moved and coloured
    int links = 0;
    for (const Markup::Span& span : _markup.spans) {
        const float size = span.amount < 0 ? -span.amount : span.amount / _size;
        switch (span.kind) {
        case Markup::BOLD: add(pango_attr_weight_new(PANGO_WEIGHT_BOLD), span.from, span.to); break;
        case Markup::SLANTED: each(span, [](Extra& extra) { extra.isSlanted = true; }); break;
        case Markup::SIZE:
            add(pango_attr_size_new_absolute(int(size * EM * PANGO_SCALE)), span.from, span.to);
            each(span, [&](Extra& extra) { extra.size = size; });
            break;
        case Markup::LINK:
            if (_style.boldLinks) add(pango_attr_weight_new(PANGO_WEIGHT_BOLD), span.from, span.to);
            for (std::size_t i = At(int(span.from)); i < At(int(span.to)); ++i) _writing.letters[i].link = links;
            ++links;
            break;
        case Markup::PICTURE:
        case Markup::PLACE: {
            Extra& extra = _extras[At(int(span.from))];
            extra.size = span.kind == Markup::PLACE ? size : extra.size * PICTURE;
            extra.isObject = true;
            extra.isClear = span.kind == Markup::PLACE;
            const PangoRectangle box{0, 0, int(extra.size * span.width * EM * PANGO_SCALE), 0};
            add(pango_attr_shape_new(&box, &box), span.from, span.to);
            break;
        }
        default: break;
        }
    }
    // Korean lines break between words only, also where an ending follows a foreign name, and Japanese ones not within a foreign word; so do others
    // whose words are parted by signs, but not before a last one of a letter or two.
    const auto& letters = _writing.letters;
    const bool isParted = std::ranges::count(letters, WORD_BREAK, &Letter::character) > 0;
    const auto isInWord = [&](std::size_t i) {
        const char32_t character = letters[i].character;
        if (isParted) return character != WORD_BREAK && !g_unichar_isspace(character);
        const GUnicodeScript script = g_unichar_get_script(character);
        return script == G_UNICODE_SCRIPT_HANGUL || script == G_UNICODE_SCRIPT_KATAKANA || character == LONG_VOWEL;
    };
    const auto isSign = [&](std::size_t i) { return i < letters.size() && g_unichar_ispunct(letters[i].character); };
    std::string text = _markup.text;
    for (std::size_t i = 0, to; i < letters.size(); i = to + 1) {
        for (to = i; to < letters.size() && isInWord(to);) ++to;
        const bool isEnding = to > i && i > 0 && g_unichar_get_script(letters[i].character) == G_UNICODE_SCRIPT_HANGUL && g_unichar_isalnum(letters[i - 1].character);
        if (to > i) add(pango_attr_allow_breaks_new(FALSE), letters[i - isEnding].byte, EndOf(to - 1));
        const bool isBeforeLast = to > i && !isSign(to - 1) && (isSign(to + 2) || isSign(to + 3));
        if (isParted && isBeforeLast && letters[to].character == WORD_BREAK) text.replace(letters[to].byte, JOINER.size(), JOINER);
    }
    // A dash between words ends a line and begins none; one that opens speech, as in Spanish, stays with its word.
    const auto isDash = [](char32_t character) { return character == U'–' || character == U'—'; };
    for (std::size_t i = 1; i < letters.size(); ++i) {
        if (letters[i - 1].character != ' ' || !isDash(letters[i].character)) continue;
        const bool opens = i + 1 < letters.size() && !g_unichar_isspace(letters[i + 1].character);
        add(pango_attr_allow_breaks_new(FALSE), letters[opens ? i : i - 1].byte, EndOf(opens ? i + 1 : i));
    }
    pango_layout_set_attributes(&_layout, attributes);
    pango_attr_list_unref(attributes);
    pango_layout_set_text(&_layout, text.c_str(), int(text.size()));
}

bool Typesetter::Fits(float size) {
    pango_layout_set_width(&_layout, _width > 0 ? int(std::min(_width / size * EM * PANGO_SCALE, 1e9f)) : -1);
    _lines.clear();
    _writing.size = {0, 0};
    for (GSList* at = pango_layout_get_lines_readonly(&_layout); at; at = at->next) {
        auto* line = static_cast<PangoLayoutLine*>(at->data);
        PangoRectangle area;
        pango_layout_line_get_extents(line, nullptr, &area);
        float tallest = line->length ? 0 : 1;
        for (std::size_t i = At(line->start_index); i < At(line->start_index + line->length); ++i) tallest = std::max(tallest, _extras[i].size);
        _lines.push_back({float(area.width) / PANGO_SCALE / EM, tallest});
        _writing.size = {std::max(_writing.size.x, _lines.back().x * size), _writing.size.y + tallest * _style.lineHeight * size};
    }
    // A width is rounded on its way through Pango, and words may just fill it.
    return (_room.x <= 0 || _writing.size.x <= _room.x * 1.001f) && (_room.y <= 0 || _writing.size.y <= _room.y * 1.001f);
}

void Typesetter::MakeEven(float size) {
    const std::size_t count = _lines.size();
    float narrow = 0, wide = _room.x;
    for (int i = 0; i < 7; ++i) {
        _width = (narrow + wide) / 2;
        Fits(size);
        (_lines.size() > count ? narrow : wide) = _width;
    }
    _width = wide;
    Fits(size);
}

void Typesetter::Place() {
    const float size = _writing.letterSize, width = std::max(_room.x, _writing.size.x);
    float top = 0;
    int number = 0;
    for (GSList* at = pango_layout_get_lines_readonly(&_layout); at; at = at->next, ++number) {
        const auto* line = static_cast<PangoLayoutLine*>(at->data);
        const Vec2 extent = _lines[std::size_t(number)] * size;
        const float left = (width - extent.x) * _style.align.x, bottom = top - extent.y * _style.lineHeight;
        const float baseline = (top + bottom) / 2 - MIDDLE * extent.y;
        const auto* below = at->next ? static_cast<PangoLayoutLine*>(at->next->data) : nullptr;
        const std::size_t first = At(line->start_index), next = below ? At(below->start_index) : _writing.letters.size();
        _writing.lines.push_back({{{left, bottom}, {left + extent.x, top}}, baseline, int(first), int(next - first)});
        float x = left;
        for (std::size_t i = first; i < next; ++i) {
            _writing.letters[i].line = number;
            _writing.letters[i].baseline = baseline;
            _writing.letters[i].cell = {{left + extent.x, bottom}, {left + extent.x, top}};     // stays so for a line's end
        }
        for (GSList* run = line->runs; run; run = run->next) PlaceRun(*static_cast<PangoGlyphItem*>(run->data), x);
        top = bottom;
    }
    _writing.size.x = width;
    for (std::size_t i = 0; i < _writing.letters.size(); ++i) {
        Letter& letter = _writing.letters[i];
        const bool hasInk = !letter.ink.IsEmpty();
        letter.isVisible = hasInk && !_extras[i].isClear;
        if (!hasInk) letter.ink = letter.cell;
        letter.SetFlat();
    }
}

/// Signs above a letter are shapes of their own in the same cluster: each goes to its own character.
std::size_t Typesetter::LetterOf(const PangoGlyphItem& run, int glyph) const {
    const int *clusters = run.glyphs->log_clusters, cluster = clusters[glyph], count = run.glyphs->num_glyphs;
    int first = glyph, next = glyph;
    while (first > 0 && clusters[first - 1] == cluster) --first;
    while (next < count && clusters[next] == cluster) ++next;
    const std::size_t end = next < count ? At(run.item->offset + clusters[next]) : At(run.item->offset) + std::size_t(run.item->num_chars);
    return std::min(At(run.item->offset + cluster) + std::size_t(glyph - first), end - 1);
}

void Typesetter::PlaceRun(const PangoGlyphItem& run, float& x) {
    const float size = _writing.letterSize, unit = size / EM / PANGO_SCALE;
    Fonts& fonts = The<Fonts>();
    const int font = fonts.NumberOf(run.item->analysis.font);
    const std::size_t first = At(run.item->offset);
    std::vector<int> widths(std::size_t(run.item->num_chars));
    pango_glyph_item_get_logical_widths(const_cast<PangoGlyphItem*>(&run), _markup.text.c_str(), widths.data());
    float left = x;
    for (std::size_t i = 0; i < widths.size(); ++i) {
        Letter& letter = _writing.letters[first + i];
        letter.cell.from.x = left;
        letter.cell.to.x = left += float(widths[i]) * unit;
    }
    for (int i = 0; i < run.glyphs->num_glyphs; ++i) {
        const std::size_t index = LetterOf(run, i);
        const PangoGlyphInfo& glyph = run.glyphs->glyphs[i];
        Letter& letter = _writing.letters[index];
        const Extra& extra = _extras[index];
        const float advance = float(glyph.geometry.width) * unit;
        if (extra.isObject) {
            const float middle = letter.baseline + MIDDLE * size, half = extra.size * size / 2;
            letter.ink = {{x, middle - half}, {x + advance, middle + half}};
        } else if (font < 0 && g_unichar_isgraph(letter.character)) {   // without any font, blocks stand for letters
            letter.ink = {{x + advance * 0.1f, letter.baseline}, {x + advance * 0.9f, letter.baseline + 2 * MIDDLE * size}};
            _writing.marks.push_back({int(index), font, 0, {}, size, false});
        } else if (font >= 0 && glyph.glyph != PANGO_GLYPH_EMPTY) {
            std::uint32_t shape = glyph.glyph;
            if (shape & PANGO_GLYPH_UNKNOWN_FLAG) {
                fonts.Miss(letter.character);
                shape = 0;                                  // a font's own picture for what it lacks
            }
            const float height = extra.size * size;
            const Vec2 pen(x + float(glyph.geometry.x_offset) * unit, letter.baseline - float(glyph.geometry.y_offset) * unit);
            const Box ink = fonts.Ink(font, shape);
            if (!ink.IsEmpty()) {
                const Box box{pen + ink.from * height, pen + ink.to * height};
                letter.ink = letter.ink.IsEmpty() ? box : letter.ink.Join(box);
                _writing.marks.push_back({int(index), font, shape, pen, height, extra.isSlanted});
            }
        }
        x += advance;
    }
}

/// They stand between spaces and word breaks, without the signs around them.
void Typesetter::FindWords() {
    bool isInWord = false;
    for (std::size_t i = 0; i < _writing.letters.size(); ++i) {
        const char32_t character = _writing.letters[i].character;
        if (g_unichar_isspace(character) || character == WORD_BREAK) isInWord = false;
        if (!g_unichar_isalnum(character) && !g_unichar_ismark(character)) continue;
        if (!std::exchange(isInWord, true)) _writing.words.push_back({int(i), 0, {}});
        TextWord& word = _writing.words.back();
        for (std::size_t k = std::size_t(word.first + word.count); k <= i; ++k) _writing.letters[k].word = int(_writing.words.size()) - 1;
        word.count = int(i) + 1 - word.first;
    }
    for (TextWord& word : _writing.words) {
        const std::size_t begin = _writing.letters[std::size_t(word.first)].byte;
        word.text = _markup.text.substr(begin, EndOf(std::size_t(word.first + word.count - 1)) - begin);
    }
}
