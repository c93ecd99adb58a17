#include light.glsl
in vec3 normal;
in vec4 paint;
flat in vec2 shown;
out vec4 colour;

void main() {
#ifdef HOLES
    if (fract(dot(floor(gl_FragCoord.xy), vec2(0.7548777, 0.5698403))) >= shown.x) discard;
#endif
    colour = vec4(lit(normalize(normal), paint) * shown.y, 1.0);
}
