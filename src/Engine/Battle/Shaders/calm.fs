in vec4 tint;
in vec2 at;
uniform sampler2D picture;
out vec4 colour;

// A look and a tint, nothing more: that is what Mesa draws in its fastest way.
void main() {
    colour = texture(picture, at) * tint;
}
