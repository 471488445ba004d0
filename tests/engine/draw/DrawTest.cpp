#include "Screen.h"

// Small pictures, drawn and read back.

/// A square of 64 pixels round the picture's middle.
static std::string Square(const std::string& color, const std::string& depth, const std::string& fields = "") {
    return R"({ "position": [32, 32, )" + depth + R"(], "scale": 64, "Sprite": { "art": "square", "color": ")" + color + '"' + fields + " } }";
}

TEST(Draw, OneOrderOverEverything) {
    struct Case { std::string first, second; const char *top, *why; };
    const Case cases[] = {
        {Square("red", "0"), Square("blue", "0"), "#00A6ED", "equal things keep the order of the tree"},
        {Square("red", "1"), Square("blue", "2"), "#E02A3A", "the first is nearer"},
        {Square("red", "2", R"(, "order": 1)"), Square("blue", "1"), "#E02A3A", "order counts before distance"},
        {Square("red", "0", R"(, "order": -5)"), Square("blue", "0", R"(, "order": -6)"), "#E02A3A", "orders may be negative"},
        {Square("red", "0", R"(, "layer": "UI")"), Square("blue", "-1", R"(, "order": 40000)"), "#E02A3A", "the layer counts before order"},
        {Square("red", "0", R"(, "order": 40000)"), Square("blue", "0", R"(, "order": 30000)"), "#E02A3A", "a great order never wraps"},
    };
    for (const auto& [first, second, top, why] : cases) {
        Screen screen;
        screen.Show(first + "," + second);
        EXPECT_EQ(screen.At(32, 32), top) << why;
    }
}
