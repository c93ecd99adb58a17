in vec3 vertexPosition;
in vec4 vertexNormal;
in vec4 vertexColor;
layout(location = 4) in vec4 vertexSpot;
uniform mat4 view;
uniform float swell, dim;
out vec3 place;
out vec3 normal;
out vec3 spot;
out vec4 paint;
flat out vec2 shown;
out float dryness;

void main() {
    place = vertexPosition;
    normal = vertexNormal.xyz;
    paint = vertexColor;
    spot = vertexSpot.xyz * 4.0;
    // The alpha, and how much light the aim leaves to this figure.
    shown = vec2(abs(vertexNormal.w), vertexNormal.w < 0.0 ? 1.0 - dim : 1.0);
    // On a map's ground it tells instead how far water stands above it.
    dryness = vertexNormal.w;
    gl_Position = view * vec4(vertexPosition + vertexNormal.xyz * swell, 1.0);
}
