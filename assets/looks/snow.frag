// Snow on a picture, wiped away from above. The border runs on from the progress while the factor goes from 0 to 1.
uniform sampler2D _SnowTex;
uniform float _DissolveProgress = 0.0;
uniform float _DissolveFactor = 0.0;
uniform float _DissolveRim = 0.0;

const float START = 0.05, WAY = 0.15;

vec4 Look(vec2 at) {
    vec4 color = Picture(at), snow = texture(_SnowTex, at) * color.a;
    float border = _DissolveProgress > 0.0 ? _DissolveProgress + START + WAY * _DissolveFactor : 0.0;
    float ragged = 0.5 + 0.25 * sin(at.x * 31.0) + 0.25 * sin(at.x * 73.0 + 1.3);
    return mix(color, snow + color * (1.0 - snow.a), smoothstep(0.0, 0.01, at.y - border + _DissolveRim * ragged));
}
