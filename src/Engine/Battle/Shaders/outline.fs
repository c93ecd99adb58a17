in vec4 paint;
flat in vec2 shown;
uniform vec3 rim;
out vec4 colour;

void main() {
#ifdef HOLES
    if (fract(dot(floor(gl_FragCoord.xy), vec2(0.7548777, 0.5698403))) >= shown.x) discard;
#endif
    colour = vec4((paint.rgb * 0.22 + rim) * shown.y + vec3(0.02, 0.01, 0.04), 1.0);
}
