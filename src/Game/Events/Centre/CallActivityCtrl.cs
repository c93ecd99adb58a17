namespace Sixways.Game.Events;

/// <summary>Tells in town that a hero can be called more easily now, and shows the way to the altar. It comes once after a login.</summary>
public sealed class CallActivityCtrl : UIComponent
{
    private const int FigureScale = 230, UsualHero = 70035;

    private Label contentLab1 = null!, contentLab2 = null!, contentLab3 = null!;
    private Sprite heroQualitySpr = null!;
    private SceneObject modelPos = null!;

    /// <summary>The function that the button leads to, its value, and the hero.</summary>
    private static List<int> Target => GlobalConfig.Instance.callActivityList;

    public static CallActivityCtrl Create(int eventId)
    {
        var popup = Create<CallActivityCtrl>("CallActivityPanel");
        popup.Init(eventId);
        return popup;
    }

    /// <summary>The other popups of the day wait behind this one.</summary>
    public override void End()
    {
        var isFirst = !IsClosed;
        base.End();
        if (isFirst)
            GotoFucManager.Instance.DequeueFunc();
    }

    private void Init(int eventId)
    {
        var hero = Target is [_, _, var told, ..] ? told : UsualHero;
        contentLab1.Text = LanguageTool.GetText($"act_{eventId}_des_1");
        contentLab2.Text = GameUtil.GetHeroName(hero);
        contentLab3.Text = LanguageTool.GetText($"act_{eventId}_des_3");
        heroQualitySpr.SpriteName = GameUtil.GetHeroQuality(hero);
        ViewManager.Instance.CreateUIModel(ShownRows.Hero(hero)?.ModelId ?? 0, modelPos, FigureScale, pathName: "HeroView");
    }

    private void OnGoTo()
    {
        base.End();
        GotoFucManager.Instance.GotoFunctionOfId(
            Target.ElementAtOrDefault(0), Target.ElementAtOrDefault(1) is > 0 and var value ? [value] : []);
    }
}
