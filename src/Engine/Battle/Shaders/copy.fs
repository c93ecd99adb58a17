in vec2 spot;
uniform sampler2D picture;
uniform vec2 used;
out vec4 colour;

void main() {
    colour = texture(picture, spot * used);
}
