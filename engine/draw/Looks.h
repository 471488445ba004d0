#pragma once
#include "engine/core/Math.h"
#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace draw {

struct Surface;

/// The programs that paint. A look is a small file below assets/looks: a function "vec4 Look(vec2 at)" that gives the colour, multiplied
/// by its opacity, at a place of the picture (shares, from the upper left corner), and the parameters that it takes, with their defaults:
///     uniform float amount = 1.0;
///     uniform sampler2D _SnowTex;
///     vec4 Look(vec2 at) { return mix(Picture(at), texture(_SnowTex, at), amount); }
/// Picture(at) is the surface's own picture, and 'time' the game's seconds.
class Looks {
public:
    Looks();
    ~Looks();
    /// The program for a surface, with its values set, for a target of this size.
    void Use(const Surface& surface, bool isMasked, int width, int height);

private:
    struct Parameter { std::string name; int size; Vec4 standard; };        // size: numbers; 0 for a picture
    struct Look { std::uint32_t programs[2] = {0, 0}; std::vector<Parameter> parameters; };         // unmasked and masked
    const Look& Get(const std::string& name);
    static Look Make(std::string body, const char* head);
    static std::vector<Parameter> TakeParameters(std::string& body);

    Look _plain, _paint;                    // a picture; a colour, where no picture is given
    std::map<std::string, Look> _looks;
    std::uint32_t _clear;                   // stands in for a picture that was not given
};

}
