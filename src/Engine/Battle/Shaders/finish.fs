#include noise.glsl
in vec2 spot;
uniform sampler2D colours, depths;
uniform mat4 toWorld, toScreen;
uniform vec3 haze, sky, eye;
uniform float toGround;
uniform vec3 lamps[32], lampColours[32];
uniform int lampCount;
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
    // The longer the lens, the larger a thing is seen from afar.
    float lens = length(vec3(toScreen[0].y, toScreen[1].y, toScreen[2].y));
    vec2 size = vec2(textureSize(depths, 0));
    for (int i = 0; i < 36; i++) {
        float angle = float(i) * 2.399963, reach = 0.54 * lens * sqrt((float(i) + 0.5) / 36.0) / far;
        vec3 way = placeAt(spot + reach * vec2(cos(angle) * size.y / size.x, sin(angle))) - place;
        hidden += max(0.0, dot(way, normal) - 0.04) / (dot(way, way) + 0.12);
    }
    return 1.0 / (1.0 + hidden * 0.067);
}

// How far in front of the eye a texel's surface lies.
float distanceAt(ivec2 texel) {
    ivec2 size = textureSize(depths, 0);
    texel = clamp(texel, ivec2(0), size - 1);
    vec4 seen = vec4(vec3((vec2(texel) + 0.5) / vec2(size), texelFetch(depths, texel, 0).r) * 2.0 - 1.0, 1.0);
    return 1.0 / dot(vec4(toWorld[0].w, toWorld[1].w, toWorld[2].w, toWorld[3].w), seen);
}

// The dark line around whatever stands before something else, as painted persons have it; soft to both sides.
float outline(ivec2 middle) {
    const ivec2 Around[8] = ivec2[](ivec2(-2, 0), ivec2(-1, 2), ivec2(0, 3), ivec2(2, 2),
        ivec2(3, 1), ivec2(2, -1), ivec2(1, -2), ivec2(-1, -1));
    float here = distanceAt(middle), line = 0.0;
    for (int i = 0; i < 8; i++)
        line += smoothstep(0.22, 0.6, abs(distanceAt(middle + Around[i]) - here));
    return min(1.0, line / 4.0);
}

// Long, low waves, with smaller ones on their backs. They cross each other at an angle, so that no rows are seen.
float swell(vec2 p) {
    vec2 q = vec2(p.x * 0.42, p.y), slant = vec2(0.86, 0.5);
    return grain(vec2(dot(q, slant), dot(q, vec2(-slant.y, slant.x))) * 1.5)
        + 0.6 * grain(vec2(dot(q, slant.yx), dot(q, vec2(-slant.x, slant.y))) * 2.3 + 7.0)
        + 0.25 * grain(q * 5.2 + 3.0);
}

// What water mirrors: the things behind it, and the sky where there are none.
vec3 mirrored(vec3 place) {
    vec2 wave = (vec2(swell(place.xz + vec2(0.1, 0.0)), swell(place.xz + vec2(0.0, 0.1))) - swell(place.xz)) * 10.0;
    vec3 way = reflect(normalize(place - eye), normalize(vec3(wave.x * 0.04, 1.0, wave.y * 0.04)));
    vec3 above = sky * vec3(0.78, 1.0, 1.2) * (0.74 + 0.1 * wave.y + 0.24 * swell(place.xz * 0.3));
    for (float along = 0.1; along < 6.0; along *= 1.2) {
        vec4 seen = toScreen * vec4(place + way * along, 1.0);
        vec3 at = seen.xyz / seen.w * 0.5 + 0.5;
        if (at.y > 1.0)
            break;
        float before = at.z - texture(depths, at.xy).r;
        if (before > 0.0 && distance(placeAt(at.xy), place + way * along) < 0.1 + along * 0.2)
            return mix(texture(colours, at.xy).rgb, above, along / 6.0);
    }
    return above;
}

// The air around a lamp shines, unless something stands before it.
vec3 halos(vec3 way, float far) {
    vec3 shine = vec3(0.0);
    for (int i = 0; i < lampCount; i++) {
        vec3 lamp = lamps[i] - eye;
        float along = dot(lamp, way), aside = dot(lamp, lamp) - along * along;
        shine += lampColours[i] * smoothstep(-0.6, 0.2, far - along) * 0.05 / (0.09 + aside) * smoothstep(4.0, 0.0, aside);
    }
    return shine;
}

// What is pale grows fuller, and there is a little more between light and dark. What is dark already stays as it is, or nobody would be
// seen on it, and what glows is full enough.
vec3 graded(vec3 tone) {
    float bright = dot(tone, vec3(0.3, 0.55, 0.15)), most = max(tone.r, max(tone.g, tone.b));
    float fullness = 1.0 - min(tone.r, min(tone.g, tone.b)) / max(most, 0.01);
    vec3 full = clamp(mix(vec3(bright), tone, 1.0 + 0.26 * smoothstep(0.8, 0.3, fullness)), 0.0, 1.0);
    return mix(full, full * full * (3.0 - 2.0 * full), 0.35 * smoothstep(0.2, 0.45, bright));
}

void main() {
    vec4 base = texture(colours, spot);
    // The last number tells water from land, as scenery.fs writes it, so each texel is read by itself.
    ivec2 first = ivec2(spot * vec2(textureSize(colours, 0)) - 0.5);
    float water = 0.0, sunlit = 0.0;
    for (int i = 0; i < 4; i++) {
        float share = texelFetch(colours, first + ivec2(i % 2, i / 2), 0).a, wet = step(share, 0.5);
        water += wet / 4.0;
        sunlit += (share - 0.51 * (1.0 - wet)) / (0.49 * 4.0);
    }
    vec3 place = placeAt(spot);
    float far = length(place - eye);
    vec3 normal = normalize(cross(dFdx(place), dFdy(place)));
    float open = openness(place, normal, far);
    vec3 tone = base.rgb * mix(vec3(0.42, 0.36, 0.5), vec3(1.0), open) * mix(vec3(1.0), vec3(0.26, 0.22, 0.32), outline(first));
    if (water > 0.0)
        tone = mix(tone, mirrored(place), 0.42 * water);
    tone += halos((place - eye) / far, far);
    // The ground ends 30 to either side and 34 behind the middle: nobody shall see where.
    vec2 end = smoothstep(vec2(24.0), vec2(29.5, 33.5), vec2(abs(place.x), place.z));
    tone = mix(tone, haze, max(0.75 * smoothstep(5.0, 33.0, far - toGround), max(end.x, end.y)));
    vec2 corner = spot - 0.5;
    tone *= 1.0 - 0.45 * smoothstep(0.16, 0.5, dot(corner, corner));
    colour = vec4(graded(tone), sunlit);
    gl_FragDepth = texture(depths, spot).r;
}
