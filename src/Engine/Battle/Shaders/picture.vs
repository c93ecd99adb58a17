in vec3 vertexPosition;
uniform vec2 shift, zoom;
uniform vec3 dim;
// The tint comes first, as in QuadPainter.
out vec4 tint;
out vec2 at;
out vec2 spot;

void main() {
    tint = vec4(1.0 - dim, 1.0);
    spot = vertexPosition.xy * 0.5 + 0.5;
    at = (spot - shift) / zoom;
    gl_Position = vec4(vertexPosition, 1.0);
}
