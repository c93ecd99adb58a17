in vec3 vertexPosition;
// Left, bottom, right and top: on the screen, and on the picture.
uniform vec4 place, part, partBehind;
out vec2 spot, spotBehind;

void main() {
    vec2 share = vertexPosition.xy * 0.5 + 0.5;
    spot = mix(part.xy, part.zw, share);
    spotBehind = mix(partBehind.xy, partBehind.zw, share);
    gl_Position = vec4(mix(place.xy, place.zw, share), 0.0, 1.0);
}
