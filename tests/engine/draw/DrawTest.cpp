/*
 * Draws small scenes given as JSON text and compares single pixels with the colours expected
 * there. A test puts its scene together, often from Square(), hands it to a Screen, changes
 * objects or settings, runs a frame so that the change takes effect, and reads the colour at a
 * point chosen so that one rule decides it. Where colours can't tell enough, the tests compare
 * whole pictures or count quads, textures or particles instead. Screens made with BLIND serve
 * those that need no painted window. Points count from the lower left corner.
 */
#include "Screen.h"
#include "engine/core/Workers.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Particles.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Studio.h"
#include "engine/data/Describe.h"
#include <GLES3/gl3.h>
#include <cstdio>
#include <jpeglib.h>

// Small pictures, drawn and read back.

static const char *RED = "#E02A3A", *BLUE = "#00A6ED", *WHITE = "#FFFFFF";

/// Notes when it comes into the picture and leaves it.
class Watcher : public Component {
public:
    // One entry for each call, so that hearing the same twice in a row shows too.
    std::vector<bool> heard;

private:
    void OnSeen(bool isSeen) override { heard.push_back(isSeen); }
    BOOST_DESCRIBE_CLASS(Watcher, (Component), (), (), ())
};
COMPONENT(Watcher);

/// A square round the picture's middle, or another place.
static std::string Square(const std::string& color, const std::string& fields = "", const std::string& place = "32, 32", int size = 64, const std::string& more = "") {
    // The texts in fields and more are pasted in after a finished value, so they must begin with a
    // comma of their own, as in ', "order": 1'. The place is the bare inside of a list and may
    // have a third number for the depth.
    return R"({ "position": [)" + place + R"(], "scale": )" + std::to_string(size) + R"(, "Sprite": { "art": "square", "color": ")" + color + '"' + fields + " }" + more + " }";
}

TEST(Draw, OneOrderOverEverything) {
    const auto group = [](const std::string& fields, const std::string& inner) {
        return R"({ "SortingGroup": { )" + fields + R"( }, "children": [ )" + inner + " ] }";
    };
    struct Case { std::string first, second; const char *top, *why; };
    // The second thing comes later in the tree and so would lie on top if nothing else counted.
    // That is why all cases but the first expect the first one's red: it can win only by the rule
    // named.
    const Case cases[] = {
        {Square("red"), Square("blue"), BLUE, "equal things keep the order of the tree"},
        {Square("red", "", "32, 32, 1"), Square("blue", "", "32, 32, 2"), RED, "the first is nearer"},
        {Square("red", R"(, "order": 1)", "32, 32, 2"), Square("blue"), RED, "order counts before distance"},
        {Square("red", R"(, "order": -5)"), Square("blue", R"(, "order": -6)"), RED, "orders may be negative"},
        {Square("red", R"(, "layer": "UI")", "32, 32, 5"), Square("blue", R"(, "order": 40000)"), RED, "the layer counts before order"},
        {Square("red", R"(, "order": 40000)"), Square("blue", R"(, "order": 30000)"), RED, "a great order never wraps"},
        {Square("red"), Square("blue", "", "32, 32, -150"), RED, "what lies behind the camera is not seen"},
        {Square("red", R"(, "material": "Front")"), Square("blue", R"(, "layer": "FadeLayer")"), RED, "a material's band counts before the layer"},
        {Square("red", R"(, "order": 1)"), group(R"("order": 0)", Square("blue", R"(, "order": 9)")), RED, "what is in a group is sorted within it"},
        {group(R"("order": 2)", Square("blue", R"(, "order": 1)") + "," + Square("red", R"(, "order": 5)")), Square("blue", R"(, "order": 1)"), RED, "a group stands as one"},
    };
    for (const auto& [first, second, top, why] : cases) {
        Screen screen;
        // The material has to be known before Show() builds the scene that names it.
        screen.world.resources.memory["Front.json"] = R"({ "type": "Material", "band": 1 })";
        screen.Show(first + "," + second);
        EXPECT_EQ(screen.At(32, 32), top) << why;
    }
}

