#include light.glsl
#include noise.glsl
#include surface.glsl
in vec3 place;
in vec3 normal;
in vec4 paint;
in vec3 spot;
flat in vec2 shown;
uniform vec3 backLight, backWay;
uniform float relief;
out vec4 colour;

// The way that the surface faces where its stuff stands that high.
vec3 uneven(vec3 n, float height) {
    vec3 across = dFdx(place), up = dFdy(place);
    vec3 a = cross(up, n), b = cross(n, across);
    float size = dot(across, a);
    return normalize(abs(size) * n - sign(size) * relief * (dFdx(height) * a + dFdy(height) * b));
}

void main() {
    vec3 n = normalize(normal);
    float solid = step(0.25, paint.a);
    vec2 seen = stuff(spot, paint.a);
    n = mix(n, uneven(n, seen.y), solid);
    vec3 tone = lit(n, vec4(paint.rgb * mix(1.0, seen.x, solid), paint.a));
    // What shines behind it draws its edge; near the floor there is less light.
    float edge = smoothstep(0.45, 0.95, 1.0 - max(dot(n, toEye), 0.0));
    tone += solid * edge * (0.25 + 0.75 * max(dot(n, backWay), 0.0)) * backLight;
    tone *= mix(1.0, mix(0.62, 1.0, smoothstep(-0.1, 0.75, spot.y)), solid);
    colour = vec4(tone * shown.y, 1.0);
#ifdef FADING
    colour = min(colour, 1.0) * shown.x;
#endif
}
