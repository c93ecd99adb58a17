in vec2 vertexPosition;
in vec2 vertexTexCoord;
in vec4 vertexColor;
uniform mat4 view;
out vec2 spot;
out vec4 paint;

void main() {
    spot = vertexTexCoord;
    paint = vertexColor;
    gl_Position = view * vec4(vertexPosition, 0.0, 1.0);
}
