in vec2 spot;
uniform sampler2D picture;
uniform vec2 used, step;
uniform float alpha;
out vec4 colour;

// With a step of a quarter of the pixel, four readings weigh all texels below it alike.
void main() {
    vec2 middle = spot * used, across = vec2(step.x, -step.y);
    colour = (texture(picture, middle - step) + texture(picture, middle + step)
        + texture(picture, middle - across) + texture(picture, middle + across)) * (0.25 * alpha);
}
