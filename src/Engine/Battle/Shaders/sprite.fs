in vec2 spot;
in vec4 paint;
uniform sampler2D sheet;
#ifdef AMONG
uniform sampler2D scenery, figures;
uniform vec2 corner, size;
#endif
out vec4 colour;

void main() {
    colour = paint * texture(sheet, spot).a;
#ifdef AMONG
    vec2 at = (gl_FragCoord.xy - corner) / size;
    colour *= step(gl_FragCoord.z, min(texture(scenery, at).r, texture(figures, at).r));
#endif
}
