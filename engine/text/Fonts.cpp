/*
 * Turns the game's font files into Pango layouts, glyph boxes and glyph pictures in a studio's
 * atlas. Another thread starts to read the files in the constructor; the first LayoutFor waits for
 * it and builds the Library, which then owns the Fontconfig data. Pango's fonts become numbers
 * through NumberOf, and Ink and Draw use these as places in _faces, so a glyph needs a number
 * other than -1 first. Boxes and pictures are made once for each key and kept.
 */
#include "Fonts.h"
#include "TextStyle.h"
#include "engine/core/World.h"
#include "engine/draw/Studio.h"
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H
#include FT_TRUETYPE_TABLES_H
#include FT_TRUETYPE_TAGS_H
#include <pango/pangofc-font.h>
#include <pango/pangofc-fontmap.h>
#include <pango/pangoft2.h>

#ifdef __SANITIZE_ADDRESS__
/// Fontconfig writes pointers as distances, which the search for leaks can't follow; a broken OGG file costs libsndfile some bytes.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig\nleak:libvorbis"; }
#endif

/// Read after the language's own, for words of other languages.
static const std::string OTHERS = ",Andika,Noto Sans SC,Noto Sans TC,Rounded Mplus 1c,Jua,Noto Sans Thai";

const std::vector<Fonts::Language>& Fonts::Languages() {
    // A script's own font comes first, or its full stops come from another. Han characters have another shape in each country.
    static const std::vector<Language> ALL = {
        {"English", "en", "Andika"}, {"EnglishAU", "en-au", "Andika"}, {"EnglishGB", "en-gb", "Andika"},
        {"ChineseSimplified", "zh-cn", "Noto Sans SC,Noto Sans TC"}, {"ChineseTraditional", "zh-tw", "Noto Sans TC,Noto Sans SC"},
        {"Danish", "da", "Andika"}, {"Dutch", "nl", "Andika"}, {"Finnish", "fi", "Andika"}, {"French", "fr", "Andika"},
        {"German", "de", "Andika"}, {"Indonesian", "id", "Andika"}, {"Italian", "it", "Andika"}, {"Japanese", "ja", "Rounded Mplus 1c"},
        {"Korean", "ko", "Jua"}, {"Norwegian", "nb", "Andika"}, {"Polish", "pl", "Andika"}, {"Portuguese", "pt-br", "Andika"},
        {"Russian", "ru", "Andika"}, {"Spanish", "es", "Andika"}, {"Swedish", "sv", "Andika"}, {"Thai", "th", "Noto Sans Thai"},
        {"Turkish", "tr", "Andika"}};
    return ALL;
}

// Owns what Pango and FreeType need. There is one layout for all texts, so whoever gets it must be
// done before the next LayoutFor changes it.
struct Fonts::Library {
    FcConfig* config = nullptr;
    PangoFontMap* map = nullptr;
    PangoContext* context = nullptr;
    PangoLayout* layout = nullptr;
    FT_Library types = nullptr;
    FT_Stroker stroker = nullptr;

    // Runs on the other thread and so touches no member of Fonts. A font that can't be added is
    // reported and left out, while the others still load. The caller owns the result.
    static FcConfig* ReadFiles(const Resources& resources) {
        FcConfig* config = FcConfigCreate();
        const auto files = resources.List("fonts", ".ttf");
        if (files.empty()) Log::Error("there are no fonts: texts show blocks", "fonts");
        for (const std::string& file : files)
            if (const auto path = resources.Path(file); path && !FcConfigAppFontAddFile(config, reinterpret_cast<const FcChar8*>(path->c_str())))
                Log::Error("the font is broken", file);
        return config;
    }

    explicit Library(FcConfig* config) : config(config) {
        map = pango_ft2_font_map_new();
        pango_ft2_font_map_set_resolution(PANGO_FT2_FONT_MAP(map), 72, 72);
        pango_fc_font_map_set_config(PANGO_FC_FONT_MAP(map), config);
        // Adding appends to the values a pattern has, so the old one must go first or it would
        // still be the one that counts. Without hinting, widths grow evenly with the size.
        const auto keepShapes = [](FcPattern* pattern, void*) { FcPatternDel(pattern, FC_HINTING); FcPatternAddBool(pattern, FC_HINTING, FcFalse); };
        pango_fc_font_map_set_default_substitute(PANGO_FC_FONT_MAP(map), keepShapes, nullptr, nullptr);
        context = pango_font_map_create_context(map);
        // Letters are placed in units that are scaled later, so places must keep their fractions.
        pango_context_set_round_glyph_positions(context, FALSE);
        layout = pango_layout_new(context);
        FT_Init_FreeType(&types);
        FT_Stroker_New(types, &stroker);
    }
    // The stroker goes before the FreeType library it came from. The faces are gone by now, since
    // _faces is declared after _library and so destroyed before it.
    ~Library() {
        FT_Stroker_Done(stroker);
        FT_Done_FreeType(types);
        g_object_unref(layout);
        g_object_unref(context);
        pango_fc_font_map_set_config(PANGO_FC_FONT_MAP(map), nullptr);      // else it is never freed
        g_object_unref(map);
        FcConfigDestroy(config);
    }
    bool Has(const std::string& family) const {
        FcPattern* wanted = FcPatternBuild(nullptr, FC_FAMILY, FcTypeString, family.c_str(), nullptr);
        FcObjectSet* told = FcObjectSetBuild(FC_FAMILY, nullptr);
        FcFontSet* found = FcFontList(config, wanted, told);
        const bool isThere = found && found->nfont > 0;
        FcFontSetDestroy(found);
        FcObjectSetDestroy(told);
        FcPatternDestroy(wanted);
        return isThere;
    }
};

