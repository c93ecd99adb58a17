in vec2 spot, spotBefore;
uniform sampler2D picture, before;
uniform vec4 line, own;
uniform vec4 face;
uniform float onFace;
out vec4 colour;

// A stray behind somebody must not slip by, nor spoil his face: it is seen through him in its own colours, and on his face only its
// outline and a breath of the same colour. One that nobody should lose from sight shows itself there, too.
const float BREATH = 0.14;

float at(ivec2 place) {
    return texelFetch(picture, place, 0).a;
}

void main() {
    ivec2 here = ivec2(spot * vec2(textureSize(picture, 0)));
    float inside = at(here);
    float within = min(min(at(here + ivec2(2, 0)), at(here - ivec2(2, 0))), min(at(here + ivec2(0, 2)), at(here - ivec2(0, 2))));
    colour = line * inside * max(1.0 - within, BREATH);
    vec4 through = own * mix(onFace, 1.0, smoothstep(0.8, 1.1, length((spotBefore - face.xy) * face.zw)));
    colour = (texelFetch(picture, here, 0) * through + colour * (1.0 - through.a * inside)) * texture(before, spotBefore).a;
}
