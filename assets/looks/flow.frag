// A picture that runs through the surface: ink, water, a conveyor belt. Pictures a second, to the right and up.
uniform vec2 speed = vec2(0.35, 0.0);

vec4 Look(vec2 at) {
    return Picture(fract(at + vec2(-speed.x, speed.y) * time));
}
