namespace Sixways.Game.Trials;

/// <summary>A door of the hub: the name of a mode, the level that opens it, and its red dot.</summary>
public sealed class TrialLandItem : Component
{
    private PictureCard card = null!;
    private TrialLandEntity? trial;

    public bool IsLit => card.Red;

    public void SetInfo(TrialLandEntity row)
    {
        var navigation = GotoFucManager.Instance;
        trial = row;
        card.Text = LanguageTool.GetText(row.Name);
        card.Lock = navigation.IsLevelFull(row.FunctionId) ? ""
            : LanguageTool.GetText(LanguageConstant.LEVEL_FORMAT, navigation.GetFunctionConfigOfId(row.FunctionId)?.OpenLevel);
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
        TrialLandManager.Instance.See(trial.FunctionId, card);
        GotoFucManager.Instance.GotoFunctionOfId(trial.FunctionId);
    }
}
