using Sixways.Engine.Portraits;

namespace Sixways.Engine.Battle;

/// <summary>
/// Puts painted persons on a battle's map. Each is painted by itself first, and then shown as one thing: so it fades as a whole, and what
/// stands before it is looked up once instead of for each of its layers.
/// </summary>
internal sealed class CutoutPainter(PortraitPainter persons, ScreenQuad quad)
{
    private const int Gap = 2, SheetStep = 256;

    /// <summary>What is left of a hero who hides somebody. A boss stays whole, or none would fear him.</summary>
    private const float Glassy = .72f;

    /// <summary>
    /// Up to the first share of it one sees well enough where somebody is. From the second on whoever hides him is as glassy as he gets.
    /// </summary>
    private const float HiddenLittle = .5f, HiddenMuch = .75f;

    /// <summary>The same for a person behind a boss, whose face and skill are looked for.</summary>
    private const float PersonHiddenLittle = .15f, PersonHiddenMuch = .35f;

    /// <summary>Whoever aims wants to see everybody: so much is enough then, even of a crowd.</summary>
    private const float HiddenFromAim = .08f;

    /// <summary>A stray hides one that it is so many times as high as, and a person who isn't much higher than it.</summary>
    private const float GiantBesideStray = 1.7f, GiantBesidePerson = .85f;

    /// <summary>
    /// Where strays are seen is known for each so many pixels, which gives it a soft edge; without a graphics card, it is found out bit by
    /// bit in so many frames.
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

    /// <summary>Paints them side by side, at the size at which they are seen.</summary>
    /// <param name="isAimed">The player looks for whom to hit.</param>
    public void Paint(List<PaintedPerson> all, in StageView view, Pixels area, bool isAimed)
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
            // Whoever was out of sight may have lost his place on a sheet.
            if (i % turns == turn || cutout.Sheet == null || cutout.Sheet == sheets[turn] || cutout.SeenIn != frame - 1)
                due.Add(cutout);
            cutout.SeenIn = frame;
        }
        // Whoever is further away is shown first, and whoever is looked for last.
        seen.Sort(static (one, other) => one.Person.IsLookedFor == other.Person.IsLookedFor
            ? other.Depth.CompareTo(one.Depth)
            : one.Person.IsLookedFor.CompareTo(other.Person.IsLookedFor));
        if (due.Count > 0)
            PaintDue(area, ref sheets[turn]);
        foreach (var cutout in seen)
            cutout.Settle();
        for (var i = 0; i < seen.Count; i++)
            Clear(i, isAimed);
    }

    /// <summary>Finds out where one sees strays, in a picture of the area whose red is theirs.</summary>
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
        {
            var (from, size) = seen[i].Place;
            Put(mask.Use().Set("own", seen[i].Person.IsStray ? 1f : 0), seen[i], from, from + size, screen);
        }
        maskedIn = frame;
        maskTurn = (maskTurn + 1) % turns;
        if (maskTurn == 0)
            (strays, nextStrays) = (nextStrays, strays);
        return strays!.Colours;
    }

    /// <summary>Shows those who stand among all else, or those who stand out.</summary>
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
        for (var i = 0; i < seen.Count; i++)
        {
            if (seen[i].Person.StandsOut != standOut)
                continue;
            var (from, size) = seen[i].Place;
            var left = seen[i].Person.IsStray ? 1 : 1 - seen[i].Clearness * (1 - Glassy);
            Put(Colours(seen[i], left), seen[i], from, from + size, screen);
            for (var behind = 0; behind < i; behind++)
            {
                var clearness = seen[behind].Person.IsStray ? seen[i].Clearness : seen[i].ClearnessForPersons;
                if (clearness > 0 && Hides(seen[i], seen[behind], out var least, out var most))
                    Put(Colours(seen[behind], clearness), seen[behind], least, most, screen);
            }
        }

        void Prepare(ShaderProgram shader, in Cover cover)
        {
            shader.Use();
            if (things != 0)
                shader.Reads("things", 4, things);
            cover.HideFrom(shader);
        }

        float LightOn(Cutout cutout) => cutout.Person.Dims ? 1 - dim : 1;

        ShaderProgram Colours(Cutout cutout, float strength)
        {
            ref readonly var person = ref cutout.Person;
            var light = LightOn(cutout);
            var shader = person.Contour.W > 0
                ? lined.Use().Set("contour", person.Contour * new Vector4(light, light, light, 1))
                : plain.Use();
            return shader.Set("tint", new Vector4(person.Tint.AsVector3() * shine * light, person.Tint.W * strength))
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

    /// <summary>Draws the part of its picture that belongs between two points of the screen.</summary>
    private void Put(ShaderProgram shader, Cutout cutout, Vector2 least, Vector2 most, Vector2 screen)
    {
        shader.Reads("picture", 1, cutout.Sheet!.Colours).Set("part", PartOf(cutout, least, most))
            .Set("place", Around(least / screen * 2 - Vector2.One, (most - least) / screen * 2));
        quad.Draw();
    }

    /// <summary>Lets somebody grow glassy before those whom he hides.</summary>
    private void Clear(int before, bool isAimed)
    {
        var (most, all, ofPerson) = (0f, 0f, 0f);
        for (var behind = 0; behind < before; behind++)
        {
            if (!Hides(seen[before], seen[behind], out _, out _))
                continue;
            var hidden = seen[behind].HiddenBy(seen[before]);
            if (seen[behind].Person.IsStray)
                (most, all) = (MathF.Max(most, hidden), all + hidden);
            else
                ofPerson = MathF.Max(ofPerson, hidden);
        }
        var forPersons = Share(ofPerson, PersonHiddenLittle, PersonHiddenMuch);
        if (isAimed)
            seen[before].Clear(most > HiddenFromAim ? 1 : 0, forPersons, hidden: 0);
        else
            seen[before].Clear(Share(most, HiddenLittle, HiddenMuch), forPersons, all);

        static float Share(float hidden, float little, float much) => Math.Clamp((hidden - little) / (much - little), 0, 1);
    }

    /// <summary>Whether he stands before somebody who would be missed, and between which two points of the screen.</summary>
    private static bool Hides(Cutout before, Cutout behind, out Vector2 least, out Vector2 most)
    {
        var ((from, size), (start, room)) = (before.Place, behind.Place);
        (least, most) = (Vector2.Max(from, start), Vector2.Min(from + size, start + room));
        return least.X < most.X && least.Y < most.Y && !before.Person.StandsOut && !behind.Person.StandsOut
            && IsMissed(behind.Person, room.Y, before.Person, size.Y);
    }

    /// <summary>A stray is missed behind a hero, and anybody behind a boss.</summary>
    private static bool IsMissed(in PaintedPerson behind, float heightBehind, in PaintedPerson before, float height) =>
        before.IsStray
            ? height > heightBehind * (behind.IsStray ? GiantBesideStray : GiantBesidePerson)
            : behind.IsStray;

    /// <summary>What the sheet has of somebody between two points of the screen.</summary>
    private static Vector4 PartOf(Cutout cutout, Vector2 least, Vector2 most)
    {
        var (sheet, (from, size)) = (cutout.Sheet!, cutout.Place);
        Vector2 whole = new(sheet.Width, sheet.Height), on = new(cutout.X, cutout.Y), all = new(cutout.Width, cutout.Height);
        return Around((on + (least - from) / size * all) / whole, (most - least) / size * all / whole);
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
