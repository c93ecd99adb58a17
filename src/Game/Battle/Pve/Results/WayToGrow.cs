namespace Sixways.Game.Battle;

/// <summary>A card of the defeat that leads to a function; pale, with its level, while that is locked.</summary>
public sealed class WayToGrow : Component
{
    private const float StandsBack = .6f;

    private Sprite icon = null!;
    private Badge lockLab = null!;

    public WndType Function { get; set; }

    public void Init()
    {
        var navigation = GotoFucManager.Instance;
        icon.Grey = !navigation.IsLevelFull(Function);
        var level = navigation.GetFunctionConfigOfId((int)Function)?.OpenLevel;
        lockLab.Text = icon.Grey ? LanguageTool.GetText(LanguageConstant.LEVEL_FORMAT, level) : "";
        Object.Get<Card>()!.Alpha = icon.Grey ? StandsBack : 1;
    }
}
