in vec3 vertexPosition;
// Left, bottom, right and top: on the screen, and on the picture.
uniform vec4 place, part;
out vec2 spot;

void main() {
    vec2 share = vertexPosition.xy * 0.5 + 0.5;
    spot = mix(part.xy, part.zw, share);
    gl_Position = vec4(mix(place.xy, place.zw, share), 0.0, 1.0);
}
