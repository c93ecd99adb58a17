in vec4 paint;
in vec2 spot;
uniform sampler2D sheet;
#ifdef AMONG
uniform sampler2D scenery, figures;
uniform vec2 corner, size, shift, zoom;
#endif
out vec4 colour;

void main() {
    colour = paint * texture(sheet, spot);
#ifdef AMONG
    vec2 at = (gl_FragCoord.xy - corner) / size;
    colour *= step(gl_FragCoord.z, min(texture(scenery, (at - shift) / zoom).r, texture(figures, at).r));
#endif
}