TEST(Draw, EqualThingsLieOverOthersEachInItsPlace) {
    Screen screen;
    std::string things;
    // 48 squares of size 4 stand 8 apart, so none touches another: number 13 stands at (44, 12).
    // Red and half-clear blue alternate, which gives many equal things that may be drawn together
    // without a visible difference.
    for (int i = 0; i < 48; ++i) things += Square(i % 2 ? "blue 0.5" : "red", "", std::to_string(i % 8 * 8 + 4) + ", " + std::to_string(i / 8 * 8 + 4), 4) + ",";
    // These four do overlap. They are 12 wide and 4 apart, covering 26 to 38, 30 to 42, 34 to 46
    // and 38 to 50. Drawing both red ones before both blue ones would tint the point at 36, where
    // the second red one must lie on top.
    screen.Show(things + Square("red", "", "32, 56", 12) + "," + Square("blue 0.5", "", "36, 56", 12) + "," + Square("red", "", "40, 56", 12) + "," + Square("blue 0.5", "", "44, 56", 12));
    EXPECT_EQ(screen.At(27, 56), RED);
    EXPECT_NE(screen.At(32, 56), RED) << "blue shines on it";
    EXPECT_EQ(screen.At(36, 56), RED) << "the second red one lies over the first blue one";
    EXPECT_EQ(screen.At(42, 56), screen.At(32, 56)) << "and under the last one";
}

TEST(Draw, MasksCutByShapeWhereverTheyStand) {
    Screen screen;
    // Left cuts to 8 to 24 across and 24 to 40 up. Inner stands half a unit of 16 further, at (24,
    // 40), and its own square reaches from 16 to 32 and from 32 to 48. What is inside it shows
    // only where both overlap, which is 16 to 24 by 32 to 40. Named isn't below Right in the tree
    // but takes it as a mask by its path, and so shows only from 40 to 56 across.
    screen.Show(R"({ "name": "Left", "position": [16, 32], "scale": 16, "ShapeMask": { "art": "square" }, "children": [ )" + Square("red", "", "0, 0", 4) + R"(,
                     { "name": "Inner", "position": [0.5, 0.5], "ShapeMask": { "art": "square" }, "children": [ )" + Square("blue", "", "0, 0", 4) + R"( ] } ] },
                   { "name": "Right", "position": [48, 32], "scale": 16, "ShapeMask": { "art": "square" } },
                   { "name": "Named", "position": [32, 32], "scale": 64, "Sprite": { "art": "square", "color": "red", "mask": "../Right" } })");
    EXPECT_EQ(screen.At(12, 28), RED);
    EXPECT_EQ(screen.At(20, 36), BLUE) << "a mask in a mask";
    EXPECT_EQ(screen.At(26, 44), WHITE) << "outside of both";
    EXPECT_EQ(screen.At(48, 32), RED);
    EXPECT_EQ(screen.At(34, 32), WHITE);
    screen["Right"].SetActive(false);
    screen.world.Frame();
    EXPECT_EQ(screen.At(34, 32), RED) << "without its mask it is whole";
}

TEST(Draw, AGroupFadesAsOneAndLightIsAdded) {
    Screen screen;
    screen.Show(R"({ "name": "Group", "SortingGroup": { "alpha": 0.5 }, "children": [ )" + Square("red") + "," + Square("ink", "", "48, 32", 32) + "] }");
    // Half red over white: (224 + 255) / 2 is 239, or EF. At 48 the ink covers the red fully
    // within the group before the whole is faded; fading each by itself would let red through.
    EXPECT_EQ(screen.At(8, 32), "#EF949C");
    EXPECT_EQ(screen.At(48, 32), "#988DA0") << "nothing red shines through";
    screen.Show(Square("ink") + "," + Square("blue", R"(, "added": 1)", "48, 32", 32));
    // Added light keeps what lies below and puts its own on top: green is 27 + 166 = 193, or C1,
    // and blue would pass 255 and stops at FF.
    EXPECT_EQ(screen.At(48, 32), "#32C1FF");
}

TEST(Draw, ABarShowsItsShareWithAndWithoutADrawing) {
    for (const char* art : {"", "square"}) {
        Screen screen;
        // The bar fills the canvas, so half of it ends at x = 32, between the two points that are
        // read.
        screen.Show(R"({ "Canvas": {}, "children": [ { "anchor": [0, 0, 1, 1],
                       "Picture": { "shape": "Bar", "filled": 0.5, "color": "red", "art": ")" + std::string(art) + R"(" } } ] })");
        EXPECT_EQ(screen.At(20, 32), RED) << art;
        EXPECT_EQ(screen.At(44, 32), WHITE) << art;
    }
}

