#pragma once
#include "engine/core/Math.h"
#include "engine/draw/Region.h"
#include <future>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

namespace draw { struct Studio; }
struct TextStyle;
typedef struct _FcConfig FcConfig;
typedef struct _PangoFont PangoFont;
typedef struct _PangoLayout PangoLayout;

/// The fonts that the game writes with: The<Fonts>(). Only files of the game count, so texts look the same on every machine.
class Fonts {
public:
    /// A language by its name, its tag, and the families that write it in order of preference: each character takes the first that has it.
    struct Language { std::string_view name, tag, families; };
    /// All that the game can write; the first serves for any other.
    static const std::vector<Language>& Languages();

    /// A glyph's picture, and where its pixels stand as seen from the pen.
    struct Shape { draw::Region region; Box pixels; };

    Fonts();
    ~Fonts();

    std::string language;                   ///< that of all texts which name none

    /// Set to the style's language, font and weight, with letters of this size.
    PangoLayout& LayoutFor(const TextStyle& style, float size);
    /// The number of a font that Pango chose; -1 when there is none at all.
    int NumberOf(PangoFont* font);
    /// The box that a glyph draws on, seen from the pen, for letters of size 1.
    Box Ink(int font, std::uint32_t glyph);
    /// Tells the developers once that no font has a character.
    void Miss(char32_t character);
    /// White, for letters that are so many pixels high; 'outline' is the width of a line round it, in pixels.
    const Shape& Draw(draw::Studio& studio, int font, std::uint32_t glyph, float pixels, float outline = 0);

private:
    struct Library;
    struct Face;
    void Open();
    std::future<FcConfig*> _files;  // read beside the game
    std::unique_ptr<Library> _library;
    std::vector<std::unique_ptr<Face>> _faces;
    std::map<std::pair<std::string, int>, int> _numbers;
    std::set<char32_t> _missed;
    std::set<std::string> _asked;           // families that texts named
};
