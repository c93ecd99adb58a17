in vec2 spot;
uniform sampler2D picture, scenery;
uniform vec2 corner, size, shift, zoom;
uniform vec4 tint;
uniform vec3 flash;
uniform vec2 depths;
#ifdef AMONG_THINGS
uniform sampler2D figures, things;
#endif
#ifdef CONTOUR
// The line around a person is drawn where two pixels further on the person begins.
uniform vec4 contour;

float beside(ivec2 at, int way) {
    return max(texelFetch(picture, at + ivec2(way, 2), 0).a, texelFetch(picture, at + ivec2(way, -2), 0).a);
}
#endif
out vec4 colour;

// Persons behind scenery, or behind a thing of a skill, are seen through it, as figures are in picture.fs.
void main() {
    vec4 seen = texture(picture, spot);
    vec2 at = (gl_FragCoord.xy - corner) / size;
    float depth = depths.x + depths.y * at.y;
    float cover = texture(scenery, (at - shift) / zoom).r < depth ? 0.3 : 1.0;
#ifdef AMONG_THINGS
    if (texture(things, at).a > 0.5 && texture(figures, at).r < depth)
        cover *= 0.5;
#endif
    colour = vec4(seen.rgb * tint.rgb + flash * seen.a, seen.a);
#ifdef CONTOUR
    if (seen.a < 1.0) {
        ivec2 here = ivec2(spot * vec2(textureSize(picture, 0)));
        colour += contour * max(beside(here, -2), beside(here, 2)) * (1.0 - seen.a);
    }
#endif
    colour *= tint.a * cover;
}
