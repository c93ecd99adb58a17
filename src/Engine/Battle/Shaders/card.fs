in vec2 spot;
uniform sampler2D picture;
uniform vec4 part, paint;
uniform float fill;
#ifdef AMONG
uniform sampler2D scenery, figures;
uniform vec2 corner, size, shift, zoom;
#endif
out vec4 colour;

void main() {
    vec2 share = spot * 0.5 + 0.5;
    vec4 own = texture(picture, mix(part.xw, part.zy, share));
    colour = own * vec4(paint.rgb, 1.0) * paint.a * step(share.x, fill);
#ifdef AMONG
    vec2 at = (gl_FragCoord.xy - corner) / size;
    colour *= step(gl_FragCoord.z, min(texture(scenery, (at - shift) / zoom).r, texture(figures, at).r));
#endif
}
