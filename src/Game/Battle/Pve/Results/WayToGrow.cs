namespace Sixways.Game.Battle;

/// <summary>A card of the defeat that leads to a function.</summary>
public sealed class WayToGrow : Component
{
    public WndType Function { get; set; }

    /// <summary>
    /// Whether the player can do something there at once, with what he has, that makes his team stronger. The altar opens on its heroes.
    /// </summary>
    /// <inheritdoc cref="WaysToGrow.Init"/>
    public static bool HelpsNow(WndType function, IReadOnlyCollection<int> fought, bool isStruck) =>
        GotoFucManager.Instance.IsLevelFull(function) && function switch
        {
            WndType.Hero or WndType.HeroList =>
                HeroManager.Instance.HeroRed() || StepOf(function, fought, isStruck) != null,
            WndType.Smithy => EquipManager.Instance.PieceToRaiseFor(fought, isStruck) is [_, var wearer, ..]
                && (fought.Count == 0 || fought.Contains(wearer)),
            WndType.SummonAltar => CallAltarManager.Instance.ShowRed(tab: 0),
            WndType.MainSkill => PlayerManager.Instance.MainHeroHaveRed(),
            _ => RedDots.Instance.IsLit(function),
        };

    /// <summary>What is done there for one of those who have fought, as far as that is known beforehand.</summary>
    /// <inheritdoc cref="WaysToGrow.Init"/>
    public static StepAtHand? StepOf(WndType function, IReadOnlyCollection<int> fought, bool isStruck) =>
        function is WndType.Hero or WndType.HeroList ? HeroManager.Instance.StepToRaise(fought, isStruck) : null;

    /// <summary>The function's own screen, and on it what would have helped those who have fought.</summary>
    /// <inheritdoc cref="WaysToGrow.Init"/>
    public static List<GotoPageInfo> PagesOf(WndType function, IReadOnlyCollection<int> fought, bool isStruck)
    {
        var gear = function == WndType.Smithy ? EquipManager.Instance.PieceToRaiseFor(fought, isStruck) : [];
        return StepOf(function, fought, isStruck) is { } step ? [new((int)function), step.Way] : [new((int)function, gear)];
    }

    /// <inheritdoc cref="WaysToGrow.Init"/>
    public void Init(IReadOnlyCollection<int> fought, bool isStruck)
    {
        if (StepOf(Function, fought, isStruck) is { } step)
            Object.Below<Label>()!.Text = step.Text;
        var card = Object.Get<Card>()!;
        card.Red = Function == WndType.DailyTask;
    }
}
