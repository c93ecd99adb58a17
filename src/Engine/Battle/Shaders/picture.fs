in vec2 spot;
uniform sampler2D picture, depths, shadows, figures, figureDepths;
uniform mat4 toShadow;
uniform vec2 shift;
uniform float zoom, dim;
out vec4 colour;

void main() {
    vec2 at = (spot - shift) / zoom;
    ivec2 size = textureSize(picture, 0), pixel = clamp(ivec2(at * vec2(size)), ivec2(0), size - 1);
    // Smoothing costs software rendering more than the copy.
    vec4 base = zoom > 1.0 ? texture(picture, at) : texelFetch(picture, pixel, 0);
    vec3 seen = base.rgb * (1.0 - dim * vec3(1.08, 1.04, 0.8));
#ifndef CALM
    float depth = texelFetch(depths, pixel, 0).r;
    vec4 fall = toShadow * vec4(at, depth, 1.0);
    fall.xyz /= fall.w;
    seen *= 1.0 - texture(shadows, fall.xz).a * (0.3 + 0.7 * base.a) * clamp(2.3 - 1.4 * fall.y, 0.0, 1.0) * vec3(0.58, 0.6, 0.42);
#endif
#ifdef FIGURES
    vec4 figure = texture(figures, spot);
    figure *= texture(figureDepths, spot).r < depth + 0.0002 || figure.a < 1.0 ? 1.0 : 0.3;
    seen = seen * (1.0 - figure.a) + figure.rgb;
#endif
    colour = vec4(seen, 1.0);
}