TEST(Draw, ACrowdedPictureLooksLikeAnyOther) {
    // What lies behind two halves of a wall can't be seen, but there is so much of it that solid parts are drawn first.
    std::string crowd, things = Square("white", "", "-32, 32", 160, R"(, "rotation": 45)") + "," + Square("sun", "", "96, 32", 128);
    // Twelve large squares at slightly different angles, with order -1 so that the wall covers
    // them. They cost much drawing but must not change a pixel.
    for (int i = 0; i < 12; ++i) crowd += Square("ink", R"(, "order": -1)", "32, 32", 60, R"(, "rotation": )" + std::to_string(i)) + ",";
    // The places come from arithmetic and not from chance, so both pictures get the same things:
    // number 3 stands at (5, 59). Odd ones are mirrored by a negative scale.
    for (int i = 0; i < 12; ++i)
        things += R"(, { "position": [)" + std::to_string(i * 23 % 64) + ", " + std::to_string(i * 41 % 64) + R"(], "rotation": )" + std::to_string(i * 31) + R"(, "scale": [)" +
                  (i % 2 ? "-" : "") + R"(60, 60], "Sprite": { "art": "pictures/)" + (i % 3 ? "panda" : "red-heart") + R"(" } })";
    // Half-clear, added, grouped and masked things depend on what lies under them, so drawing
    // solid parts early must leave their order intact.
    things += "," + Square("sun", "", "12, 32", 20) + "," + Square("blue 0.5", "", "20, 20", 24) + "," + Square("blue", R"(, "added": 1)", "40, 44", 24) + R"(,
        { "position": [44, 16], "SortingGroup": { "alpha": 0.5 }, "children": [ )" + Square("red", "", "0, 0", 20) + "," + Square("ink", "", "4, 4", 20) + R"( ] },
        { "position": [16, 48], "scale": 24, "ShapeMask": { "art": "pictures/star" }, "children": [ )" + Square("red", "", "0, 0", 4) + " ] }";
    draw::Image pictures[2];
    int quads[2];
    for (const int i : {0, 1}) {
        Screen screen;
        screen.Show((i ? crowd : "") + things);
        pictures[i] = The<Stage>().Picture();
        quads[i] = The<Stage>().Studio()->renderer.costs.quads;
    }
    // The crowd itself is 12 squares. A difference of more than 24 quads can't come from them at
    // one quad each, so this makes sure that the other way of drawing was really taken.
    EXPECT_GT(quads[1], quads[0] + 24) << "the solid parts were drawn by themselves";
    int different = 0;
    // Bytes are compared one by one, and a difference of up to 8 out of 255 is let pass.
    for (std::size_t i = 0; i < pictures[0].pixels.size(); ++i) different += std::abs(pictures[0].pixels[i] - pictures[1].pixels[i]) > 8;    // edges are sampled a little beside
    EXPECT_EQ(different, 0);
}

TEST(Draw, CamerasSeeTheirLayersAndPlaces) {
    Screen screen;
    // Corner draws after the main camera, into the upper right quarter, pixels 32 to 64. It sees
    // the UI layer alone, so the red square is missing there and its background shows round the
    // blue one.
    screen.Show(Square("red") + R"(, { "name": "Extra", "layer": "UI", "position": [32, 32, -1], "scale": 32, "Sprite": { "art": "square", "color": "blue" } },
        { "name": "Corner", "position": [32, 32, -50], "Camera": { "depth": 1, "size": 100, "view": [0.5, 0.5, 1, 1], "layers": ["UI"], "background": "sun" } })");
    EXPECT_EQ(screen.At(32, 20), BLUE);
    EXPECT_EQ(screen.At(60, 60), "#FCD53F");
    EXPECT_EQ(screen.At(48, 48), BLUE) << "in the middle of the small camera";

    // A picture on demand, with what was changed in the same call.
    Camera& camera = *screen["Camera"].Get<Camera>();
    // Extra now reaches from -16 to 16, so x = 5 lies in it and x = 40 doesn't. No frame runs
    // before Picture(), which must take up these changes by itself, even from a camera that is
    // switched off.
    screen["Extra"].position.x = 0;
    camera.SetEnabled(false);
    camera.layers = screen["Corner"].Get<Camera>()->layers;
    // A clear background has to stay clear in the picture: alpha is 0 beside the square and 255 on
    // it.
    camera.background = {0, 0, 0, 0};
    const auto picture = camera.Picture();
    EXPECT_EQ(screen.ColorOf(picture->Pixels(), 5, 32), BLUE);
    EXPECT_EQ(picture->Pixels().At(5, 32)[3], 255);
    EXPECT_EQ(picture->Pixels().At(40, 32)[3], 0);
}

