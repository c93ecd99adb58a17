in vec2 spot;
in vec3 onScreen;
uniform sampler2D figures;
uniform vec2 size;
uniform vec4 paint;
uniform int shape;
uniform float opening, fill, time;
out vec4 colour;

const int Circle = 0, Ring = 1, Band = 2, Sector = 3, Line = 4, Range = 5;
const float Turn = 6.2831853, Soft = 0.025, Rim = 0.1;

float below(float limit, float value) {
    return smoothstep(limit + Soft, limit - Soft, value);
}

// How far a point lies inside the shape, in units of the field.
float inside(vec2 p) {
    if (shape == Band || shape == Line) return min(size.x - abs(p.x), size.y - abs(p.y));
    if (shape != Sector) return size.x - length(p);
    vec2 way = p + vec2(size.x, 0.0);
    float toEdge = length(way) * sin(clamp(opening / 2.0 - abs(atan(way.y, way.x)), -1.57, 1.57));
    return min(2.0 * size.x - length(way), toEdge);
}

// Waves that run the way the skill will go.
float waves(vec2 p) {
    float along = shape == Line ? p.x + abs(p.y) * 0.7 : shape == Sector ? length(p + vec2(size.x, 0.0)) : shape == Band ? abs(p.y) : length(p);
    return smoothstep(0.6, 0.95, fract(along * 0.6 - time * 0.8)) * smoothstep(1.0, 0.96, fract(along * 0.6 - time * 0.8));
}

void main() {
    vec2 p = spot * size;
    float depth = inside(p), around = atan(p.x, -p.y) / -Turn + 0.5;
    float rim = below(Rim, depth), body = 0.16 + 0.4 * exp(-depth * 2.4) + 0.2 * waves(p);
    float reach = 1.0 - below(0.0, depth);
    if (shape == Range) {
        rim *= 0.45 + 0.55 * smoothstep(-0.5, -0.3, sin((around + time * 0.01) * Turn * floor(size.x * 6.0)));
        body = 0.05 + 0.25 * exp(-depth * 1.6);
    } else if (shape == Ring) {
        reach *= below(0.2, depth) * step(around, fill) * step(0.001, fill);
        rim = 0.3 * below(0.04, abs(depth - 0.1));
        body = 0.95;
    }
    float cover = reach * max(rim, body) * paint.a;
#ifdef BELOW_FIGURES
    cover *= 1.0 - texture(figures, onScreen.xy / onScreen.z * 0.5 + 0.5).a;
#endif
    colour = vec4(mix(paint.rgb, vec3(1.0), rim * 0.55), 0.85) * cover;
}
