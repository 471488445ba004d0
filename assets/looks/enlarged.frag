// A shape of one colour that has fewer pixels than are shown: its soft edge is as narrow again as a pixel of the screen.
vec4 Look(vec2 at) {
    vec4 color = Picture(at);
    float edge = clamp((color.a - 0.5) / max(fwidth(color.a), 0.001) + 0.5, 0.0, 1.0);
    return color.a > 0.0 ? color / color.a * edge : color;
}
