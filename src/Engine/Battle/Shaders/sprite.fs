in vec4 paint;
in vec2 spot;
uniform sampler2D sheet;
#if defined(AMONG) || defined(BELOW)
uniform sampler2D scenery, figures;
uniform vec2 corner, size, shift, zoom;
// How much deeper in the picture a unit further from the eye is, at distance 1.
uniform float slope;

// So many units below the ground or within a wall a sprite ends, without an edge.
const float SOFT = 0.8;
#endif
#ifdef BELOW
uniform sampler2D things;
#endif
#ifdef AMONG
uniform sampler2D strays;

// The strength of effects on strays, which must stay visible.
const float ON_STRAYS = 0.12;
#endif
out vec4 colour;

void main() {
    // What is hot or lit within a sprite is whiter than its colour, up to the brightness that it has: see SpriteSheet.
    vec4 seen = texture(sheet, spot);
    // Most of a flame's or a spark's square is empty: without a graphics card, this saves time.
    if (seen.a == 0.0)
        discard;
    float bright = max(paint.r, max(paint.g, paint.b));
    colour = vec4(min(paint.rgb * seen.g + bright * seen.r, bright), paint.a) * seen.a;
#if defined(AMONG) || defined(BELOW)
    vec2 at = (gl_FragCoord.xy - corner) / size;
    float nearest = texture(figures, at).r;
#ifdef BELOW
    // Painted figures are shown later, and not quite where their depths are.
    nearest = max(nearest, step(texture(things, at).a, 0.5));
#endif
    float soft = SOFT * slope * gl_FragCoord.w * gl_FragCoord.w;
    float within = gl_FragCoord.z - texture(scenery, (at - shift) / zoom).r;
    colour *= step(gl_FragCoord.z, nearest) * (1.0 - smoothstep(0.0, soft, within));
#endif
#ifdef AMONG
    colour *= mix(1.0, ON_STRAYS, texture(strays, at).r);
#endif
}
