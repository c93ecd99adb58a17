in vec2 spot;
in vec4 paint;
uniform sampler2D picture;
uniform vec4 tint;
out vec4 colour;

void main() {
#ifdef SMALL
    colour = texture(picture, spot) * paint;
#else
    // The picture is finer than it is shown: four looks at it are its mean, where one would skip pixels.
    vec2 x = dFdx(spot) * 0.25, y = dFdy(spot) * 0.25;
    vec4 seen = texture(picture, spot + x + y) + texture(picture, spot + x - y)
        + texture(picture, spot - x + y) + texture(picture, spot - x - y);
    colour = seen * 0.25 * paint * vec4(tint.rgb, 1.0) * tint.a;
#endif
}