TEST(Draw, WhatTurnsBeforeAFlatCameraCanHaveDepth) {
    Screen screen;
    // Without depth the turned square would be half as wide, 24 to 40 across and 16 to 48 up. With
    // it the near edge on the right grows beyond that, so (42, 52) is covered, and the far edge
    // shrinks, so (28, 52) is free.
    screen.Show(R"({ "position": [32, 32], "scale": 32, "Perspective": { "distance": 1 }, "children": [ { "rotation": [0, 60, 0], "Sprite": { "art": "square", "color": "red" } } ] })");
    EXPECT_EQ(screen.At(42, 52), RED) << "the near edge is higher";
    EXPECT_EQ(screen.At(28, 40), RED);
    EXPECT_EQ(screen.At(28, 52), WHITE);
}

TEST(Draw, CamerasLeadFromPixelsToTheWorldAndBack) {
    Screen screen(Screen::BLIND);
    screen.Show("{}");
    Camera& camera = *screen["Camera"].Get<Camera>();
    // A flat camera looks along the same direction from wherever the ray starts, and the fraction
    // of the pixel must survive.
    const Ray ray = camera.RayAt({10.3f, 50.7f});
    EXPECT_EQ(ray.direction, Vec3(0, 0, 1)) << "exactly";
    EXPECT_NEAR(ray.from.x, 10.3f, 1e-4);
    for (const bool isPerspective : {false, true}) {
        camera.isPerspective = isPerspective;
        // Turning about all three axes shows mistakes that would cancel out with a straight
        // camera. The depth given to ToWorld() comes back as z.
        camera.Object().rotation = Angles(20, 30, 40);
        const Vec3 there = camera.ToWorld({10, 50}, 7), back = camera.ToScreen(there);
        EXPECT_NEAR(back.x, 10, 1e-2);
        EXPECT_NEAR(back.y, 50, 1e-2);
        EXPECT_NEAR(back.z, 7, 1e-3);
    }
}

/// A file as a phone's camera writes it.
static std::string Jpeg(const draw::Image& image, bool isProgressive = false) {
    jpeg_compress_struct file{};
    jpeg_error_mgr errors;
    file.err = jpeg_std_error(&errors);
    jpeg_create_compress(&file);
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    // The library allocates this buffer and sets bytes and size. They are final after
    // jpeg_finish_compress(), and the caller has to free the memory.
    jpeg_mem_dest(&file, &bytes, &size);
    file.image_width = JDIMENSION(image.width);
    file.image_height = JDIMENSION(image.height);
    file.input_components = 4;
    file.in_color_space = JCS_EXT_RGBA;
    // The defaults depend on the input's colour space, so that must be set before. The progression
    // changes these defaults and must come after.
    jpeg_set_defaults(&file);
    if (isProgressive) jpeg_simple_progression(&file);
    jpeg_start_compress(&file, TRUE);
    // The file wants the top row first, while an Image keeps the lowest row first, so the rows are
    // written backwards.
    for (int y = image.height - 1; y >= 0; --y) {
        // The library asks for rows that aren't const but only reads them while compressing.
        JSAMPROW row = const_cast<JSAMPROW>(image.At(0, y));
        jpeg_write_scanlines(&file, &row, 1);
    }
    jpeg_finish_compress(&file);
    jpeg_destroy_compress(&file);
    const std::string written(reinterpret_cast<char*>(bytes), size);
    std::free(bytes);
    return written;
}

