#include light.glsl
in vec3 normal;
in vec4 paint;
flat in vec2 shown;
out vec4 colour;

void main() {
    colour = vec4(lit(normalize(normal), paint) * shown.y, 1.0);
#ifdef FADING
    colour = min(colour, 1.0) * shown.x;
#endif
}
