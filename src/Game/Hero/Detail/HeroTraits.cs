namespace Sixways.Game.Hero;

/// <summary>A hero's five ratings in one kind of battle, and what it is good at there.</summary>
public sealed class HeroTraits : Component
{
    private ShowFiveCtrl fiveCtrl = null!;
    private Label traitValue = null!;

    /// <summary>What somebody who has just joined is good for, in a line.</summary>
    public static string OnTheRoad(HeroEntity row) =>
        LanguageTool.GetText("hero_good_at", GameUtil.GetHeroSpecial(row.Special).Replace("/", ", "));

    /// <summary>
    /// How strong he could be at once, and in whose gear; empty for heroes who are not owned, and when there is none. On the first evening
    /// everybody is dressed by and by.
    /// </summary>
    public static string CouldWear(HeroEntity row) => HeroManager.Instance.GetOwnHero(row.Id) switch
    {
        { level: > 1, FirstGear: ({ } mate, var power) } =>
            LanguageTool.GetText("hero_could_wear", LanguageTool.GetText(mate.config.Name), $"{power:N0}"),
        { level: > 1, FirstGear: (null, var power) } => LanguageTool.GetText("hero_could_wear_best", $"{power:N0}"),
        _ => "",
    };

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
