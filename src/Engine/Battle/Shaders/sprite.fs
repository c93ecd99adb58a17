in vec4 paint;
in vec2 spot;
uniform sampler2D sheet;
#ifdef AMONG
uniform sampler2D scenery, figures, strays;
uniform vec2 corner, size, shift, zoom;

// What an effect leaves of its strength on a stray: who comes is seen before all that is cast at him.
const float ON_STRAYS = 0.12;
#endif
out vec4 colour;

void main() {
    colour = paint * texture(sheet, spot);
#ifdef AMONG
    vec2 at = (gl_FragCoord.xy - corner) / size;
    colour *= step(gl_FragCoord.z, min(texture(scenery, (at - shift) / zoom).r, texture(figures, at).r));
    colour *= mix(1.0, ON_STRAYS, texture(strays, at).r);
#endif
}
