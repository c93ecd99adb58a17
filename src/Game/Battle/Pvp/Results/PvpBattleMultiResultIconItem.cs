namespace Sixways.Game.Battle;

/// <summary>A player of a camp, his heroes if there is room, and what they have done.</summary>
public sealed class PvpBattleMultiResultIconItem : Component
{
    private const float HeroSide = 70, Between = 8, RowWidth = 430;
    private const int InARowAlone = 5;

    /// <summary>Where its head begins, and its name.</summary>
    private const float Left = -243, Words = -136;

    private PlayerHeadCtrl head = null!;
    private Label nameLab = null!, stateLab = null!;
    private Grid? heroes = null;

    /// <summary>The middle of what its lines fill.</summary>
    public float Middle { get; private set; }

    /// <summary>What a second row of heroes needs.</summary>
    public float SecondRow { get; private set; }

    /// <param name="deeds">What this team has done.</param>
    /// <param name="isAlone">A single team has room for a second row of heroes.</param>
    public void Init(PvpBattleCampPlayerInfo player, string deeds, bool isAlone)
    {
        var face = PvpTeamFace.Of(player);
        face.Draw(head);
        (nameLab.Text, stateLab.Text) = (face.Name, deeds);
        if (heroes is null)
            return;
        var count = player.GetHeroInfoDic().Count;
        if (isAlone && count > InARowAlone)
        {
            count = (count + 1) / 2;
            (heroes.PerLine, heroes.CellHeight) = (count, HeroSide + 2 * Between);
            SecondRow = heroes.CellHeight;
            Transform.LocalPosition += new Vector3(0, SecondRow / 2, 0);
        }
        heroes.CellWidth = MathF.Min(HeroSide + Between, RowWidth / Math.Max(1, count));
        foreach (var sheet in player.GetHeroInfoDic().Values)
        {
            var icon = HeroItemCtrl.Create(heroes.Object);
            icon.Size = new(heroes.CellWidth - Between);
            icon.SetInfo(sheet.HeroId, sheet.Level, sheet.Grade, sheet.StarLevel);
        }
        heroes.Arrange();
        Middle = (Left + MathF.Max(Words + Math.Max(nameLab.Width, stateLab.Width), Left + count * heroes.CellWidth)) / 2;
    }
}
