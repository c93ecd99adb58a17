/*
 * Paints a label in layers: selection, effect, letters, pictures and caret. ChooseGlyphZoom must
 * come first, because it reads ShownSize, which brings the layout up to date, and settles
 * glyphZoom; the later steps read the shownSize and layout fields directly. PaintLetters then
 * turns marks, laid out at font size 1, into quads from the shared glyph pages.
 */
namespace Sixways.Engine;

public sealed partial class Label
{
    // Lengths in font sizes, from the middle of a line.
    private const float Baseline = -.35f;
    private const float CapitalTop = .37f;

    private const float LargestPhasedSize = 40;
    private const float DarkestLightInk = .5f;

    [NotCopied] private float lastZoom;
    [NotCopied] private float glyphZoom;

    private protected override void Paint(Canvas canvas)
    {
        if (!(canvas.Zoom > 0))
            return;
        // ChooseGlyphZoom stands first so that it runs even for a tilted or drifting label.
        var sharp = ChooseGlyphZoom(canvas) && canvas.IsUpright && !Drifts;
        Caret?.PaintSelection(canvas, this);
        if (Effect != Effect.None)
            PaintLetters(canvas, sharp, asEffect: true);
        PaintLetters(canvas, sharp, asEffect: false);
        PaintPictures(canvas);
        Caret?.Paint(canvas, this);
    }

    /// <summary>Letters are painted for the size at which they rest; while that changes they are stretched. True when they fit.</summary>
    private bool ChooseGlyphZoom(Canvas canvas)
    {
        var zoom = canvas.Zoom;
        // If the zoom goes from 1 to 1.2 at pixel scale 1, the first paint stretches the letters
        // made for 1; a second paint at 1.2 counts as rest and takes letters of that size.
        var rests = zoom == lastZoom || zoom == canvas.PixelScale;
        lastZoom = zoom;
        if (rests)
            glyphZoom = zoom;
        else if (glyphZoom < canvas.PixelScale)
            glyphZoom = canvas.PixelScale;
        if (!rests)
            Repaint();
        // At size 32 the cap is 256 / 32 = 8, so at zoom 10 the letters are stretched and count as
        // not sharp.
        glyphZoom = Math.Min(glyphZoom, GlyphPages.LargestSize / ShownSize);
        return glyphZoom == zoom;
    }

    private void PaintLetters(Canvas canvas, bool sharp, bool asEffect)
    {
        var (stroke, offset) = asEffect ? EffectShape() : default;
        var pixels = shownSize * glyphZoom;
        var placed = canvas.Matrix;
        var line = -1;
        var pen = Vector2.Zero;
        foreach (ref readonly var mark in layout.Marks)
        {
            // Pictures have no typeface and so no ink; PaintPictures draws them.
            if (!mark.Letter.HasInk || Caret?.Hides(this, mark) == true)
                continue;
            if (mark.Line != line)
            {
                line = mark.Line;
                pen = LineStart(line) + new Vector2(0, Baseline * shownSize);
                // Each line snaps from the untouched matrix, or the shifts of earlier lines would
                // add up.
                canvas.Matrix = placed;
                if (sharp)
                    canvas.SnapAt(pen);
                pen += sharp ? Vector2.Round(offset * glyphZoom) / glyphZoom : offset;
            }
            var (x, phase) = (mark.X * pixels, 0);
            if (sharp)
            {
                // With three phases, x = 10.4 rounds to 31 thirds: pixel 10, phase 1.
                var phases = pixels > LargestPhasedSize || mark.Letter.IsEastern ? 1 : GlyphPages.Phases;
                (x, phase) = Math.DivRem((int)MathF.Round(x * phases), phases);
            }
            var glyph = GlyphPages.Of(mark.Letter, pixels, stroke * glyphZoom, phase);
            var rect = glyph.Rect.Moved(new(x, 0));
            // Glyph rectangles are in pixels; dividing by glyphZoom returns them to the label's
            // space.
            rect = Box.Between(pen + rect.Min / glyphZoom, pen + rect.Max / glyphZoom);

            // An edge fades faster than its letter, or it would show through.
            var ink = asEffect ? EffectColour.WithAlpha(EffectColour.A * canvas.Alpha * (mark.Colour?.A ?? 1)) : InkOf(mark);
            var quad = canvas.Place(rect, glyph.Source, ink);
            if (!asEffect && Gradient is var (top, bottom))
            {
                // The blend runs from baseline to capital height, .72 of the font size, so low
                // letters keep mostly the bottom colour.
                var height = (CapitalTop - Baseline) * shownSize;
                quad.Top *= Colour.Lerp(bottom, top, ((rect.Top - pen.Y) / height).AsShare());
                quad.Bottom *= Colour.Lerp(bottom, top, ((rect.Bottom - pen.Y) / height).AsShare());
            }
            canvas.Add(glyph.Page, quad);
        }
        canvas.Matrix = placed;
    }

    /// <summary>
    /// Half of a stroke lies outside the letter: at size 24 the edge is 4 wide and shows 2. Y
    /// points up, so a positive distance drops the shadow.
    /// </summary>
    private (float Stroke, Vector2 Offset) EffectShape() => Effect switch
    {
        Effect.Shadow => (0, EffectDistance * new Vector2(1, -1)),
        Effect.Edge => (2 + shownSize / 12, -Vector2.UnitY),
        _ => (MathF.Abs(EffectDistance.X) + MathF.Abs(EffectDistance.Y), Vector2.Zero),
    };

    /// <summary>In the type scale a code's colour stands for itself, made readable; elsewhere the label's multiplies it.</summary>
    private Colour InkOf(in Mark mark)
    {
        if (mark.Colour is not { } coded)
            return Tint;
        if (TextStyle.Of(Style).Voice == null)
            return Tint * coded;
        // Dark ink implies a light ground, where the code's colour is kept as it is.
        var isOnPaper = Math.Max(Tint.R, Math.Max(Tint.G, Tint.B)) < DarkestLightInk;
        return isOnPaper ? coded : coded.Readable();
    }

    private void PaintPictures(Canvas canvas)
    {
        var side = InlinePictures.Side * shownSize;
        foreach (ref readonly var mark in layout.Marks)
        {
            if (mark.Letter.Picture is not { } name || SpriteIndex.Find(name, side * canvas.Zoom) is not { } frame
                || SpritePages.Of(frame) is not { } page)
                continue;
            // The body, not the whole frame, gets the height of the side: with side 20, a 60 by 50
            // source with body height 40 becomes 30 by 25.
            var size = side * frame.Source.Size / frame.Body.Height;
            canvas.Add(page, canvas.Place(Box.Around(CellOf(mark).Centre, size), frame.Source, Colour.White));
        }
    }
}
