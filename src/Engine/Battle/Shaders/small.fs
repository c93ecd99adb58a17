in vec3 tone;
flat in float cover;
out vec4 colour;

void main() {
#ifdef FADING
    colour = vec4(min(tone, 1.0), 1.0) * cover;
#else
    colour = vec4(tone, 1.0);
#endif
}
