/*
 * Renders battles and interface scenes in a windowed application and judges them by the colours of
 * their pixels. Most tests set a scene, take a picture, change one thing and compare, either at
 * chosen points or along a whole row of pixels. At finds a world point through the main camera as
 * it stands at that moment, so a picture has to be read before the camera changes. Figures that
 * are compared between pictures have their animators stopped, or their own movement would count as
 * a difference.
 */
namespace Sixways.Engine.Tests.Window;

public sealed class StagePictureTests : IDisposable
{
    /// <summary>
    /// The test framework builds this class anew for each test case, so no case inherits the scene,
    /// clock or window size of another, and Dispose ends the application after each.
    /// </summary>
    private readonly Application app = Application.Windowed();

    public void Dispose() => app.Dispose();

    /// <summary>
    /// Aiming has three effects at once: one figure keeps its light, the rest loses some, and a
    /// mark on the ground appears at its true size. Red before and after is compared at the same
    /// points.
    /// </summary>
    [Fact]
    public void AnAimDarkensAllButTheLitFigureAndItsMarkShowsWhereTheCameraSays()
    {
        var field = Create("Stage/BattleStage").Get<Battlefield>()!;
        // One straight path along x through the origin, so the origin is a point of the road.
        field.Paths = [[new(-14, 0, 0), new(14, 0, 0)]];
        var (lit, other) = (Upright(), Upright());
        (lit.Transform.Position, other.Transform.Position) = (new(-5, 0, 0), new(5, 0, 0));
        lit.Get<Animator>()!.Speed = other.Get<Animator>()!.Speed = 0;
        lit.Transform.LocalScale = other.Transform.LocalScale = new(2);
        // Apart from its place, this layer is all that sets the lit figure off from the other.
        lit.Child("body")!.Layer = "Monster";
        var before = Picture();

        var mark = SceneObject.Create("mark").Add<GroundMark>();
        mark.Tint = Colour.Blue;
        mark.Transform.Position = new(9, 0, -5);
        // A quarter turn about x lays the mark flat on the ground.
        mark.Transform.Euler = new(90, 0, 0);
        field.Dimmed = true;
        // The dimming has to come about within the three steps although the clock's scale is zero.
        Clock.Scale = 0;
        app.Step(3, 0.1f);
        var aiming = Picture();

        // The share of its red that a point has kept: 1 is unchanged, 0.5 is half as bright.
        float Kept(Vector3 point) => At(aiming, point).R / At(before, point).R;
        Assert.Equal(1, Kept(new(-5, 1.6f, 0)), 0.02f);
        Assert.InRange(Kept(new(5, 1.6f, 0)), 0.6f, 0.75f);
        // The ground is allowed to go darker than the unlit figure, which keeps at least 0.6.
        Assert.InRange(Kept(Vector3.Zero), 0.3f, 0.6f);
        // The mark's centre is at x 9, so this point is 0.95 from it and the next one 1.1: the rim
        // has to end between the two.
        Assert.True(At(aiming, new(9.95f, 0, -5)).B > 0.9f, "the mark's rim");
        Assert.True(At(aiming, new(10.1f, 0, -5)).B < 0.5f, "just outside it");
    }

