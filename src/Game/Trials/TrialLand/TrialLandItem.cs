namespace Sixways.Game.Trials;

/// <summary>A door of the hub: the name of a mode, the level that opens it, and its red dot.</summary>
public sealed class TrialLandItem : Component
{
    private PictureCard card = null!;
    private TrialLandEntity? trial;

    /// <summary>What waits behind it, if anything does.</summary>
    public Urge? Calls => card.Red ? card.Urge : null;

    public void SetInfo(TrialLandEntity row, bool calls)
    {
        var (navigation, function) = (GotoFucManager.Instance, (WndType)row.FunctionId);
        trial = row;
        card.Text = LanguageTool.GetText(row.Name);
        card.Lock = navigation.IsLevelFull(row.FunctionId) ? ""
            : LanguageTool.GetText(LanguageConstant.LEVEL_FORMAT, navigation.GetFunctionConfigOfId(row.FunctionId)?.OpenLevel);
        (card.Urge, card.Red) = (TrialOffers.UrgeOf(function), calls);
        card.Chances = card.Lock == "" ? TrialOffers.LeftToday(function) : "";
        // Some have prizes to open also between their hours.
        card.Note = !TrialOffers.HasPrize(function) && card.Lock == "" && OpeningHours.Next(row.FunctionId) is not "" and var hours
            ? hours
            : LanguageTool.GetText($"trial_land_gives_{row.FunctionId}");
    }

    public void UnOpen()
    {
        trial = null;
        card.Text = card.Lock = LanguageTool.GetText("trial_land_un_open");
        card.Note = card.Chances = "";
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
