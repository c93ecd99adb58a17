namespace Sixways.Game.Hero;

/// <summary>One star of a page. One that can be lit now glows; a large one tells what it gives.</summary>
public sealed class StarAtlasBollItem : Widget
{
    private const int LitSide = 70, DarkSide = 50;

    /// <summary>How far a star reaches over what lies beside it, but for its fine points.</summary>
    private const float Reach = 16;

    private static readonly Colour Asleep = new(.5f, .55f, .7f);

    private Sprite iconSpr = null!, effectObj = null!, lightObj = null!;
    private Badge words = null!;
    private StarPositionEntity star = null!;

    /// <summary>What the star covers of its page.</summary>
    public static Box BoxOf(StarPositionEntity star) => Box.Around(new(star.X, star.Y), new(2 * Reach));

    public void Init(StarPositionEntity row, bool isLit, bool canLight, StarWords page)
    {
        star = row;
        Object.Name = $"{row.StarPositionId}";
        Transform.LocalPosition = new(row.X, row.Y, 0);
        (iconSpr.SpriteName, iconSpr.Grey) = ($"boll_{row.StarAtlasId}_{row.Type}", !isLit);
        // A star that shines has a steady light, one that waits for the player a faint pulse.
        iconSpr.Colour = isLit ? Palette.Honey : canLight ? Colour.White : Asleep;
        iconSpr.Size = new(isLit ? LitSide : DarkSide);
        (lightObj.Object.Active, effectObj.Object.Active) = (isLit, canLight);
        words.Hue = isLit ? Hue.Jade : Hue.Ash;
        words.Text = row.Type == AtlasGrowth.Senior
            ? string.Join(", ", StarBonuses.Of([row]).Select(fact => $"{fact.Name} {fact.Value}"))
            : "";
        if (words.Text != "")
            words.Transform.LocalPosition = new(page.PlaceFor(new(row.X, row.Y), words.UsedWidth), 0);
    }

    /// <summary>Not while the page is being reset: what it takes to light a star follows from those that shine.</summary>
    private void OnClick() => this.SendOnce(() =>
    {
        if (star.Type == AtlasGrowth.Origin)
            StarAtlasInfoCtrl.Create(star.StarAtlasId);
        else
            StarPositionCtrl.Create(star);
    });
}
