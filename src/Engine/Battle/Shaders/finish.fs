in vec2 spot;
uniform sampler2D colours, depths;
uniform mat4 toWorld;
uniform vec3 haze, eye;
out vec4 colour;

// Always the middle of a texel: a pixel of the picture lies between four, and rounding would draw stripes.
vec3 placeAt(vec2 near) {
    vec2 size = vec2(textureSize(depths, 0)), at = (floor(near * size + 0.25) + 0.5) / size;
    vec4 p = toWorld * vec4(vec3(at, texture(depths, at).r) * 2.0 - 1.0, 1.0);
    return p.xyz / p.w;
}

// Darkens hollows: looks around on a spiral for things that rise above the surface.
float openness(vec3 place, vec3 normal, float far) {
    float hidden = 0.0;
    vec2 size = vec2(textureSize(depths, 0));
    for (int i = 0; i < 48; i++) {
        float angle = float(i) * 2.399963, reach = 1.6 * sqrt((float(i) + 0.5) / 48.0) / far;
        vec3 way = placeAt(spot + reach * vec2(cos(angle) * size.y / size.x, sin(angle))) - place;
        hidden += max(0.0, dot(way, normal) - 0.04) / (dot(way, way) + 0.12);
    }
    return 1.0 / (1.0 + hidden * 0.05);
}

void main() {
    vec4 base = texture(colours, spot);
    vec3 place = placeAt(spot);
    float far = length(place - eye);
    vec3 normal = normalize(cross(dFdx(place), dFdy(place)));
    float open = openness(place, normal, far);
    vec2 pixel = 1.0 / vec2(textureSize(colours, 0)) * 2.0;
    float bend = 0.0;
    for (int i = 0; i < 4; i++) {
        vec2 side = i < 2 ? vec2(pixel.x, 0.0) : vec2(0.0, pixel.y);
        bend = max(bend, length(placeAt(spot + (i % 2 == 0 ? side : -side)) - eye) - far);
    }
    vec3 tone = base.rgb * mix(vec3(0.42, 0.36, 0.5), vec3(1.0), open) * (1.0 - 0.5 * smoothstep(0.35, 0.9, bend));
    // The ground ends 30 to either side and 34 behind the middle: nobody shall see where.
    vec2 end = smoothstep(vec2(24.0), vec2(29.5, 33.5), vec2(abs(place.x), place.z));
    tone = mix(tone, haze, max(0.75 * smoothstep(34.0, 62.0, far), max(end.x, end.y)));
    vec2 corner = spot - 0.5;
    tone *= 1.0 - 0.55 * smoothstep(0.16, 0.5, dot(corner, corner));
    colour = vec4(tone, base.a);
    gl_FragDepth = texture(depths, spot).r;
}
