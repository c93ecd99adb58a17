namespace Sixways.Game.Battle;

/// <summary>A card of the defeat that leads to a function.</summary>
public sealed class WayToGrow : Component
{
    public WndType Function { get; set; }

    /// <summary>
    /// Whether the player can do something there at once, with what he has, that makes his team stronger. The altar opens on its heroes.
    /// </summary>
    public bool HelpsNow => Helps(Function);

    /// <inheritdoc cref="HelpsNow"/>
    public static bool Helps(WndType function) => GotoFucManager.Instance.IsLevelFull(function) && function switch
    {
        WndType.Smithy => EquipManager.Instance.PieceToRaiseFor([]) is not [],
        WndType.SummonAltar => CallAltarManager.Instance.ShowRed(tab: 0),
        WndType.MainSkill => PlayerManager.Instance.MainHeroHaveRed(),
        _ => RedDots.Instance.IsLit(function),
    };

    public void Init()
    {
        var card = Object.Get<Card>()!;
        (card.Red, card.Urge) = (Function == WndType.DailyTask, Urge.Prize);
    }
}
