// Ice that was tapped: up to four cracks, each a star round a point of the picture (counted from the lower left), turned by an angle. Each is
// larger than the last. They are white on thin ice, too.
uniform float tapCount = 0.0;
uniform vec4 uvOffset12 = vec4(0.5);
uniform vec4 uvOffset34 = vec4(0.5);
uniform vec4 rotAngles = vec4(0.0);

const float RAYS = 7.0, REACH = 0.4, WIDTH = 0.03, GROWTH = 0.6, OPAQUE = 0.15, CIRCLE = 6.2831853;

float Crack(highp vec2 way, float turn, float size) {
    way /= size;
    float far = length(way), angle = (atan(way.y, way.x) + turn) / CIRCLE * RAYS;
    float jag = abs(fract(far * 9.0 + floor(angle) * 0.37) - 0.5) * 0.3;
    float reach = REACH * (0.55 + 0.45 * fract(floor(mod(angle, RAYS)) * 0.618));
    float aside = abs(fract(angle) - 0.35 - jag) / RAYS * CIRCLE * far, width = WIDTH * (1.0 - far / reach);
    return far < reach ? 1.0 - smoothstep(width, width + 0.008 / size, aside) : 0.0;
}

vec4 Look(vec2 at) {
    vec4 color = Picture(at);
    vec2 up = vec2(at.x, 1.0 - at.y);
    float crack = 0.0;
    if (tapCount > 0.5) crack = max(crack, Crack(up - uvOffset12.xy, rotAngles.x, 1.0));
    if (tapCount > 1.5) crack = max(crack, Crack(up - uvOffset12.zw, rotAngles.y, 1.0 + GROWTH));
    if (tapCount > 2.5) crack = max(crack, Crack(up - uvOffset34.xy, rotAngles.z, 1.0 + 2.0 * GROWTH));
    if (tapCount > 3.5) crack = max(crack, Crack(up - uvOffset34.zw, rotAngles.w, 1.0 + 3.0 * GROWTH));
    return mix(color, vec4(min(color.a / OPAQUE, 1.0)), crack * 0.9);
}
