#include noise.glsl
in vec3 place;
in vec3 normal;
in vec4 paint;
in float dryness;
uniform vec3 sun, sunColour, skyColour, earthColour;
uniform mat4 sunView;
uniform sampler2D shadows;
uniform vec3 lamps[32], lampColours[32];
uniform int lampCount;
uniform float dullness;
out vec4 colour;

// Share of the sun that reaches a place: many looks around it make the edge soft.
float sunlight(vec3 n) {
    vec3 look = (sunView * vec4(place + n * 0.06, 1.0)).xyz * 0.5 + 0.5;
    float open = 0.0;
    for (int i = 0; i < 20; i++) {
        float angle = float(i) * 2.399963, reach = sqrt(float(i) + 0.5) * 0.00057;
        open += step(look.z - 0.0012, texture(shadows, look.xy + reach * vec2(cos(angle), sin(angle))).r);
    }
    return open / 20.0;
}

// Lamplight fades to nothing at the end of its reach, and never blinds.
vec3 lamplight(vec3 n) {
    const float Reach = 5.5;
    vec3 light = vec3(0.0);
    for (int i = 0; i < lampCount; i++) {
        vec3 way = lamps[i] - place;
        float far = dot(way, way), end = max(0.0, 1.0 - far / (Reach * Reach));
        light += lampColours[i] * (0.45 + 0.55 * max(dot(n, way) * inversesqrt(far), 0.0)) * end * end / (0.44 + 0.22 * far);
    }
    return light / (1.0 + 0.45 * max(light.r, max(light.g, light.b)));
}

void main() {
    vec3 n = normalize(normal);
    float open = sunlight(n);
    float facing = max(dot(n, sun), 0.0);
    vec3 light = 0.72 * mix(earthColour, skyColour, n.y * 0.5 + 0.5) + sunColour * 0.72 * open * mix(facing, smoothstep(0.0, 0.4, facing), 0.5);
    // Stone is rough, and wood has its grain along the trunk.
    bool stone = paint.a > 0.83 && paint.a < 0.86, wood = paint.a > 0.86 && paint.a < 0.89;
    vec2 wide = wood ? vec2(19.0 * (place.x + place.z), 1.7 * place.y) : place.xz * vec2(9.0, 5.0) + place.y * 3.0;
    float rough = wood ? 2.4 : stone ? 1.6 : 1.0;
    float strokes = 1.0 + rough * (0.13 * grain(wide) + 0.07 * grain(place.xz * 23.0 + place.y * 11.0) - 0.1);

    // Ground grows dark where it is damp. Water shows what lies below it, the less the deeper, and has a pale edge.
    float depth = 1.0 - dryness, water = step(0.5, depth);
    float edge = water * smoothstep(0.55, 0.505, depth + 0.03 * grain(place.xz * 6.0));
    vec3 body = paint.rgb * mix(strokes * (1.0 - 0.3 * smoothstep(0.34, 0.5, depth)), mix(0.7, 0.82, smoothstep(0.5, 0.9, depth)), water);
    body = mix(body, vec3(0.85, 0.92, 0.95), 0.5 * edge);
    // In little light colours fade, and a lamp's own shows on all that it reaches.
    vec3 grey = vec3(dot(body, vec3(0.35, 0.45, 0.2)));
    vec3 tone = mix(body, grey, dullness) * light + mix(body, grey, 0.7) * lamplight(n);
    // What glows may cool down from here to there, as embers do: first it turns red.
    float heat = smoothstep(0.46, 0.1, paint.a);
    vec3 glow = paint.rgb * mix(vec3(1.0, 0.5, 0.3), vec3(1.0), smoothstep(0.3, 0.9, heat));
    // The last number has what the sun gives, and is above a half on land; finish.fs takes the two apart.
    colour = vec4(mix(tone, glow, heat), 0.49 * open * step(0.0, facing) + 0.51 * (1.0 - water));
}
