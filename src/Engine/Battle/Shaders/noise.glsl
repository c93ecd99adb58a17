// Smooth unevenness from 0 to 1.
float grain(vec2 p) {
    vec2 cell = floor(p), part = fract(p);
    part = part * part * (3.0 - 2.0 * part);
    vec4 n = fract(sin(vec4(0.0, 1.0, 57.0, 58.0) + dot(cell, vec2(1.0, 57.0))) * 43758.5453);
    return mix(mix(n.x, n.y, part.x), mix(n.z, n.w, part.x), part.y);
}
