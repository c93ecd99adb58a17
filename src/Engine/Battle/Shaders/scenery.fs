in vec3 place;
in vec3 normal;
in vec4 paint;
uniform vec3 sun, sunColour, skyColour, earthColour;
uniform mat4 sunView;
uniform sampler2D shadows;
uniform vec3 lamps[32], lampColours[32];
uniform int lampCount;
out vec4 colour;

float grain(vec2 p) {
    vec2 cell = floor(p), part = fract(p);
    part = part * part * (3.0 - 2.0 * part);
    vec4 n = fract(sin(vec4(0.0, 1.0, 57.0, 58.0) + dot(cell, vec2(1.0, 57.0))) * 43758.5453);
    return mix(mix(n.x, n.y, part.x), mix(n.z, n.w, part.x), part.y);
}

// Share of the sun that reaches a place: many looks around it make the edge soft.
float sunlight(vec3 n) {
    vec3 look = (sunView * vec4(place + n * 0.06, 1.0)).xyz * 0.5 + 0.5;
    float open = 0.0;
    for (int i = 0; i < 32; i++) {
        float angle = float(i) * 2.399963, reach = sqrt(float(i) + 0.5) * 0.00045;
        open += step(look.z - 0.0012, texture(shadows, look.xy + reach * vec2(cos(angle), sin(angle))).r);
    }
    return open / 32.0;
}

void main() {
    vec3 n = normalize(normal);
    float open = sunlight(n);
    float facing = max(dot(n, sun), 0.0);
    vec3 light = 0.72 * mix(earthColour, skyColour, n.y * 0.5 + 0.5) + sunColour * 0.72 * open * mix(facing, smoothstep(0.0, 0.4, facing), 0.5);
    for (int i = 0; i < lampCount; i++) {
        vec3 way = lamps[i] - place;
        light += lampColours[i] * (0.4 + 0.6 * max(dot(n, normalize(way)), 0.0)) * 2.7 / (1.0 + dot(way, way) * 0.8);
    }
    float strokes = 0.9 + 0.13 * grain(place.xz * vec2(9.0, 5.0) + place.y * 3.0) + 0.07 * grain(place.xz * 23.0 + place.y * 11.0);
    colour = vec4(paint.a < 0.25 ? paint.rgb : paint.rgb * light * strokes, open * step(0.0, facing));
}
