/*
 * Trades normal calling tickets for advanced ones at Ratio to one. OnCreated lays out a ring with
 * one ball for each ticket needed, DrawState sets the limits of the stepper from the stock, and
 * OnCompose checks the stock again before it asks the manager.
 */
namespace Sixways.Game.Bosses;

/// <summary>Several calling balls become a loud one.</summary>
public sealed class WildBossComposeCtrl : UIComponent
{
    private const int UsualRatio = 3, MostAtOnce = 999, Radius = 96;

    private Sprite ballObj = null!;
    private Fact normalLab = null!, advancedLab = null!;
    private Stepper count = null!;
    private Button composeBtn = null!;

    private static int Ratio => GlobalConfig.Instance.dragonBallTransformCount is > 0 and var ratio ? ratio : UsualRatio;

    private static long Normal => KnapsackManager.Instance.GetItemNum(KnapsackType.NormalBossCallTicket);

    /// <summary>
    /// The remainder is dropped: 11 tickets at a ratio of 3 make 3. The cap is applied before the
    /// cast, so a huge stock cannot overflow the int.
    /// </summary>
    private static int Most => (int)Math.Min(Normal / Ratio, MostAtOnce);

    public static WildBossComposeCtrl Create() => Create<WildBossComposeCtrl>("WildBossComposePanel");

    protected override void OnCreated()
    {
        base.OnCreated();
        for (var place = 0; place < Ratio; place++)
        {
            // The first ball stands at the top and the rest follow at even steps: with 3 they are
            // at 90, 210 and 330 degrees.
            var angle = Math.Tau * place / Ratio + Math.PI / 2;
            var ball = ballObj.Object.Copy(ballObj.Object.Parent);
            ball.Transform.LocalPosition += new Vector3((float)Math.Cos(angle), (float)Math.Sin(angle), 0) * Radius;
        }
        ballObj.Object.Active = false;
    }

    protected override void DrawState()
    {
        (normalLab.Value, advancedLab.Value) =
            ($"{Normal:N0}", $"{KnapsackManager.Instance.GetItemNum(KnapsackType.AdvancedBossCallTicket):N0}");
        // The stepper keeps at least 1 even when nothing can be made; the grey button tells of
        // that instead.
        count.Most = Math.Max(1, Most);
        composeBtn.Grey = Most < 1;
    }

    private void OnMax() => count.StepToMost();

    private void OnReset() => count.Value = 1;

    private void OnCompose()
    {
        // With too few tickets Most is 0 and the count still 1, so the press is refused here.
        if (count.Value > Most)
            WeakTipCtrl.Refuse(Refused.NotEnoughItems);
        else
            composeBtn.SendOnce(() => WildBossManager.Instance.Compose(count.Value));
    }
}