    /// <summary>
    /// After closing in, the same world points must still show their old colours where the camera
    /// now projects them, and a ray through a figure's pixel must still meet the figure.
    /// </summary>
    [Fact]
    public void AnEnlargedBattleShowsEverythingWhereTheCameraSays()
    {
        Create("Stage/BattleStage").Get<Battlefield>()!.Paths = [[new(-14, 0, 0), new(14, 0, 0)]];
        var monster = Upright();
        monster.Get<Animator>()!.Speed = 0;
        monster.Transform.Position = new(5, 0, 0);
        monster.Transform.LocalScale = new(3);
        var mark = SceneObject.Create("mark").Add<GroundMark>();
        mark.Tint = Colour.Blue;
        (mark.Transform.Position, mark.Transform.Euler) = (new(9, 0, -3), new(90, 0, 0));
        // The road, the figure at two heights, the mark just inside its rim (0.95 from its
        // centre), the ground 1.3 from that centre, and the ground beside the road.
        Vector3[] points = [Vector3.Zero, new(5, 1.6f, 0), new(5, 0.8f, 0), new(9.95f, 0, -3), new(9, 0, -4.3f), new(3, 0, 3)];
        var before = Picture();
        // ToList reads the colours now. Left lazy, the query would run after CloseIn and look up
        // the old picture with the new camera.
        var seen = points.Select(point => At(before, point)).ToList();
        var eye = Camera.Main!.InWholePicture(points[1]).AsVector2();

        Camera.Main.CloseIn(eye, 2);
        var near = Picture();
        Assert.Equal(eye, Camera.Main.Focus);
        Assert.All(points.Zip(seen), pair => Assert.InRange(Vector4.Distance(At(near, pair.First).Vector, pair.Second.Vector), 0, 0.15f));
        // The cross product of two unit vectors is as long as the sine of their angle, so zero
        // means that the ray runs straight through the point.
        var ray = Camera.Main.Ray(Camera.Main.WorldToScreen(points[1]).AsVector2());
        Assert.Equal(0, Vector3.Cross(Vector3.Normalize(ray.Direction), Vector3.Normalize(points[1] - ray.Origin)).Length(), 0.001f);

        // Nothing lies beyond the picture's edge.
        Camera.Main.CloseIn(new(5000, 0), 2);
        // Enlarged twice, the view is half as wide as the picture, so its centre can go a quarter
        // of the width from the middle: with a width of 1000, 250 and not 5000.
        Assert.Equal(Screen.Width / 4f, Camera.Main.Focus.X);

        // Unless it was painted wider.
        Camera.Main.Beside = 0.1f;
        Camera.Main.CloseIn(new(5000, 0), 2);
        // The extra tenth of the width is added to that quarter: with a width of 1000, 350.
        Assert.Equal(Screen.Width * 0.35f, Camera.Main.Focus.X);
        var aside = Picture();
        // The view now reaches from 0.1 to 0.6 of the width right of the middle, so the first and
        // last points, which lie furthest left, are passed over.
        Assert.All(points.Zip(seen).Skip(1).Take(4),
            pair => Assert.InRange(Vector4.Distance(At(aside, pair.First).Vector, pair.Second.Vector), 0, 0.15f));
    }

    /// <summary>
    /// Looks for an outline by walking towards the thing from its left and taking the darkest spot
    /// on the way.
    /// </summary>
    [Theory]
    [InlineData("tree.round", 1.5f)]
    [InlineData("house", 2)]
    public void SceneryHasADarkLineAsPersonsHave(string thing, float height)
    {
        var field = Create("Stage/BattleStage").Get<Battlefield>()!;
        field.Theme = "meadow_harvest";
        // The path keeps 8 away from the thing, which stands at the origin.
        field.Paths = [[new(-14, 0, 8), new(14, 0, 8)]];
        field.Sights = [new(thing, Vector3.Zero, 180, 4)];
        var picture = Picture();

        // The pattern always matches; it only gives the colour a name within the expression, so
        // the 0 is never returned.
        float Bright(float aside) => At(picture, new(aside, height, 0)) is var seen ? seen.R + seen.G + seen.B : 0;
        // The background is read 3 to the left, then 150 spots 0.02 apart, from -3 to -0.02. The
        // darkest may have at most 0.3 of the background's brightness.
        var (ground, line) = (Bright(-3), Enumerable.Range(0, 150).Min(step => Bright(-3 + step * 0.02f)));
        Assert.InRange(line / ground, 0, 0.3f);
    }

    /// <summary>A turn so small would be a shake on the old map, whose picture only moves aside.</summary>
    [Fact]
    public void ANewMapIsPaintedForTheCameraAsItStands()
    {
        var stage = Create("Stage/BattleStage");
        // This picture has the map painted for the camera before its turn, so that Turn then has
        // an old painting to deal with.
        Picture();
        var turned = Turn(stage);
        stage.Destroy();
        app.Step();
        // The second stage is turned before its first picture and so has no old painting; both
        // ways must lead to the same result. Row 2 is near the top edge.
        Assert.InRange(Difference(Turn(Create("Stage/BattleStage")), turned, row: 2), 0, .01f);

        Texture Turn(SceneObject stage)
        {
            stage.Below<Camera>()!.Transform.LocalEuler = new(49, 0, 0);
            stage.Get<Battlefield>()!.Theme = "forest";
            return Picture();
        }
    }

