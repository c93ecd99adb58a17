/*
 * Paints the cuts that a family's recipe lists, each either a window onto a scene or a single
 * thing. Pictures reads the lines, has ForEveryPlace turn a starred line into one line for each
 * place, and joins lines that differ only in name. The base class calls the paint functions in
 * parallel, and they share one Scenery, so painting must not change it. Paint then either aims the
 * canvas at the window or leaves a single thing to Fit.
 */
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>Pictures that the game loads by name: parts of scenes, or single things on a transparent ground.</summary>
/// <param name="fineness">Pixels for one unit of the screen.</param>
internal abstract class CutPictures(string family, float fineness = 1)
    : PictureStep(
        family, $"{Code}/Scenes", $"{Code}/Living", $"{Code}/Sprites", $"{Recipes}/scenes",
        $"{Recipes}/{People.Folder}", $"{Recipes}/parts",
        $"{Recipes}/sprites/heroes.txt", $"{Recipes}/cuts/{family}.txt")
{
    private const char ThingMark = '=';
    private const string EveryPlace = "*";
    private const float ThingShare = .84f;
    private const int LongestSide = 2048, BlurWord = 7;

    protected override IEnumerable<(string[] Names, Func<SKImage> Paint)> Pictures(string root)
    {
        var scenery = new Scenery(root);
        var lines = RecipeLine.ByName(RecipeLine.Read(root, $"cuts/{Family}.txt")).Values;
        // ForEveryPlace returns a finished list, so its errors arise inside Follow and are
        // reported with the recipe's line.
        var cuts = lines.SelectMany(line => line.Follow(() => ForEveryPlace(line, scenery)));
        // Lines with equal columns after the name are painted once; the first name becomes the
        // file's, and the others point to it.
        foreach (var same in cuts.GroupBy(cut => string.Join(' ', cut.Words[1..])))
            yield return ([.. same.Select(cut => cut.Name)], () => same.First().Follow(() => Paint(same.First(), scenery)));
    }

    /// <summary>A line with stars is one picture around every place of its map.</summary>
    private static List<RecipeLine> ForEveryPlace(RecipeLine line, Scenery scenery)
    {
        if (!line.Name.Contains(EveryPlace))
            return [line];
        // Column 5 moves the window down and column 6 is its width. For a place at 500, 300 with
        // 20 and 200, the window starts at 400, 220.
        var (down, half) = (RecipeLine.Number(line[5]), RecipeLine.Number(line[6]) / 2);
        string[] Words(SKPoint place, int number) =>
            [line.Name.Replace(EveryPlace, $"{number}"), .. line.Words[1..4], $"{place.X - half}", $"{place.Y - half + down}", line[6]];
        return [.. scenery.Places[line[3]].Select((place, i) => line with { Words = Words(place, i + 1) })];
    }

    private SKImage Paint(RecipeLine cut, Scenery scenery)
    {
        var (wide, high) = ((int)RecipeLine.Number(cut[1]), (int)RecipeLine.Number(cut[2]));
        if (wide is < 1 or > LongestSide || high is < 1 or > LongestSide)
            throw cut.Fault($"a picture's sides are 1 to {LongestSide}");
        return Brush.Picture((int)(wide * fineness), (int)(high * fineness), canvas =>
        {
            canvas.Scale(fineness);
            if (cut[3][0] == ThingMark)
            {
                Fit(canvas, new(wide, high), scenery, Prop.Read([cut[3][1..], "0", "0", "1", .. cut.Words[4..]], scenery.Things.Paint));
                return;
            }
            // The window's width fills the picture: 200 units in a picture 400 wide are doubled.
            // The shift comes after the scaling because it is in units of the scene.
            canvas.Scale(wide / RecipeLine.Number(cut[6]));
            canvas.Translate(-RecipeLine.Number(cut[4]), -RecipeLine.Number(cut[5]));
            scenery.Paint(canvas, cut[3], blur: cut.Words.Length > BlurWord ? RecipeLine.Number(cut[BlurWord]) : 0);
        });
    }

    /// <summary>Paints the thing as large as the picture allows, with room for its light.</summary>
    private static void Fit(SKCanvas canvas, SKSize picture, Scenery scenery, Prop prop)
    {
        // The bounds are taken at size 1. Bounds of 50 by 50 in a picture of 200 by 100 give .84 *
        // 2 = 1.68.
        var bounds = scenery.Things.Around(prop);
        var size = ThingShare * Math.Min(picture.Width / bounds.Width, picture.Height / bounds.Height);
        canvas.Translate(picture.Width / 2 - bounds.MidX * size, picture.Height / 2 - bounds.MidY * size);
        scenery.Paint(canvas, prop with { Size = size });
    }
}

/// <summary>They fill the screen, and are sharp in a window of 1920 by 1080.</summary>
internal sealed class GroundPictures() : CutPictures("grounds", fineness: 1.5f);

internal sealed class IllustrationPictures() : CutPictures("illustrations");
