in vec2 spot;
in vec4 paint;
uniform sampler2D sheet;
out vec4 colour;

void main() {
    colour = paint * texture(sheet, spot).a;
}
