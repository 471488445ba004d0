// What a child has painted, under the lines of the picture.
uniform sampler2D _PaintingTex;

vec4 Look(vec2 at) {
    vec4 lines = Picture(at);
    return lines + texture(_PaintingTex, vec2(at.x, 1.0 - at.y)) * (1.0 - lines.a);
}
