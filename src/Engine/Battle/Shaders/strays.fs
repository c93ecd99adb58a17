in vec2 spot;
uniform sampler2D picture;
uniform float own;
out vec4 colour;

void main() {
    float inside = texture(picture, spot).a;
    colour = vec4(vec3(own), 1.0) * inside;
}
