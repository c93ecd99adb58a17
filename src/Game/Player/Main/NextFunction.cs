namespace Sixways.Game.Player;

/// <summary>Names the function or the road that the player's level opens next; it is gone when there is none.</summary>
public sealed class NextFunction : Component
{
    private Sprite icon = null!;
    private Label nameLab = null!, levelLab = null!;
    private FunctionEntity? shown;

    /// <summary>What opens from this level on, in order, without what is away until its event comes.</summary>
    public static IEnumerable<FunctionEntity> From(int level) =>
        Enumerable.Range(level, Math.Max(0, PlayerManager.Instance.playerMaxLevel - level + 1))
            .SelectMany(GotoFucManager.Instance.GetFunctionConfigOfLv).Where(GotoFucManager.Instance.IsHere)
            .Concat(StoryManager.Instance.LevelsToCome.Where(row => row.OpenLevel >= level))
            .OrderBy(row => row.OpenLevel);

    public void Redraw()
    {
        shown = From(PlayerInfo.Instance.Level + 1).FirstOrDefault();
        Object.Active = shown is not null;
        if (shown is null)
            return;
        icon.SpriteName = shown.FunctionIcon;
        nameLab.Text = LanguageTool.GetText(shown.FunctionName);
        levelLab.Text = LanguageTool.GetText("player_level_up_openlevel", shown.OpenLevel);
    }

    private void OnPress() => WeakTipCtrl.CreateTip(shown!.Desc);
}
