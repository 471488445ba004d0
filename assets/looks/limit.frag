// Only the part inside a rectangle: from the left, from below, to the right, to above.
uniform vec4 _LimitRectUV = vec4(0.0, 0.0, 1.0, 1.0);

vec4 Look(vec2 at) {
    vec2 up = vec2(at.x, 1.0 - at.y);
    bool isInside = all(greaterThanEqual(up, _LimitRectUV.xy)) && all(lessThanEqual(up, _LimitRectUV.zw));
    return isInside ? Picture(at) : vec4(0.0);
}
