in vec3 vertexPosition;
// Left, bottom, right and top: on the screen, and on the picture.
uniform vec4 place, part, partBefore;
out vec2 spot, spotBefore;

void main() {
    vec2 share = vertexPosition.xy * 0.5 + 0.5;
    spot = mix(part.xy, part.zw, share);
    spotBefore = mix(partBefore.xy, partBefore.zw, share);
    gl_Position = vec4(mix(place.xy, place.zw, share), 0.0, 1.0);
}
