in vec2 spot;
uniform sampler2D colours;
uniform float aspect;
out vec4 colour;

// Where in its motion each of two swells is that cross each other, as a sine and a cosine: time only turns them. They are the lower, the
// nearer land is, which they must not push into the water. The painting's last number tells the two apart.
void main() {
    vec2 size = vec2(textureSize(colours, 0));
    float open = 0.0;
    for (int i = 0; i < 64; i++) {
        float angle = float(i) * 2.399963, reach = 0.02 * size.y * sqrt((float(i) + 0.5) / 64.0);
        ivec2 texel = clamp(ivec2(spot * size + reach * vec2(cos(angle), sin(angle))), ivec2(0), ivec2(size) - 1);
        open += step(texelFetch(colours, texel, 0).a, 0.5) / 64.0;
    }
    vec2 place = spot * vec2(aspect, 1.4) * 15.0;
    float one = dot(place, vec2(1.1, 2.3)) + 1.4 * sin(place.y * 0.9) + 0.8 * sin(place.x * 0.7);
    float other = dot(place, vec2(-1.5, 1.9)) + 1.2 * sin(place.x * 0.8) + 0.9 * sin(place.y * 0.6 + 2.0);
    colour = 0.5 + 0.5 * smoothstep(0.6, 1.0, open) * vec4(sin(one), cos(one), sin(other), cos(other));
}
