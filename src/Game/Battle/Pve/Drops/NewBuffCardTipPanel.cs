/*
 * Shows one card's picture and translated texts and holds the battle from Create until End, so
 * each Create needs its End before the fight can go on.
 */
namespace Sixways.Game.Battle;

/// <summary>Explains the first card that the player ever finds. Battle time stands still meanwhile.</summary>
public sealed class NewBuffCardTipPanel : UIComponent
{
    private ItemPicture icon = null!;
    private Label cardNameLab = null!, cardDesc = null!;

    public static NewBuffCardTipPanel Create(EndlessBuffCardEntity row)
    {
        var panel = Create<NewBuffCardTipPanel>(nameof(NewBuffCardTipPanel));
        panel.icon.Picture = row.Icon;
        (panel.cardNameLab.Text, panel.cardDesc.Text) = (LanguageTool.GetText(row.Name), LanguageTool.GetText(row.Desc));
        // Comes last, so that an exception while the panel is being filled leaves battle time
        // running.
        BattleManager.Instance.StopTime();
        return panel;
    }

    public override void End()
    {
        BattleManager.Instance.GoOn();
        base.End();
    }
}
