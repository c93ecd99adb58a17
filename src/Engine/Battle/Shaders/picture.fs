in vec2 spot;
uniform sampler2D picture, depths, shadows, figures, figureDepths;
uniform mat4 toWorld;
uniform vec2 area, shift;
uniform float dim;
uniform vec3 sun;
out vec4 colour;

void main() {
    ivec2 size = textureSize(picture, 0), pixel = clamp(ivec2((spot - shift) * vec2(size)), ivec2(0), size - 1);
    float depth = texelFetch(depths, pixel, 0).r;
    vec4 base = texelFetch(picture, pixel, 0);
    vec3 ground = base.rgb * (1.0 - dim * vec3(1.08, 1.04, 0.8));
#ifdef CALM
    colour = vec4(ground, 1.0);
    gl_FragDepth = depth;
#else
    vec2 at = (vec2(pixel) + 0.5) / vec2(size);
    vec4 place = toWorld * vec4(vec3(at, depth) * 2.0 - 1.0, 1.0);
    place.xyz /= place.w;
    vec2 fall = (place.xz - sun.xz * (place.y / sun.y)) / area;
    float dark = texture(shadows, fall * 0.5 + 0.5).a * (0.3 + 0.7 * base.a) * clamp(2.3 - 1.4 * place.y, 0.0, 1.0);
    vec4 figure = texture(figures, at);
    float figureDepth = texture(figureDepths, at).r;
    figure *= figureDepth < depth + 0.0002 || figure.a < 1.0 ? 1.0 : 0.3;
    colour = vec4(ground * (1.0 - dark * vec3(0.58, 0.6, 0.42)) * (1.0 - figure.a) + figure.rgb, 1.0);
    gl_FragDepth = min(depth, figureDepth);
#endif
}
