uniform vec3 sun, sunColour, skyColour, earthColour, toEye;

// The colour of a painted surface that faces the way n.
vec3 lit(vec3 n, vec4 paint) {
    float facing = dot(n, sun);
    vec3 light = 0.74 * mix(earthColour, skyColour, n.y * 0.5 + 0.5) + sunColour * (0.4 * smoothstep(-0.15, 0.35, facing) + 0.26 * max(facing, 0.0));
    float edge = 1.0 - max(dot(n, toEye), 0.0);
    float rim = edge * edge * (0.25 + 0.75 * max(n.y, 0.0)) * (1.0 - 0.8 * smoothstep(0.9, 0.97, n.y));
    float metal = step(0.25, paint.a) - step(0.75, paint.a);
    float shine = metal * smoothstep(0.86, 0.95, dot(n, normalize(sun + toEye)));
    vec3 tone = paint.rgb * light + (rim * 0.45 + shine * 0.55) * sunColour;
    // What is white keeps its folds.
    return paint.a < 0.25 ? paint.rgb * (1.3 - 0.5 * edge) : tone - 0.3 * max(tone - 0.75, 0.0);
}