struct Fonts::Face {
    FT_Face face = nullptr;
    std::unordered_map<std::uint32_t, Box> inks;

    Face(FT_Library types, const std::string& file, int index) { FT_New_Face(types, file.c_str(), index, &face); }
    ~Face() { FT_Done_Face(face); }
    /// Of a file that was cut off FreeType passes over the table with the letters' shapes.
    bool IsWhole() const {
        // With a length of 0 and no buffer FreeType just tells the table's size, so nothing is
        // loaded here. A face that failed to open is null and counts as not whole.
        FT_ULong length = 0;
        return face && !FT_Load_Sfnt_Table(face, TTAG_glyf, 0, nullptr, &length);
    }
};

Fonts::Fonts() : language(World::Get().project.language) {
    // Static, so it happens once however many Fonts are made, and before the thread below begins
    // with Fontconfig.
    [[maybe_unused]] static const bool IS_ALONE = FcConfigSetCurrent(FcConfigCreate());         // else Pango reads the machine's fonts
    // The thread gets its own copy of the resources and needs nothing from World while it runs.
    _files = std::async(std::launch::async, [resources = World::Get().resources] { return Library::ReadFiles(resources); });
}

Fonts::~Fonts() {
    // The future is valid until Open takes its result; from then on the Library destroys the
    // config. Otherwise this waits for the thread and destroys it here.
    if (_files.valid()) FcConfigDestroy(_files.get());      // nobody has written anything
}

void Fonts::Open() {
    // A future gives its result once, so the check is needed for more than speed. Blocks while the
    // files are still being read.
    if (!_library) _library = std::make_unique<Library>(_files.get());
}

PangoLayout& Fonts::LayoutFor(const TextStyle& style, float size) {
    Open();
    const std::string& name = style.language.empty() ? language : style.language;
    const auto& all = Languages();
    const auto found = std::find_if(all.begin(), all.end(), [&](const Language& one) { return one.name == name; });
    const Language& chosen = found == all.end() ? all.front() : *found;
    // The insertion succeeds once for each family, so a missing one is reported once and not for
    // each layout.
    if (!style.font.empty() && _asked.insert(style.font).second && !_library->Has(style.font)) Log::Error("there is no font '" + style.font + "'", "fonts");
    // A German text that asks for "Jua" gets "Jua,Andika" and then OTHERS.
    const std::string families = (style.font.empty() ? "" : style.font + ",") + std::string(chosen.families) + OTHERS;

    pango_context_set_language(_library->context, pango_language_from_string(chosen.tag.data()));
    PangoFontDescription* font = pango_font_description_new();
    pango_font_description_set_family(font, families.c_str());
    pango_font_description_set_weight(font, style.bold ? PANGO_WEIGHT_BOLD : PANGO_WEIGHT_NORMAL);
    // Absolute sizes don't depend on the resolution: 30 becomes 30 * 1024 Pango units.
    pango_font_description_set_absolute_size(font, size * PANGO_SCALE);
    pango_layout_set_font_description(_library->layout, font);
    pango_font_description_free(font);
    return *_library->layout;
}

// Gives each pair of file and index one number, which is its place in _faces. Fonts without a file
// and broken ones give -1.
int Fonts::NumberOf(PangoFont* font) {
    if (!font) return -1;
    FcPattern* pattern = pango_fc_font_get_pattern(PANGO_FC_FONT(font));
    FcChar8* file = nullptr;
    int index = 0;
    if (FcPatternGetString(pattern, FC_FILE, 0, &file) != FcResultMatch) return -1;
    FcPatternGetInteger(pattern, FC_INDEX, 0, &index);
    const auto [found, isNew] = _numbers.try_emplace({reinterpret_cast<const char*>(file), index}, int(_faces.size()));
    if (!isNew) return found->second;
    _faces.push_back(std::make_unique<Face>(_library->types, found->first.first, index));
    if (!_faces.back()->IsWhole()) {
        Log::Error("the font is broken", found->first.first);
        // The broken face stays in _faces, or the numbers of later ones would no longer fit their
        // places. The stored -1 also keeps the error from being told again.
        found->second = -1;
    }
    return found->second;
}

