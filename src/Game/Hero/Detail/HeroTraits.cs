namespace Sixways.Game.Hero;

/// <summary>A hero's five ratings in one kind of battle, and what it is good at there.</summary>
public sealed class HeroTraits : Component
{
    private ShowFiveCtrl fiveCtrl = null!;
    private Label traitValue = null!;

    /// <summary>What somebody who has just joined is good for, in a line.</summary>
    public static string OnTheRoad(HeroEntity row) =>
        LanguageTool.GetText("hero_good_at", GameUtil.GetHeroSpecial(row.Special).Replace("/", ", "));

    /// <summary>The road and the camps; these stand back until the arena opens.</summary>
    public static void DrawKinds(SubTabs kinds) => kinds[1].Quiet = !GotoFucManager.Instance.IsLevelFull(WndType.KingdomWar);

    /// <param name="type"><see cref="ShowFiveCtrl.Tower"/>, or any other number for battles of two camps.</param>
    public void Show(HeroEntity row, int type)
    {
        var isTower = type == ShowFiveCtrl.Tower;
        var traits = isTower ? GameUtil.GetHeroSpecial(row.Special) : GameUtil.GetHeroPosition(row.Position);
        traitValue.Text = traits.Replace('/', '\n');
        fiveCtrl.Init(isTower ? row.FiveAgrsTower : row.FiveAgrsBattle, type);
    }
}