TEST(Draw, TexturesArePaintedAndSaved) {
    Screen screen;
    screen.Show(R"({ "name": "Paper", "position": [32, 32], "scale": 100, "Sprite": {} })");
    Texture paper(8, 8);
    Sprite& sprite = *screen["Paper"].Get<Sprite>();
    // The sprite shares the picture with paper: what is painted on paper later must show on the
    // sprite.
    sprite.texture = paper;
    // The area from {x, y} up to but not including {x + 1, y + 1} is one pixel. What Paint()
    // returns is still addressed by places in the whole picture.
    const auto paint = [&](int x, int y, std::array<std::uint8_t, 4> color) { std::copy(color.begin(), color.end(), paper.Paint({x, y}, {x + 1, y + 1}).At(x, y)); };
    paint(0, 0, {255, 0, 0, 255});
    screen.world.Frame();
    // At scale 100 a pixel is one unit wide here, so the 8 pixels reach from 28 to 36 and pixel
    // (0, 0) lies at (28, 28).
    EXPECT_EQ(screen.At(28, 28), "#FF0000") << "the lowest row comes first";
    EXPECT_EQ(screen.At(30, 30), WHITE) << "clear";
    paint(7, 7, {255, 255, 255, 255});
    paint(4, 4, {0, 0, 255, 128});
    screen.world.Frame();
    // Blue with alpha 128 lets 127 of the white through, and 127 is 7F.
    EXPECT_EQ(screen.At(32, 32), "#7F7FFF");

    const draw::Image again = draw::Image::FromFile(paper.Pixels().ToPng());
    EXPECT_EQ(again.pixels, paper.Pixels().pixels);
    draw::Image photo(16, 16);
    // 16 pixels by 8 rows by 4 bytes are the lower half, filled with white. The upper half stays
    // zero, which is clear black here and solid black once read from the JPEG. The limits below
    // leave room for the loss in compression.
    std::fill(photo.pixels.begin(), photo.pixels.begin() + 16 * 8 * 4, std::uint8_t(255));
    const std::string jpeg = Jpeg(photo);
    const draw::Image read = draw::Image::FromFile(jpeg);
    ASSERT_EQ(read.width, 16);
    EXPECT_GT(read.At(8, 2)[0], 240) << "the lower half is white";
    EXPECT_LT(read.At(8, 13)[0], 15);
    EXPECT_EQ(read.At(8, 13)[3], 255);

    // A file cut short, a text and a broken header must each give an empty image, not a
    // half-filled one.
    EXPECT_TRUE(draw::Image::FromFile(jpeg.substr(0, 100)).IsEmpty());
    EXPECT_TRUE(draw::Image::FromFile("no picture").IsEmpty());
    EXPECT_TRUE(draw::Image::FromFile(paper.Pixels().ToPng().substr(0, 70)).IsEmpty());
    EXPECT_TRUE(draw::Image::FromFile("\xff\xd8\xff broken").IsEmpty());

    // FF DA begins a scan, so last runs from the final scan to the end of the file, including the
    // two bytes that mark the end.
    const std::string steps = Jpeg(photo, true), last = steps.substr(steps.rfind("\xff\xda"));
    std::string endless = steps;
    // The final scan, without the end mark, is put in 1000 times more. The file stays small while
    // decoding would go over the whole picture again for each scan.
    for (int i = 0; i < 1000; ++i) endless.insert(steps.size() - last.size(), last, 0, last.size() - 2);
    EXPECT_FALSE(draw::Image::FromFile(steps).IsEmpty());
    EXPECT_TRUE(draw::Image::FromFile(endless).IsEmpty()) << "a large one would take hours";
}

TEST(Draw, MaterialsAreSharedUntilTheyAreChanged) {
    Screen screen;
    screen.world.resources.memory["Tinted.json"] = R"({ "type": "Material", "values": { "_Color": "red" } })";
    const auto square = [](const char* place) { return Square("white", R"(, "material": "Tinted")", place, 32); };
    screen.Show(R"({ "name": "A", "children": [)" + square("16, 32") + R"(] }, { "name": "B", "children": [)" + square("48, 32") + "] }");
    // A reference is returned, as Set() below has to change the object's own use of the material
    // and not a copy.
    const auto material = [&](const char* name) -> MaterialUse& { return screen[name].GetBelow<Drawable>()->material; };
    EXPECT_EQ(material("A").Get(), material("B").Get());
    // The change gives A a material of its own. B must keep the shared one and stay red.
    material("A").Set("_Color", Color{0, 0, 0, 1});
    screen.world.Frame();
    EXPECT_EQ(screen.At(16, 32), "#000000");
    EXPECT_EQ(screen.At(48, 32), RED);
}

TEST(Draw, EveryLookPaints) {
    Screen screen;
    for (const std::string& file : screen.world.resources.List("looks", ".frag")) {
        // The names look like "looks/Name.frag": 6 letters before and 5 behind are cut off, 11
        // together.
        const std::string name = file.substr(6, file.size() - 11);
        screen.world.resources.memory[name + ".json"] = R"({ "type": "Material", "look": ")" + name + "\" }";
        // The square stands inside a mask, so each look has to work when cut as well.
        screen.Show(R"({ "position": [32, 32], "scale": 64, "ShapeMask": { "art": "square" }, "children": [ { "Sprite": { "art": "square", "color": "red", "material": ")" + name + "\" } } ] }");
        // Complaints end up in said, so a look that can't be built shows here by name, even if
        // something was painted.
        EXPECT_EQ(screen.said, std::vector<std::string>()) << name;
        EXPECT_NE(screen.At(30, 30), WHITE) << name;
    }
}

