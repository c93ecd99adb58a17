/*
 * Checks the packed sprites and large pictures through the names the game asks for. SpriteIndex
 * gives a frame, which is a rectangle on a page, and Resources loads that page or a large picture
 * as a Texture whose pixels can be read. xUnit makes a new instance for each case, so each runs
 * with a headless application of its own, which Dispose ends.
 */
namespace Sixways.Game.Tests.Pictures;

public sealed class PackagedPicturesTests : IDisposable
{
    private readonly Application app = Application.Headless();

    public void Dispose() => app.Dispose();

    /// <summary>
    /// The whole frame is compared, with only Grey replaced. So "box_2_gray" must show the very
    /// place of "box_2" on the same page, drawn grey, and no second painting.
    /// </summary>
    [Theory]
    [InlineData("head_70015", "hero_70015", false)]
    [InlineData("head_70015_piece", "hero_70015_piece", false)]
    [InlineData("item_25111", "item_20111", false)]
    [InlineData("box_2_gray", "box_2", true)]
    [InlineData("lz_gray_1", "lord_100", true)]
    [InlineData("kj_hs", "kj", true)]
    [InlineData("tj_Sss", "quality_6", false)]
    [InlineData("activity_page_1", "menu_item_108", false)]
    [InlineData("btn_yellow", "button_main", false)]
    public void ASecondNameLeadsToThePaintedSprite(string asked, string painted, bool grey) =>
        Assert.Equal(SpriteIndex.Find(painted)! with { Grey = grey }, SpriteIndex.Find(asked));

    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("item_99")]
    [InlineData("head_1")]
    [InlineData("../sprites/skins/page0")]
    public void ANameWithoutAPictureFindsNothing(string name)
    {
        Assert.Null(SpriteIndex.Find(name));
        Assert.Null(PictureIndex.Find(name));
    }

    /// <summary>
    /// The packed height may fall a little short of the shown one: 78 still gets 74, while 46 gets
    /// 48. At 900 the answer stays at 144.
    /// </summary>
    [Theory]
    [InlineData("item_10001", 25, 34)]
    [InlineData("item_10001", 78, 74)]
    [InlineData("item_10001", 900, 144)]
    [InlineData("button_main", 56, 56)]
    [InlineData("button_main", 46, 48)]
    public void TheSharpestSizeIsChosen(string name, float shown, int packed) =>
        Assert.Equal(packed, SpriteIndex.Find(name, shown)!.BodyHeight);

    [Fact]
    public void EverySpriteLiesOnItsPageAndShowsSomething()
    {
        foreach (var name in SpriteIndex.Names)
        {
            var frame = SpriteIndex.Find(name)!;
            var page = Resources.Load<Texture>(frame.Page)!;
            // Checked before any pixel is read, so that the reading below stays on the page.
            Assert.True(page.Whole.Contains(frame.Source), name);
            var (wide, high) = ((int)frame.Source.Width, (int)frame.Source.Height);
            // Walks the frame row by row: in a frame 4 wide, i = 6 is column 2 of row 1. The
            // sequence is lazy, so Any stops at the first pixel that is clearly visible.
            var pixels = Enumerable.Range(0, wide * high).Select(i => page.At(frame.X + i % wide, frame.Y + i / wide));
            Assert.True(pixels.Any(pixel => pixel.A > .2f), name);
        }
    }

    [Theory]
    [InlineData("Texture/zjm_bg", 2160)]
    [InlineData("Texture/mapLine_3", 2160)]
    [InlineData("common_bg_1", 1920)]
    [InlineData("Texture/ArtifactIcon/40003", 400)]
    [InlineData("map_6_10", 160)]
    [InlineData("Texture/Guide/manlord", 480)]
    public void LargePicturesAreLoadedByAnyOfTheirNames(string path, int width) =>
        Assert.Equal(width, Resources.Load<Texture>(path)?.Width);

    /// <summary>Candles, mirrors and spears reach higher than heads.</summary>
    [Fact]
    public void NoHeroIsCutOffAtTheTop()
    {
        // Covers the ids 70001 to 70036. Faint pixels, up to half opaque, may touch the top row.
        foreach (var id in Enumerable.Range(70001, 36))
        {
            var bust = Resources.Load<Texture>($"hero_{id}")!;
            Assert.DoesNotContain(Enumerable.Range(0, bust.Width), x => bust.At(x, 0).A > .5f);
        }
    }

    [Fact]
    public void TheLandOfEachBossOnAPageIsPainted() => Assert.All(
        PackagedTables.Shipped.Load<GameConfigSocietyBoss>().Root.Select(boss => boss.MapName)
            .Concat(PackagedTables.Shipped.Load<GameConfigWildBoss>().Root.Select(boss => boss.MapName)),
        map => Assert.NotNull(Resources.Load<Texture>(map)));

    [Fact]
    public void MovingPiecesAreGivenInInterfacePoints()
    {
        var flag = SceneryLayout.Moving("town-moves").First(piece => piece.Thing == "flag");
        Assert.Equal(new Vector2(0, 124), flag.Foot);
        // The foot must lie within the box of the piece, and the box must be as wide as its
        // sprite, so all three share one unit.
        Assert.True(Box.Around(flag.Middle, flag.Size).Contains(flag.Foot));
        Assert.Equal(flag.Size.X, SpriteIndex.Find(flag.Sprite)!.Width);
    }
}