    /// <summary>A loading bar moves meanwhile, and a player who has resized the window fights on.</summary>
    [Fact]
    public void AMapIsPaintedOverManyFramesAndLooksAsIfItHadBeenPaintedInOne()
    {
        var field = Create("Stage/BattleStage").Get<Battlefield>()!;
        field.Paths = [[new(-14, 0, 0), new(14, 0, 0)]];
        // The yardstick, painted before frames are delayed.
        var whole = Picture();
        app.DelaysFrames = true;
        List<float> shares = [];
        // On a busy machine a map may be laid out so late that no frame waits for it any longer.
        for (var tries = 0; tries < 4 && shares.Distinct().Count() <= 5; tries++)
        {
            field.Theme = "forest";
            // Proves that the other theme has really been painted, so that going back to the
            // meadow needs a new painting and not just the old one.
            Assert.True(Difference(whole, Picture()) > .05f);
            field.Theme = "meadow";
            shares.Clear();
            app.Until(() =>
            {
                // Notes the painted share at each check until it reaches 1; more than five
                // different values mean that the work was spread out.
                shares.Add(field.Painted);
                return field.Painted >= 1;
            }, within: 30);
        }
        Assert.True(shares.Distinct().Count() > 5, "It was painted in one go.");
        // Sorting changes nothing, so the share never went back.
        Assert.Equal(shares.Order(), shares);
        app.Step(3);
        Assert.InRange(Difference(whole, app.Player.Window()), 0, .01f);
    }

    /// <summary>
    /// Shrinks the window to a single pixel and enlarges it again, then changes it once more
    /// without extra steps. The middle row must stay nearly the same each time.
    /// </summary>
    [Fact]
    public void ABattleKeepsItsPictureWhileTheWindowIsResized()
    {
        Create("Stage/BattleStage").Get<Battlefield>()!.Paths = [[new(-14, 0, 0), new(14, 0, 0)]];
        var monster = Upright();
        monster.Get<Animator>()!.Speed = 0;
        monster.Transform.LocalScale = new(3);
        var before = Picture();
        Resize(1, 1);
        app.Step(2, 1);
        Resize(900, 700);
        app.Step(2, 1);
        Assert.InRange(Difference(before, Picture()), 0, 0.05f);

        Resize(1000, 600);
        Assert.InRange(Difference(before, Picture()), 0, 0.05f);
    }

    /// <summary>
    /// Compares what the window shows after ordinary steps with pictures taken on demand, first
    /// while a figure jumps between two places and then when the battle is gone.
    /// </summary>
    [Fact]
    public void TheWindowIsAtMostAFrameBehindABattleAndNotWhenItHasGone()
    {
        var stage = Create("Stage/BattleStage");
        stage.Get<Battlefield>()!.Paths = [[new(-14, 0, 0), new(14, 0, 0)]];
        var monster = Upright();
        monster.Get<Animator>()!.Speed = 0;
        monster.Transform.LocalScale = new(3);
        var places = new Vector3[] { new(-5, 0, 0), new(5, 0, 0) };
        // ToList takes both pictures here, each with the figure in its own place; a lazy query
        // would move the figure again later.
        var pictures = places.Select(place => PictureWith(place)).ToList();
        // The places must differ by more than the 0.01 allowed below, or an outdated window would
        // pass unnoticed.
        Assert.InRange(Difference(pictures[0], pictures[1]), 0.02f, 1);

        for (var turn = 0; turn < 4; turn++)
        {
            monster.Transform.Position = places[turn % 2];
            // The figure changes place on each turn, and the second step grants the one frame of
            // delay.
            app.Step(2);
            Assert.InRange(Difference(pictures[turn % 2], app.Player.Window()), 0, 0.01f);
        }
        stage.Destroy();
        monster.Destroy();
        app.Step();
        // The window is read first, as arguments are evaluated from left to right, so the new
        // picture cannot have refreshed it.
        Assert.InRange(Difference(app.Player.Window(), Picture()), 0, 0.01f);

        Texture PictureWith(Vector3 place)
        {
            monster.Transform.Position = place;
            return Picture();
        }
    }

    [Fact]
    public void APaintedHeroStandsOnTheFieldAmongThingsAndFadesAsAWhole()
    {
        Create("Stage/BattleStage").Get<Battlefield>()!.Paths = [[new(-14, 0, 0), new(14, 0, 0)]];
        // Going along the camera's own up axis moves the point straight up in the picture, here to
        // the hero's coat and a little aside.
        var coat = Camera.Main!.Transform.Up * 1.5f + new Vector3(0.2f, 0, 0);
        var ground = At(Picture(), coat);
        var lord = Create("ModelPrefabs/Hero/100");
        lord.Transform.LocalScale = new(3);
        var seen = At(Picture(), coat);
        Assert.True(seen.B > seen.R + 0.1f, $"a blue coat is {seen}");

        lord.Below<Model>()!.Alpha = 0.5f;
        // Half faded, the coat must be the mean of itself and the ground: 0.8 over 0.4 gives 0.6.
        // Overlapping parts that faded one by one would let less of the ground through.
        Assert.Equal((seen.B + ground.B) / 2, At(Picture(), coat).B, 0.06f);

        lord.Below<Model>()!.Alpha = 1;
        var thing = Upright();
        (thing.Transform.LocalScale, thing.Get<Animator>()!.Speed) = (new(4), 0);
        // The share is the hero's part in the mixed colour: with the thing at z -1.5 both count
        // half, with it at z 2 only the hero is seen.
        foreach (var (place, share) in ((float, float)[])[(-1.5f, 0.5f), (2, 1)])
        {
            thing.Transform.Position = new(0, 0, place);
            var both = At(Picture(), coat);
            // Without the hero the same spot shows the thing alone, which is one end of the
            // mixture.
            lord.Active = false;
            var alone = At(Picture(), coat);
            lord.Active = true;
            Assert.InRange(Vector4.Distance(both.Vector, Vector4.Lerp(alone.Vector, seen.Vector, share)), 0, 0.06f);
        }
    }

