// Without colour: what is not found yet, or can't be had today.
uniform float amount = 1.0;

vec4 Look(vec2 at) {
    vec4 color = Picture(at);
    return vec4(mix(color.rgb, vec3(dot(color.rgb, vec3(0.3, 0.59, 0.11))), amount), color.a);
}
