namespace Sixways.Game.Trials;

/// <summary>A door of the hub: the name of a mode, the level that opens it, and its red dot.</summary>
public sealed class TrialLandItem : Component
{
    /// <summary>The level of a function that is still to come.</summary>
    private const int Never = 999;

    private PictureCard card = null!;
    private TrialLandEntity? trial;
    private bool isToCome;

    public bool IsLit => card.Red;

    public void SetInfo(TrialLandEntity row)
    {
        var level = GotoFucManager.Instance.GetFunctionConfigOfId(row.FunctionId)?.OpenLevel ?? 0;
        (trial, isToCome) = (row, level == Never);
        card.Text = LanguageTool.GetText(row.Name);
        card.Lock = PlayerInfo.Instance.Level >= level ? ""
            : isToCome ? LanguageTool.GetText("trial_land_un_open")
            : LanguageTool.GetText(LanguageConstant.TRIAL_LAND_LOCK_TEXT, level);
        card.Note = LanguageTool.GetText($"trial_land_gives_{row.FunctionId}");
        card.Red = TrialLandManager.Instance.ShowRed(row.FunctionId);
    }

    public void UnOpen()
    {
        trial = null;
        card.Text = card.Lock = LanguageTool.GetText("trial_land_un_open");
        card.Note = "";
        card.Red = false;
    }

    private void OnClick()
    {
        if (trial is null)
            return;
        if (isToCome)
        {
            WeakTipCtrl.CreateTip("trial_land_un_open");
            return;
        }
        TrialLandManager.Instance.See(trial.FunctionId, card);
        GotoFucManager.Instance.GotoFunctionOfId(trial.FunctionId);
    }
}
