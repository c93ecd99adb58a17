// Unevenness in space, from 0 to 1: two levels of the flat one.
float grain(vec3 p) {
    float level = floor(p.z), part = p.z - level;
    part = part * part * (3.0 - 2.0 * part);
    return mix(grain(p.xy + level * vec2(17.3, 31.7)), grain(p.xy + (level + 1.0) * vec2(17.3, 31.7)), part);
}

// What a surface shows of its stuff from near: x multiplies its colour, y says how high it stands there.
vec2 stuff(vec3 spot, float finish) {
    float fine = grain(spot * 19.0), wide = grain(spot * 4.3);
    if (finish < 0.75)
        return vec2(0.94 + 0.12 * grain(spot * vec3(5.0, 60.0, 5.0)), 0.25 * wide);
    if (finish < 0.83)
        return vec2(0.9 + 0.2 * fine, 0.3 * fine);
    if (finish < 0.86) {
        float crack = smoothstep(0.0, 0.05, abs(grain(spot * 2.6 + 3.0) - 0.5));
        return vec2((0.78 + 0.24 * wide + 0.16 * fine) * mix(0.62, 1.0, crack), 0.9 * wide + 0.5 * fine + 0.5 * crack);
    }
    if (finish < 0.89) {
        float streak = grain(vec3(spot.x * 21.0 + 2.0 * wide, spot.y * 1.7, spot.z * 21.0));
        float seam = smoothstep(0.0, 0.045, abs(fract(spot.x * 2.3 + 0.5) - 0.5));
        return vec2((0.76 + 0.34 * streak + 0.08 * fine) * mix(0.6, 1.0, seam), 0.6 * streak + 0.7 * seam);
    }
    if (finish < 0.95) {
        float weave = sin(spot.x * 88.0 + spot.z * 40.0) * sin(spot.y * 88.0);
        return vec2(0.9 + 0.14 * wide + 0.05 * weave, 1.3 * grain(spot * vec3(5.0, 1.3, 5.0)) + 0.05 * weave);
    }
    return vec2(0.92 + 0.12 * wide + 0.06 * fine, 0.3 * wide + 0.12 * fine);
}