    [Fact]
    public void WaterMovesUnderARoadThatStandsStill()
    {
        var field = Create("Stage/BattleStage").Get<Battlefield>()!;
        (field.Theme, field.Paths) = ("mere", [[new(-14, 0, 0), new(14, 0, 0)]]);
        var before = Picture();
        app.Step(20);
        var now = Picture();
        // The middle row follows the road, while the row at a quarter of the height shows the
        // water.
        var (road, water) = (Difference(before, now), Difference(before, now, row: Screen.Height / 4));
        Assert.InRange(water, 0.01f, 0.2f);
        // The road may change a little, but by no more than 0.3 of what the water does.
        Assert.InRange(road / water, 0, 0.3f);
    }

    [Theory]
    [InlineData("ember_cats", "embers")]
    [InlineData("desert", "")]
    [InlineData("night", "")]
    public void TheArrowsOfTheStraysAreReadOnARoadOfAnyColour(string theme, string hour)
    {
        var field = Create("Stage/BattleStage").Get<Battlefield>()!;
        (field.Theme, field.Hour, field.Paths) = (theme, hour, [[new(-14, 0, 0), new(14, 0, 0)]]);
        // The path runs along x, so the arrows are turned a quarter about the vertical axis.
        Create("Effect/other/jiantou_effect").Transform.Euler = new(0, 90, 0);
        app.Step(20, 0.1f);
        var picture = Picture();

        // Their own rim is dark, and their middle bright.
        var seen = Enumerable.Range(0, 150).Select(step => At(picture, new(1 + step * 0.02f, 0, 0))).ToList();
        // Over 150 spots from x 1 to 3.98 the green must range by at least 0.7, which a road of
        // one shade, bright or dark, cannot supply.
        Assert.InRange(seen.Max(spot => spot.G) - seen.Min(spot => spot.G), 0.7f, 1);
    }

    [Fact]
    public void WhatGlowsBuriesNoStray()
    {
        Create("Stage/BattleStage").Get<Battlefield>()!.Paths = [[new(-14, 0, 0), new(14, 0, 0)]];
        Create("ModelPrefabs/Monster/1015").Transform.LocalScale = new(3);
        // Two spots at the same height in the picture, one on the stray and one 6 beside it. Both
        // get the same glow, so the second shows what the glow looks like without a stray.
        var (body, ground) = (Camera.Main!.Transform.Up * 1.5f, Camera.Main.Transform.Up * 1.5f + new Vector3(6, 0, 0));
        // Beside the middle of the glow, which is as pale as the stray.
        var aside = new Vector3(0.45f, 0, 0);
        var before = At(Picture(), body + aside).Vector;
        foreach (var place in (Vector3[])[body, ground])
        {
            var glow = Create("Effect/fx/rage");
            (glow.Transform.Position, glow.Transform.LocalScale) = (place, new(4));
        }
        app.Step(20);
        var picture = Picture();
        var (glowing, seen) = (At(picture, ground + aside).Vector, At(picture, body + aside).Vector);
        // How much of the stray's contrast with the glow is left: 1 would mean that the glow adds
        // nothing, 0 that the stray is lost in it. A distance of 0.6 that falls to 0.3 gives 0.5.
        Assert.InRange(Vector4.Distance(seen, glowing) / Vector4.Distance(before, glowing), 0.4f, 0.95f);
    }

    [Fact]
    public void AFigureInAPanelIsClippedAndFadesWithIt()
    {
        var panel = SceneObject.Create("panel", Interface.EnsureRoot()).Add<Panel>();
        panel.Clip = new(0, 0, 400, 300);
        Create("ModelPrefabs/HeroView/7002", panel.Object).Transform.LocalScale = new(200);
        // Rows count downwards, so a height above the middle is subtracted.
        float Light(Texture picture, int height) => picture.At(Screen.Width / 2 + 20, Screen.Height / 2 - height).R;

        var whole = Picture();
        Assert.True(Light(whole, 140) > 0.4f);
        // The clip is 300 high about the middle and ends 150 above it: 140 is inside, 160 outside
        // and quite black.
        Assert.Equal(0, Light(whole, 160));
        panel.Alpha = 0.5f;
        // Over black, half the alpha leaves half the red.
        Assert.Equal(Light(whole, 140) / 2, Light(Picture(), 140), 0.05f);
    }

