/*
 * Shows one trial kind with its remaining fights and its list of levels. Create stores the kind,
 * and DrawState reads it on each draw, asking TrialLandManager for the counts and levels.
 */
namespace Sixways.Game.Trials;

/// <summary>The levels of one trial, with the stars won and what a fight brings.</summary>
public sealed class TrialLevelPanelCtrl : UIComponent
{
    private TrialStoryEntity trialStoryEntity = null!;
    private Picture picture = null!;
    private Sprite icon = null!;
    private Label nameText = null!, des = null!;
    private Fact remainVal = null!;
    private UIEndlessList grid = null!;

    private static TrialLandManager Trials => TrialLandManager.Instance;

    public static TrialLevelPanelCtrl Create(TrialStoryEntity kind)
    {
        var screen = Create<TrialLevelPanelCtrl>("TrialLevelPanel");
        // DrawState reads this field without a null check, so it must be set before the first
        // draw.
        screen.trialStoryEntity = kind;
        return screen;
    }

    protected override void DrawState()
    {
        var kind = trialStoryEntity;
        picture.Load(kind.Bg);
        icon.SpriteName = kind.Icon;
        (nameText.Text, des.Text) = (LanguageTool.GetText(kind.Name), LanguageTool.GetText(kind.Desc));
        // With a FightCount of 3 and one battle fought this reads "2/3".
        remainVal.Value = $"{kind.FightCount - Trials.GetTrialStoryBattleCount(kind.Type)}/{kind.FightCount}";
        // The same list fills the grid and is searched below, so the index found there matches the
        // row.
        var levels = Trials.GetTrialStoryWaveList(kind.Type);
        grid.Show(levels, (TrialLevelItemCtrl item, TrialStoryWaveEntity row) => item.Init(row));
        // Where the player goes on. The easier ones stand above.
        grid.OpenAt(levels.ToList().FindLastIndex(Trials.IsReached));
    }
}
