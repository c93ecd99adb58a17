in vec4 tint;
in vec2 at;
in vec2 spot;
uniform sampler2D picture, depths, shadows, figures, figureDepths;
uniform mat4 toShadow;
out vec4 colour;

void main() {
    vec4 base = texture(picture, at);
    vec3 seen = base.rgb * tint.rgb;
    float depth = texture(depths, at).r;
    vec4 fall = toShadow * vec4(at, depth, 1.0);
    fall.xyz /= fall.w;
    seen *= 1.0 - texture(shadows, fall.xz).a * (0.3 + 0.7 * base.a) * clamp(2.3 - 1.4 * fall.y, 0.0, 1.0) * vec3(0.58, 0.6, 0.42);
#ifdef FIGURES
    // Two looks at each pixel, across its diagonal, smooth the steps of slanting edges.
    vec2 aside = 0.3 * dFdx(spot) + 0.3 * dFdy(spot);
    vec4 figure = 0.5 * (texture(figures, spot + aside) + texture(figures, spot - aside));
    figure *= texture(figureDepths, spot).r < depth + 0.0002 || figure.a < 1.0 ? 1.0 : 0.3;
    seen = seen * (1.0 - figure.a) + figure.rgb;
#endif
    colour = vec4(seen, 1.0);
}
