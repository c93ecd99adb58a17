/*
 * Sets the charging station's present level beside the next one in three rows (level, limit, rate)
 * and sends the request to raise it. Compare builds each row from the same two table rows, and the
 * button takes its price and greyness from PlayerPowerRepManager.ShowPrice. At the highest level
 * the second column reads MAX and a click only gives a tip.
 */
namespace Sixways.Game.Lord;

/// <summary>The charging station's level beside its next one, and the button that raises it.</summary>
public sealed class PowerRepertoryLevelUpCtrl : UIComponent
{
    private const string Highest = "MAX";

    private AttributeRows rows = null!;
    private PriceButton levelUpBtn = null!;

    private static PlayerPowerRepManager Station => PlayerPowerRepManager.Instance;

    public static void OnCreate()
    {
        // A second call while the window is found leaves that one in place instead of stacking
        // another.
        if (UIManager.Find<PowerRepertoryLevelUpCtrl>() != null)
            return;
        Create<PowerRepertoryLevelUpCtrl>("PowerRepertoryLevelUp");
    }

    protected override void DrawState()
    {
        Station.ShowPrice(levelUpBtn);
        rows.Show(
        [
            Compare("hero_level_tip", row => row?.Level ?? 0, LanguageTool.GetText("level_format")),
            Compare("power_repertory_memory_limt_title", row => row?.MaxPower ?? 0, "{0}"),
            Compare("power_repertory_memory_rate_title", PlayerPowerRepManager.PercentOf, "{0}", unit: "%"),
        ]);
    }

    /// <summary>
    /// A rate of 3 now and 4 next is written as "30%" and "40%  (+10%)", since PercentOf multiplies
    /// by ten. A level without a row counts as 0.
    /// </summary>
    private static AttributeFact Compare(string titleKey, Func<ChargingStationLevelEntity?, int> valueOf, string format, string unit = "")
    {
        var now = valueOf(Station.GetPowerInfoByLevel(Station.CurPowerPerLevel));
        var next = Station.NextLevel is { } row ? $"{Written(valueOf(row))}  (+{valueOf(row) - now}{unit})" : Highest;
        return new("", LanguageTool.GetText(titleKey), Written(now), next);

        string Written(int value) => string.Format(format, value) + unit;
    }

    /// <summary>
    /// The highest level is ruled out first, because the check of the cost needs the next level's
    /// row.
    /// </summary>
    private void OnLevelUp()
    {
        if (Station.NextLevel is not { } next)
            WeakTipCtrl.CreateTip("power_repertory_has_max");
        else if (!KnapsackManager.Instance.IsCostEnough(next.CostInfo))
            WeakTipCtrl.CreateTip("diamond_not_engough");
        else
            levelUpBtn.SendOnce(new SocketIOCommand(this, NetProtocol.ON_PLAYER_POWER_REP_LEVEL_UP, OnRaised).Send);
    }

    private void OnRaised(JsonValue reply)
    {
        // The next level is dearer.
        Pointer.EndClick();
        AudioManager.Instance.PlaySound("equipStrengthen");
    }
}
