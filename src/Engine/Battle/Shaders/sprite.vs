in vec3 vertexPosition;
in vec4 vertexNormal;
in vec4 vertexColor;
uniform mat4 view;
uniform float halfCell;
// The colour comes first, as in QuadPainter.
out vec4 paint;
out vec2 spot;

void main() {
    spot = floor(vertexNormal.xy * 127.0 + 0.5) * halfCell;
    paint = vertexColor;
    gl_Position = view * vec4(vertexPosition, 1.0);
}
