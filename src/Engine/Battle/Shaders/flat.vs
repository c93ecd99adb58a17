in vec3 vertexPosition;
uniform mat4 view;
uniform float reach;
out vec2 spot;
out vec3 onScreen;

void main() {
    gl_Position = view * vec4(vertexPosition * reach, 1.0);
    // Counted as the game does: +x to the right.
    spot = vertexPosition.xy * vec2(-reach, reach);
    onScreen = gl_Position.xyw;
}
