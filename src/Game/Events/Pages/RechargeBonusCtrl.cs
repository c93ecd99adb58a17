namespace Sixways.Game.Events;

/// <summary>A gift for each day with a payment. The grand one, for several such days, stands beside them and is always seen.</summary>
[ActivityPage("RechargeBonusObj", EventKind.PaidDays)]
public sealed class RechargeBonusCtrl : ComActContentCtrl
{
    private ComActContentItem grand = null!;

    protected override void ShowSteps(IReadOnlyList<ActStep> steps)
    {
        grand.Show(steps[^1]);
        base.ShowSteps([.. steps.SkipLast(1)]);
    }
}
