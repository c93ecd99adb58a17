in vec2 spot;
uniform sampler2D picture;
uniform vec2 used;
uniform float alpha;
out vec4 colour;

void main() {
    colour = texture(picture, spot * used) * alpha;
}
