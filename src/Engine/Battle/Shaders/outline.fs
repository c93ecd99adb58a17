in vec4 paint;
flat in vec2 shown;
uniform vec3 rim;
out vec4 colour;

void main() {
    colour = vec4((paint.rgb * 0.22 + rim) * shown.y + vec3(0.02, 0.01, 0.04), 1.0);
#ifdef FADING
    colour = min(colour, 1.0) * shown.x;
#endif
}