TEST(Draw, WhatIsMissingShowsAStandIn) {
    Screen screen;
    // The drawing breaks off in the middle of an attribute, so it is found but can't be read;
    // "nowhere" isn't found at all.
    screen.world.resources.memory["art/broken.svg"] = "<svg viewBox='0 0 100 100'><path d=";
    for (const char* art : {"nowhere", "broken"}) {
        screen.said.clear();
        screen.Show(R"({ "position": [32, 32], "scale": 64, "Sprite": { "art": ")" + std::string(art) + "\" } }");
        screen.world.Frame();
        EXPECT_EQ(screen.At(10, 32), "#F92F60");
        // One message is allowed although a second frame was drawn, and it must name the drawing.
        ASSERT_EQ(screen.said.size(), 1u);
        EXPECT_NE(screen.said[0].find(art), std::string::npos);
    }
}

TEST(Draw, ALargePatternIsMoreThanOneColour) {
    Screen screen;
    std::string stripes;
    // Sixteen red stripes, 50 wide and 100 apart, over blue. The drawing's middle, 800, lies at x
    // = 32, and at scale 32 a hundred of its units are 32 pixels: red from 32 to 48, then blue up
    // to 64.
    for (int i = 0; i < 16; ++i) stripes += "M" + std::to_string(i * 100) + " 0h50v1600h-50z";
    screen.world.resources.memory["art/stripes.svg"] =
        "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 1600 1600'><path d='M0 0h1600v1600H0z' fill='#00A6ED'/><path d='" + stripes + "' fill='#E02A3A'/></svg>";
    screen.Show(R"({ "position": [32, 32], "scale": 32, "Sprite": { "art": "stripes" } })");
    EXPECT_EQ(screen.At(40, 32), RED);
    EXPECT_EQ(screen.At(56, 32), BLUE);
}

TEST(Draw, AFilterCantHoldUpTheGame) {
    Screen screen;
    // Two billion octaves of noise would keep the painter busy without end. The filter's names
    // carry a prefix, which means the same in XML, so looking for the plain name wouldn't find it.
    // The shape itself must still appear, without the filter.
    screen.world.resources.memory["art/endless.svg"] = "<svg xmlns='http://www.w3.org/2000/svg' xmlns:s='http://www.w3.org/2000/svg' viewBox='0 0 100 100'><s:filter id='f'>"
        "<s:feTurbulence baseFrequency='0.5' numOctaves='2000000000'/></s:filter><path d='M0 0h100v100H0z' fill='#E02A3A' filter='url(#f)'/></svg>";
    screen.Show(R"({ "position": [32, 32], "scale": 64, "Sprite": { "art": "endless" } })");
    EXPECT_EQ(screen.At(32, 32), RED);
}

TEST(Draw, NeighboursGoOnAboveTheStageEachInItsPlace) {
    Screen screen;
    screen.world.resources.memory["art/tile.svg"] = "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 3200 1600'><path d='M0 0h1600v1600H0z' fill='#f00'/><path d='M1600 0h1600v1600H1600z' fill='#00f'/></svg>";
    screen.Show(R"({ "position": [16, 32], "Sprite": { "art": "tile" } }, { "position": [48, 32], "Sprite": { "art": "tile" } },
        { "position": [44, 44], "scale": 1, "Sprite": { "art": "square", "color": "blue", "order": 1 } })");
    const auto camera = screen["Camera"].Get<Camera>();
    // Size and width are half of what they span: the stage is 32 units wide and 16 high. In 64
    // pixels that makes 2 pixels a unit, so the stage takes rows 16 to 48. The tiles are exactly
    // as high as the stage, and they meet at x = 32.
    camera->size = 8;
    camera->width = 16;                                                 // the other half of the window lies beyond the stage
    screen.world.Frame();
    // Rows 8 and 56 lie below and above the tiles. There each has to go on with the colour of its
    // nearer half: blue from the left tile, red from the right one.
    for (const int y : {8, 32, 56}) {
        EXPECT_EQ(Screen::At(16, y), "#0000FF") << y;
        EXPECT_EQ(Screen::At(48, y), "#FF0000") << y;
    }
    // The small square at (44, 44) lands on pixel 56. Six pixels above it the tile's red must go
    // on, not the square's blue.
    EXPECT_EQ(Screen::At(56, 56), BLUE);
    EXPECT_EQ(Screen::At(56, 62), "#FF0000") << "what stands out there is no scenery";
}

