/*
 * Draws one kind of speed-up item with its cost, its gain and its thanks, and sends its use on a
 * study to the server. SetInfo keeps the row and the step and draws from them; OnUse works on the
 * same two fields, but tests the time left, the speed-ups left and the cost again before it sends.
 */
namespace Sixways.Game.Guild;

/// <summary>Something that can be given to a running study.</summary>
public sealed class AccelerateItem : Component
{
    private KnapsackItemCtr icon = null!;
    private Label nameLab = null!, descLab = null!;
    private Fact savesLab = null!, ownedLab = null!, thanksLab = null!;
    private Button useBtn = null!;
    private TechnologySpeedUpEntity row = null!;
    private TechnologyStep step = null!;

    private bool IsPaid => KnapsackManager.Instance.IsCostEnough(row.CostInfo);

    public void SetInfo(TechnologySpeedUpEntity entity, TechnologyStep study)
    {
        (row, step) = (entity, study);
        // Only the first cost is drawn, so CostInfo must hold at least one; IsPaid still tests the
        // whole list.
        var cost = row.CostInfo[0];
        icon.Init(cost.Type, cost.Num);
        GameUtil.SetItemNameById(nameLab, cost.Type);
        descLab.Text = GameUtil.GetItemDesById(cost.Type).Split('\n')[0];
        savesLab.Value = $"{row.Time / 60}m";
        ownedLab.Value = GameUtil.GetAmountText(KnapsackManager.Instance.GetItemNum(cost.Type));
        thanksLab.Value = $"x{row.RewardInfo.Sum(thanks => thanks.Num)}";
        useBtn.Text = LanguageTool.GetText(
            IsPaid ? LanguageConstant.SOCIETY_TECHNOLOGY_ACCELERATE_USE : LanguageConstant.SOCIETY_TECHNOLOGY_BUY);
        // Missing items do not grey the button: they only change its text, and OnUse has a branch
        // for them.
        useBtn.Grey = !step.IsRunning || SocietyManager.Instance.SpeedUpsLeft == 0;
    }

    private void OnUse()
    {
        var least = GlobalConfig.Instance.techSpeedUpMinTime;
        // The lower bound of 1 turns down a study with 0 left even if the setting is 0. With a
        // setting of 300, 299 left is refused and 300 passes.
        if (step.Study.Remaining < Math.Max(1, least))
            WeakTipCtrl.CreateTip(LanguageConstant.SOCIETY_TECHNOLOGY_ACCELERATE_MIN_TIME, least / 60);
        else if (SocietyManager.Instance.SpeedUpsLeft == 0)
            WeakTipCtrl.Refuse(Refused.NoneLeftToday);
        else if (IsPaid)
            useBtn.SendOnce(() => new SocketIOCommand(NetProtocol.ON_SOCIETY_TECHONLOGY_ACCELERATE)
            {
                ["techId"] = step.Row.TechId, ["type"] = row.Type
            }.Send());
        else
            GetPathTips.Create(row.CostInfo[0].Type);
    }
}
