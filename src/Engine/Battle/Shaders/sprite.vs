in vec3 vertexPosition;
in vec4 vertexNormal;
in vec4 vertexColor;
uniform mat4 view;
uniform float halfCell;
out vec2 spot;
out vec4 paint;

void main() {
    spot = floor(vertexNormal.xy * 127.0 + 0.5) * halfCell;
    paint = vertexColor;
    gl_Position = view * vec4(vertexPosition, 1.0);
}