TEST(Draw, AThingHigherThanTheStageThatStandsLowLeavesTheSkyFree) {
    Screen screen;
    screen.world.resources.memory["art/worm.svg"] = "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 400 2000'><path d='M0 0h400v2000H0z' fill='#f00'/></svg>";
    // The worm is 20 units high, more than the stage's 16, but stands from 8 to 28. Its top is
    // below the stage's upper edge at 40, so it must not be continued upward like scenery.
    screen.Show(R"({ "position": [32, 18], "Sprite": { "art": "worm" } })");
    const auto camera = screen["Camera"].Get<Camera>();
    camera->size = 8;
    camera->width = 16;
    screen.world.Frame();
    EXPECT_EQ(Screen::At(32, 18), "#FF0000");
    EXPECT_EQ(Screen::At(32, 56), WHITE);
}

TEST(Draw, WhatOutlivesItsSceneKeepsItsPicture) {
    Screen screen;
    screen.Show(R"({ "name": "Apple", "position": [16, 32], "scale": 100, "Sprite": { "art": "pictures/red-apple" } })");
    const std::string red = screen.At(16, 28);
    // Hung under the root, the apple survives the next Show(), which replaces the scene it came
    // from.
    screen["Apple"].SetParent(screen.world.Root(), Keep::WorldPlace);
    // The new scenes bring other drawings and also the apple's own, so neither making room nor
    // loading it again may disturb the one still in use.
    for (const char* art : {"pictures/green-apple", "pictures/red-apple", "pictures/frog"}) {
        screen.Show(R"({ "position": [48, 32], "scale": 100, "Sprite": { "art": ")" + std::string(art) + "\" } }");
        // Several frames are run because a drawing might be put away some time after its scene has
        // gone.
        for (int i = 0; i < 5; ++i) {
            EXPECT_EQ(screen.At(16, 28), red) << art;
            EXPECT_NE(screen.At(48, 28), WHITE) << art;
            screen.world.Frame();
        }
    }
}

TEST(Draw, AWindowThatWasPulledLargerAndSmallerLeavesNoDrawingsBehind) {
    Screen screen;
    screen.Show(Square("blue"));
    const auto isThere = [](float pixels) {                 // else it comes back as a wish
        draw::VectorArt& art = The<Stage>().Studio()->art;
        // Earlier wishes are collected first, so that HasWishes() answers for the Get() that
        // follows.
        art.CollectWishes();
        art.Get("square", pixels);
        return !art.HasWishes();
    };
    for (const float size : {100.0f, 400.0f}) {
        The<Stage>().size = Vec2(size);
        for (int i = 0; i < 5; ++i) {
            // Drawings are made by the workers. Waiting for them before the frame keeps the result
            // from depending on their speed.
            The<Workers>().Finish();
            screen.world.Frame();
        }
        EXPECT_TRUE(isThere(size)) << size;
    }
    // The window went from 100 to 400, so the drawing for the smaller size must have been dropped.
    EXPECT_FALSE(isThere(100));
}

TEST(Draw, ScenesOfWhichPicturesAreTakenLeaveNoTexturesBehind) {
    Screen screen(Screen::BLIND);
    The<Stage>().isUnwatched = true;
    const auto textures = [&](const std::string& art) {     // so large that it has one of its own
        screen.Show(R"({ "position": [32, 32], "scale": 3000, "Sprite": { "art": "pictures/)" + art + "\" } }");
        for (int i = 0; i < 3; ++i) {
            The<Stage>().Picture();
            screen.world.Frame();
        }
        int count = 0;
        // glIsTexture() gives 1 for a name that is a texture, so the sum over the names is the
        // number alive.
        for (GLuint name = 1; name < 1000; ++name) count += glIsTexture(name);
        return count;
    };
    // Two scenes are shown before counting, so that textures made once and kept are already there.
    // From then on the number must stay the same from scene to scene.
    for (const char* art : {"frog", "red-apple"}) textures(art);
    const int usual = textures("green-apple");
    for (const char* art : {"teddy-bear", "star", "drum"}) EXPECT_EQ(textures(art), usual) << art;
}

