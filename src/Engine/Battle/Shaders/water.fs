in vec2 spot;
uniform sampler2D picture, swells;
uniform vec4 turn;
uniform vec2 reach;
out vec4 colour;

// The swells push the painted waves to and fro, and lighten their crests.
void main() {
    vec4 swell = (texture(swells, spot) * 2.0 - 1.0) * turn;
    vec2 way = swell.xz + swell.yw;
    vec4 seen = texture(picture, spot + way * reach);
    colour = vec4(seen.rgb * (1.0 + 0.11 * (way.x + way.y)), seen.a);
}
