// Flares up in a colour, as strong as that is opaque: what was hit. Unlike a tint it also brightens.
uniform vec4 flash = vec4(1.0, 1.0, 1.0, 0.0);

vec4 Look(vec2 at) {
    vec4 color = Picture(at);
    return vec4(mix(color.rgb, flash.rgb * color.a, flash.a), color.a);
}