TEST(Draw, TheSamePictureTwice) {
    // Each take builds a Screen of its own, so particles, clock and drawings start from the same
    // state. The pixels must be equal to the byte, with no tolerance as in the crowded picture.
    const auto take = [] {
        Screen screen;
        screen.Show(R"({ "position": [32, 32], "scale": 100, "rotation": 20, "Sprite": { "art": "pictures/red-apple" } },
                       { "position": [20, 20], "scale": 50, "rotation": 50, "Sprite": { "art": "pictures/teddy-bear" } },
                       { "position": [32, 10], "Particles": { "rate": 200, "speed": [20, 60], "size": [4, 9], "art": ["pictures/star", "shapes/disc"] } })");
        for (int i = 0; i < 20; ++i) screen.world.Frame();
        return The<Stage>().Picture().pixels;
    };
    EXPECT_EQ(take(), take());
}

TEST(Draw, ThingsKnowThatTheyAreSeenEvenWhereNothingIsPainted) {
    for (const auto kind : {Screen::PAINTED, Screen::BLIND}) {
        Screen screen(kind);
        screen.Show(R"({ "name": "Ball", "position": [32, 32], "scale": 8, "Sprite": { "art": "square" }, "Watcher": {} })");
        // A few frames are run after a change so that the answer has settled.
        const auto pass = [&] { for (int i = 0; i < 3; ++i) screen.world.Frame(); };
        Sprite& ball = *screen["Ball"].Get<Sprite>();
        const Watcher& watcher = *screen["Ball"].Get<Watcher>();
        EXPECT_TRUE(ball.IsSeen());
        // The ball is 8 wide, so at 90 it is fully outside the 64 units of the picture, and at 60
        // it is inside again.
        ball.Object().position.x = 90;
        pass();
        EXPECT_FALSE(ball.IsSeen());
        ball.Object().position.x = 60;
        pass();
        ball.Object().SetActive(false);
        pass();
        EXPECT_FALSE(ball.IsSeen());
        ball.Object().SetActive(true);
        pass();
        // In order: shown at first, gone at 90, back at 60, then switched on again. Switching off
        // makes IsSeen() false but is not reported, so two trues follow each other.
        EXPECT_EQ(watcher.heard, (std::vector<bool>{true, false, true, true})) << "the inactive hear nothing";
    }
}

TEST(Draw, ParticlesPlayStopAndLiveOn) {
    Screen screen(Screen::BLIND);
    // Three rockets start at 0.1 and live 0.3 seconds, so they end at about 0.4. Each then sets
    // off the burst of 5 in Sparks, which makes 15, and these are gone at about 0.6.
    screen.Show(R"({ "name": "Rocket", "position": [32, 32], "Particles": { "playsAtOnce": false, "duration": 0.5, "bursts": [ { "at": 0.1, "count": 3 } ], "life": 0.3, "atEnd": ["Sparks"] },
                     "children": [ { "name": "Sparks", "Particles": { "playsAtOnce": false, "bursts": [ { "count": 5 } ], "life": 0.2 } } ] })");
    Particles &rocket = *screen["Rocket"].Get<Particles>(), &sparks = *screen["Rocket/Sparks"].Get<Particles>();
    EXPECT_FALSE(rocket.IsAlive());
    rocket.Play();
    // Sixty frames are a second. Adding 0.5 rounds to the nearest count, so a product just under a
    // whole number loses no frame.
    const auto pass = [&](double seconds) { for (int i = 0; i < int(seconds * 60 + 0.5); ++i) screen.world.Frame(); };
    pass(0.2);
    EXPECT_EQ(rocket.Count(), 3);
    EXPECT_TRUE(rocket.IsPlaying());
    rocket.Stop();
    EXPECT_FALSE(rocket.IsPlaying());
    EXPECT_TRUE(rocket.IsAlive()) << "what flies lives on";
    // This leads to 0.45 seconds, after the rockets' end and before that of the sparks. Stopping
    // at 0.2 must not keep the sparks from coming.
    pass(0.25);
    EXPECT_EQ(rocket.Count(), 0);
    EXPECT_EQ(sparks.Count(), 15);
    pass(0.3);
    EXPECT_FALSE(rocket.IsAlive());
}
