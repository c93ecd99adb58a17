namespace Sixways.Game.Hero;

/// <summary>One star of a page. One that can be lit now glows; a large one tells what it gives.</summary>
public sealed class StarAtlasBollItem : Widget
{
    private const int Senior = 2, LitSide = 70, DarkSide = 50;

    /// <summary>Words are as wide as this at most, and end here: at the right lies the list of points.</summary>
    private const int WordRoom = 130, WordsEnd = 300, WordDistance = 42;

    private static readonly Colour Asleep = new(.5f, .55f, .7f);

    private Sprite iconSpr = null!, effectObj = null!, lightObj = null!;
    private Label txtLab = null!;
    private StarPositionEntity star = null!;

    /// <param name="page">All stars of the page: beside another large star the words stand above.</param>
    public void Init(StarPositionEntity row, bool isLit, bool canLight, IReadOnlyList<StarPositionEntity> page)
    {
        star = row;
        Transform.LocalPosition = new(row.X, row.Y, 0);
        (iconSpr.SpriteName, iconSpr.Grey) = ($"boll_{row.StarAtlasId}_{row.Type}", !isLit);
        // A star that shines has a steady light, one that waits for the player a faint pulse.
        iconSpr.Colour = isLit ? Palette.Honey : canLight ? Colour.White : Asleep;
        iconSpr.Size = new(isLit ? LitSide : DarkSide);
        (lightObj.Object.Active, effectObj.Object.Active) = (isLit, canLight);
        txtLab.Text = row.Type == Senior ? string.Join('\n', StarBonuses.Of([row]).Select(fact => $"{fact.Name} {fact.Value}")) : "";
        var isCrowded = page.Any(other => other.Type == Senior && other.Y == row.Y && other.X < row.X && row.X - other.X < WordRoom);
        txtLab.Transform.LocalPosition = new(Math.Min(0, WordsEnd - WordRoom / 2 - row.X), isCrowded ? WordDistance : -WordDistance, 0);
        txtLab.Colour = isLit ? Palette.Good : Palette.Mist;
    }

    private void OnClick()
    {
        if (star.Type == AtlasGrowth.Origin)
            StarAtlasInfoCtrl.Create(star.StarAtlasId);
        else
            StarPositionCtrl.Create(star);
    }
}
