#include light.glsl
in vec3 vertexPosition;
in vec4 vertexNormal;
in vec4 vertexColor;
uniform mat4 view;
uniform float dim;
out vec3 tone;
flat out float cover;

// Light that is reckoned at the corners alone: on figures of a battle's size nobody sees the difference.
void main() {
    tone = lit(normalize(vertexNormal.xyz), vertexColor) * (vertexNormal.w < 0.0 ? 1.0 - dim : 1.0);
    cover = abs(vertexNormal.w);
    gl_Position = view * vec4(vertexPosition, 1.0);
}
