/*
 * Shows what the charging station holds and lets the player choose how much stamina to take out.
 * DrawState renews the limit of the stepper from the stored amount and then passes the present
 * choice through Choose, which also decides whether the take button is grey. Raising the level is
 * left to PowerRepertoryLevelUpCtrl.
 */
namespace Sixways.Game.Lord;

/// <summary>The charging station: what it holds, and taking stamina out of it.</summary>
public sealed class PowerRepertoryPanel : UIComponent
{
    private Fact level = null!;
    private Label rate = null!;
    private Progress stored = null!;
    private Stepper amount = null!;
    private PriceButton levelUpBtn = null!;
    private Button takeBtn = null!;

    private static PlayerPowerRepManager Station => PlayerPowerRepManager.Instance;

    public static void OnCreate()
    {
        if (UIManager.Find<PowerRepertoryPanel>() != null)
            return;
        Create<PowerRepertoryPanel>("PowerRepertoryPanel");
    }

    protected override void DrawState()
    {
        // A station at level 0 shows the rate and limit of level 1, while its label still says 0.
        var row = Station.GetPowerInfoByLevel(Math.Max(1, Station.CurPowerPerLevel));
        level.Value = LanguageTool.GetText("level_format", Station.CurPowerPerLevel);
        rate.Text = LanguageTool.GetText("power_repertory_desc_new", PlayerPowerRepManager.PercentOf(row));
        stored.Show(Station.CurPowerMemory, row?.MaxPower ?? 0);
        Station.ShowPrice(levelUpBtn);
        amount.Most = Station.CurPowerMemory;
        Choose(amount.Value);
    }

    private void Choose(int count)
    {
        amount.Value = count;
        // Goes by what the stepper holds after the write, not by count.
        takeBtn.Grey = amount.Value < 1;
    }

    private void OnMax() => Choose(amount.Most);

    private void OnLevelUp()
    {
        if (Station.NextLevel != null)
            PowerRepertoryLevelUpCtrl.OnCreate();
    }

    /// <summary>
    /// Nothing is sent for an amount of 0.
    /// </summary>
    private void OnTakeOut()
    {
        if (amount.Value > 0)
            takeBtn.SendOnce(new SocketIOCommand(this, NetProtocol.ON_PLAYER_POWER_REC) { ["num"] = amount.Value }.Send);
    }
}
