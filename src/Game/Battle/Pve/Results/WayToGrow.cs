namespace Sixways.Game.Battle;

/// <summary>A card of the defeat that leads to a function; pale, with its level, while that is locked.</summary>
public sealed class WayToGrow : Component
{
    private const float StandsBack = .6f;

    private Sprite icon = null!;
    private Badge lockLab = null!;

    public WndType Function { get; set; }

    /// <summary>Whoever has come to its end there, or has no prize to take, is shown the other ways.</summary>
    public bool IsFinished => Function switch
    {
        _ when IsForPrizes => !RedDots.Instance.IsLit(Function),
        _ when !GotoFucManager.Instance.IsLevelFull(Function) => false,
        WndType.Smithy => EquipManager.Instance.PageWithWork == null,
        WndType.MainSkill => PlayerManager.Instance.HasAllTalents,
        _ => false,
    };

    private bool IsForPrizes => Function == WndType.DailyTask;

    public void Init()
    {
        var navigation = GotoFucManager.Instance;
        icon.Grey = !navigation.IsLevelFull(Function);
        var level = navigation.GetFunctionConfigOfId((int)Function)?.OpenLevel;
        lockLab.Text = icon.Grey ? LanguageTool.GetText(LanguageConstant.LEVEL_FORMAT, level) : "";
        var card = Object.Get<Card>()!;
        card.Alpha = icon.Grey ? StandsBack : 1;
        (card.Red, card.Urge) = (IsForPrizes, Urge.Prize);
    }
}