    [Fact]
    public void AGlowInTheInterfaceHasItsOwnColour()
    {
        var orb = SceneObject.Create("orb", Interface.EnsureRoot()).Add<Particles>();
        orb.Recipe = "orb_water";
        orb.Transform.LocalScale = new(500);
        // Gives the particles ten frames to appear before they are judged.
        app.Step(10);
        var picture = Picture();
        // In the middle, among its sparks, and at the sides, where only its glow reaches.
        foreach (var x in (int[])[-290, 0, 290])
            Assert.True(picture.At(Screen.Width / 2 + x, Screen.Height / 2) is var seen && seen.B > seen.R, $"{x} from the middle: {seen}");
    }

    [Fact]
    public void AFigureBeforeAPaintedPlaceIsInItsLightAndThrowsAShadowOnItsFloor()
    {
        var place = SceneObject.Create("place", Interface.EnsureRoot()).Add<Picture>();
        place.Size = new(Screen.Width, Screen.Height);
        var boss = Create("ModelPrefabs/HeroView/8035", Interface.EnsureRoot());
        boss.Place = Place.Above(place);
        boss.Transform.LocalScale = new(200);
        // As it is painted it would have its own colours, as heroes do.
        boss.Below<Model>()!.Painted = false;
        // The two places swap red and blue and have the same green, so a difference between the
        // chests comes from the light of the place.
        var (warm, cold) = (At(240, 150, 90), At(90, 150, 240));
        Assert.True(warm.Chest.R - warm.Chest.B > cold.Chest.R - cold.Chest.B + 0.1f, $"{warm.Chest} and {cold.Chest}");
        // The floor under the figure is compared with the same row at the left edge, which the
        // shadow does not reach.
        Assert.InRange(warm.Floor.G / warm.Place.G, 0, 0.85f);

        (Colour Chest, Colour Floor, Colour Place) At(byte red, byte green, byte blue)
        {
            // One pixel, repeated over the whole screen, makes a place of a single even colour.
            byte[] pixel = [red, green, blue, 255];
            place.Texture = new("place", Screen.Width, Screen.Height,
                [.. Enumerable.Repeat(pixel, Screen.Width * Screen.Height).SelectMany(one => one)]);
            var (picture, middle) = (Picture(), Screen.Width / 2);
            return (picture.At(middle, Screen.Height / 2 - 70), picture.At(middle, Screen.Height / 2 + 6),
                picture.At(9, Screen.Height / 2 + 6));
        }
    }

    /// <summary>
    /// Makes an instance of the template at a resource path, below the parent if one is given. A
    /// wrong path fails the calling test here.
    /// </summary>
    private static SceneObject Create(string path, SceneObject? parent = null) => Resources.Load<Template>(path)!.Create(parent);

    /// <summary>A stray that stands where its bones are, for whoever looks for it there.</summary>
    private static SceneObject Upright()
    {
        var stray = Create("ModelPrefabs/Monster/1015");
        stray.Below<Model>()!.ShowsFace = false;
        return stray;
    }

    /// <summary>
    /// The camera counts y from the bottom and the picture counts rows from the top, so y is turned
    /// round: with a height of 600, y 0 is row 599.
    /// </summary>
    private static Colour At(Texture picture, Vector3 point)
    {
        var shown = Camera.Main!.WorldToScreen(point);
        return picture.At((int)shown.X, Screen.Height - 1 - (int)shown.Y);
    }

    /// <summary>The mean distance of their colours along a row; the middle one crosses the path and the figure.</summary>
    private static float Difference(Texture one, Texture other, int? row = null) => Enumerable.Range(0, Screen.Width)
        .Average(x => Vector4.Distance(one.At(x, row ?? Screen.Height / 2).Vector, other.At(x, row ?? Screen.Height / 2).Vector));

    /// <summary>
    /// The window takes its new size only some frames later, so the application runs on until the
    /// width has arrived. The height is not waited for.
    /// </summary>
    private void Resize(int width, int height)
    {
        Raylib_cs.Raylib.SetWindowSize(width, height);
        app.Until(() => Raylib_cs.Raylib.GetRenderWidth() == width);
    }

    private Texture Picture() => app.Player.Look();
}