Box Fonts::Ink(int font, std::uint32_t glyph) {
    Face& face = *_faces[std::size_t(font)];
    const auto [found, isNew] = face.inks.try_emplace(glyph);
    // Unscaled metrics are in font units, with y upwards from the baseline. With 1000 units per
    // em, bearings of 50 and 700, width 500 and height 710 give a box from (0.05, -0.01) to (0.55,
    // 0.7). A glyph that fails keeps its default box and isn't tried again.
    if (isNew && !FT_Load_Glyph(face.face, glyph, FT_LOAD_NO_SCALE)) {
        const FT_Glyph_Metrics& metrics = face.face->glyph->metrics;
        const Vec2 from(float(metrics.horiBearingX), float(metrics.horiBearingY - metrics.height));
        const float unit = 1.0f / face.face->units_per_EM;
        found->second = {from * unit, (from + Vec2(float(metrics.width), float(metrics.height))) * unit};
    }
    return found->second;
}

void Fonts::Miss(char32_t character) {
    if (!_missed.insert(character).second) return;
    char text[64];
    std::snprintf(text, sizeof text, "no font has the character U+%04X", unsigned(character));
    Log::Error(text);
}

// The reference stays good while other shapes are added, since an unordered_map doesn't move its
// elements.
const Fonts::Shape& Fonts::Draw(draw::Studio& studio, int font, std::uint32_t glyph, float pixels, float outline) {
    using Shapes = std::unordered_map<std::uint64_t, Shape>;
    // Each studio keeps its own shapes, because their regions lie in its atlas.
    if (!studio.letters) studio.letters = std::make_shared<Shapes>();
    const auto size = std::max(std::lround(pixels * 4), 4l), line = std::lround(outline * 4);          // steps of a quarter pixel
    // From the top: font, 16 bits of glyph, 20 of size, 20 of line. Larger values would run into
    // their neighbours and mix up pictures.
    const auto key = ((std::uint64_t(font) << 16 | glyph) << 20 | std::uint64_t(size)) << 20 | std::uint64_t(line);
    const auto [found, isNew] = static_cast<Shapes*>(studio.letters.get())->try_emplace(key);
    Shape& made = found->second;
    if (!isNew) return made;

    FT_Face face = _faces[std::size_t(font)]->face;
    FT_Glyph shape;
    // FreeType counts 64ths of a pixel, so a quarter is 16: 30 pixels are size 120, then 1920.
    // After a failure the entry stays as it is, so the glyph isn't tried for every picture.
    if (FT_Set_Char_Size(face, 0, size * 16, 72, 72) || FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) return made;
    if (FT_Get_Glyph(face->glyph, &shape)) return made;
    if (line > 0) {
        FT_Stroker_Set(_library->stroker, line * 16, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        // Takes the outer border, which is filled when rendered: letter and line in one piece,
        // over which the letter itself is drawn later.
        FT_Glyph_StrokeBorder(&shape, _library->stroker, false, true);
    }
    if (!FT_Glyph_To_Bitmap(&shape, FT_RENDER_MODE_NORMAL, nullptr, true)) {
        const auto* picture = reinterpret_cast<FT_BitmapGlyph>(shape);
        const FT_Bitmap& bitmap = picture->bitmap;
        // An empty rim keeps the edges of turned letters smooth. White is premultiplied: all four channels hold the coverage.
        constexpr int RIM = draw::Cutout::RIM;
        // One empty pixel on each side belongs to the picture, and RIM more lie around it in the
        // buffer. A bitmap 10 wide gives a width of 12 and a row of 12 + 2 * RIM.
        const int width = int(bitmap.width) + 2, height = int(bitmap.rows) + 2, row = width + 2 * RIM;
        std::vector<std::uint8_t> white(std::size_t(row * (height + 2 * RIM) * 4));
        for (int y = 0; y < height - 2; ++y)
            for (int x = 0; x < width - 2; ++x) std::fill_n(&white[std::size_t(((y + 1 + RIM) * row + x + 1 + RIM) * 4)], 4, bitmap.buffer[y * bitmap.pitch + x]);
        // A blank has no pixels and takes no room in the atlas.
        if (bitmap.width && bitmap.rows) made.region = studio.atlas.Add({std::move(white), width, height, false});
        // The lower left corner, with y upwards. For left 2, top 20 and a bitmap of 10 by 20 it is
        // (1, -1), and the box ends at (13, 21).
        const Vec2 corner(picture->left - 1, picture->top + 1 - height);
        made.pixels = {corner, corner + Vec2(width, height)};
    }
    FT_Done_Glyph(shape);
    return made;
}
