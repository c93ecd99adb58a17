using Sixways.Engine.Portraits;

namespace Sixways.Engine.Battle;

/// <summary>
/// Draws painted persons on a battle's map. Each is first painted on a sheet, and then drawn as one picture. So it fades as a whole, and
/// the depths that may hide it are read once instead of for each of its layers.
/// </summary>
internal sealed class CutoutPainter(PortraitPainter persons, ScreenQuad quad)
{
    private const int Gap = 2, SheetStep = 256;

    /// <summary>
    /// The mask of strays has one pixel for so many, which makes its edges soft. In software rendering, several frames share its painting.
    /// </summary>
    private const int MaskShare = 4, MaskTurns = 3;

    private readonly ShaderProgram among = new("cutout.vs", "cutout.fs", "AMONG_THINGS"), alone = new("cutout.vs", "cutout.fs");
    private readonly ShaderProgram linedAmong = new("cutout.vs", "cutout.fs", "AMONG_THINGS", "CONTOUR");
    private readonly ShaderProgram linedAlone = new("cutout.vs", "cutout.fs", "CONTOUR");
    private readonly ShaderProgram mask = new("cutout.vs", "strays.fs");
    private readonly List<Cutout> seen = [], due = [];

    /// <summary>With software rendering, only half of the persons is painted anew in each frame.</summary>
    private readonly RenderTarget?[] sheets = new RenderTarget?[2];
    private RenderTarget? strays, nextStrays;
    private int frame, maskedIn, maskTurn;

    /// <summary>Paints them side by side on a sheet, in the size in which they are shown.</summary>
    public void Paint(List<PaintedPerson> all, in StageView view, Pixels area)
    {
        var turns = FrameSurface.IsSoftware ? sheets.Length : 1;
        var turn = ++frame % turns;
        seen.Clear();
        due.Clear();
        for (var i = 0; i < all.Count; i++)
        {
            var cutout = all[i].Cutout!;
            if (!cutout.Stand(all[i], view, area))
                continue;
            seen.Add(cutout);
            // One that was out of sight may have lost its place on the sheet.
            if (i % turns == turn || cutout.Sheet == null || cutout.Sheet == sheets[turn] || cutout.SeenIn != frame - 1)
                due.Add(cutout);
            cutout.SeenIn = frame;
        }
        seen.Sort(static (one, other) => other.Depth.CompareTo(one.Depth));
        if (due.Count > 0)
            PaintDue(area, ref sheets[turn]);
        foreach (var cutout in seen)
            cutout.Settle();
    }

    /// <summary>Makes a mask of the area in which strays are red. Effects are weaker there, so that strays stay visible.</summary>
    public uint FindStrays(Pixels area)
    {
        var (width, height) = (area.Width / MaskShare + 1, area.Height / MaskShare + 1);
        var isKnown = strays?.Width == width && strays.Height == height;
        if (!isKnown)
        {
            strays?.Dispose();
            nextStrays?.Dispose();
            (strays, nextStrays) = (new(width, height), new(width, height));
        }
        var turns = FrameSurface.IsSoftware && isKnown && maskedIn == frame - 1 ? MaskTurns : 1;
        maskTurn = turns == 1 ? 0 : maskTurn;
        if (maskTurn == 0)
            nextStrays!.Begin();
        else
            nextStrays!.GoOn();
        MesaFences.Hold();
        RenderState.Over();
        var screen = new Vector2(area.Width, area.Height);
        for (var i = seen.Count * maskTurn / turns; i < seen.Count * (maskTurn + 1) / turns; i++)
            Put(mask.Use().Set("own", seen[i].Person.IsStray ? 1f : 0), seen[i], screen);
        maskedIn = frame;
        maskTurn = (maskTurn + 1) % turns;
        if (maskTurn == 0)
            (strays, nextStrays) = (nextStrays, strays);
        return strays!.Colours;
    }

    /// <summary>Shows the persons among everything else, or those that stand out.</summary>
    /// <param name="things">The colours of the figures whose depths the cover has; 0 when there are none.</param>
    public void Show(Pixels area, in FigureLook look, in Cover cover, uint things, bool standOut)
    {
        if (standOut && !seen.Exists(static cutout => cutout.Person.StandsOut))
            return;
        var (toEye, dim) = (look.View.ToEye, look.Dim);
        var shine = look.Light.ForFigures(toEye).On(toEye + Vector3.UnitY, Vector3.One, Finish.Matte, toEye);
        var (plain, lined) = things == 0 ? (alone, linedAlone) : (among, linedAmong);
        Prepare(plain, cover);
        if (seen.Exists(static cutout => cutout.Person.Contour.W > 0))
            Prepare(lined, cover);
        var screen = new Vector2(area.Width, area.Height);
        foreach (var cutout in seen)
        {
            if (cutout.Person.StandsOut == standOut)
                Put(Colours(cutout), cutout, screen);
        }

        void Prepare(ShaderProgram shader, in Cover cover)
        {
            shader.Use();
            if (things != 0)
                shader.Reads("things", 4, things);
            cover.HideFrom(shader);
        }

        ShaderProgram Colours(Cutout cutout)
        {
            ref readonly var person = ref cutout.Person;
            var light = person.Dims ? 1 - dim : 1;
            var shader = person.Contour.W > 0
                ? lined.Use().Set("contour", person.Contour * new Vector4(light, light, light, 1))
                : plain.Use();
            return shader.Set("tint", new Vector4(person.Tint.AsVector3() * shine * light, person.Tint.W))
                .Set("flash", person.Flash).Set("depths", standOut ? default : cutout.Depths);
        }
    }

    private void PaintDue(Pixels area, ref RenderTarget? sheet)
    {
        var (width, height) = (area.Width, Lay(area.Width));
        if (sheet == null || sheet.Width < width || sheet.Height < height)
        {
            sheet?.Dispose();
            sheet = new(width, Math.Max(area.Height, (height / SheetStep + 1) * SheetStep));
        }
        sheet.Begin(width, height);
        foreach (var cutout in due)
        {
            cutout.Sheet = sheet;
            var (size, foot) = (cutout.Size, new Vector2(cutout.X, cutout.Y) - cutout.Corner);
            persons.Draw(cutout.Person, Matrix4x4.CreateScale(size.X * 2 / width, size.Y * 2 / height, 1)
                * Matrix4x4.CreateTranslation(foot.X * 2 / width - 1, foot.Y * 2 / height - 1, 0));
        }
    }

    private void Put(ShaderProgram shader, Cutout cutout, Vector2 screen)
    {
        var (sheet, (from, size)) = (cutout.Sheet!, cutout.Place);
        var whole = new Vector2(sheet.Width, sheet.Height);
        shader.Reads("picture", 1, sheet.Colours)
            .Set("part", Around(new Vector2(cutout.X, cutout.Y) / whole, new Vector2(cutout.Width, cutout.Height) / whole))
            .Set("place", Around(from / screen * 2 - Vector2.One, size / screen * 2));
        quad.Draw();
    }

    private static Vector4 Around(Vector2 corner, Vector2 size) => new(corner, corner.X + size.X, corner.Y + size.Y);

    /// <summary>Lays them out in rows.</summary>
    /// <returns>The height of all rows.</returns>
    private int Lay(int width)
    {
        var (x, y, row) = (0, 0, 0);
        foreach (var cutout in due)
        {
            cutout.Cut(width);
            if (x + cutout.Width > width)
                (x, y, row) = (0, y + row, 0);
            (cutout.X, cutout.Y) = (x, y);
            x += cutout.Width + Gap;
            row = Math.Max(row, cutout.Height + Gap);
        }
        return y + row;
    }
}
