namespace Sixways.Game.Summit;

/// <summary>A group on its way to the cup: those who have won their first match, and those who have won two.</summary>
public sealed class OutGameGroupItem : Component
{
    private OutGamePlayerHeadItem[] first = [], second = [];

    public void SetInfo(string groupName, IReadOnlyList<OutGameMatch> matches)
    {
        var byStep = matches.ToLookup(match =>
            match.step is PeakGameState.OutGame32To16FirstDay ? PeakGameState.OutGame32To16SecondDay : match.step);
        var (openers, quarters) = (byStep[PeakGameState.OutGame32To16SecondDay].ToList(), byStep[PeakGameState.OutGame16TO8].ToList());
        foreach (var (place, head) in first.Index())
            head.SetInfo(groupName, openers.ElementAtOrDefault(place), quarters.ElementAtOrDefault(place / 2));
        foreach (var (place, head) in second.Index())
            head.SetInfo(groupName, quarters.ElementAtOrDefault(place), byStep[PeakGameState.OutGame8TO4].FirstOrDefault());
    }
}
