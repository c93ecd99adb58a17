in vec3 tone;
flat in float cover;
out vec4 colour;

void main() {
#ifdef HOLES
    if (fract(dot(floor(gl_FragCoord.xy), vec2(0.7548777, 0.5698403))) >= cover) discard;
#endif
    colour = vec4(tone, 1.0);
}
