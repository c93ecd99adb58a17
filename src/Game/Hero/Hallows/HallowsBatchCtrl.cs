/*
 * Lets the player choose a target and a number of deep purifications, and hands both to the caller
 * without sending anything itself. Create needs a hallow that is awake and has a price for
 * purifying deeply, since it reads the hallow's record and the first cost. The stepper's range
 * comes from the settings and the bag, and OnCount keeps price and button in step with it.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>Asks how often to purify deeply in a row, and what for. Only the tries that help count.</summary>
public sealed class HallowsBatchCtrl : UIComponent
{
    private const string PATH = "HallowsBatchPanel";

    private SubTabs toggleItemList = null!;
    private Stepper selectBatchNumInput = null!;
    private PriceButton batchBtn = null!;
    private HolyDeviceEntity entity = null!;
    private Action<AttributeType, int>? chosen;

    private CostInfo Price => entity.HighPurifyCost[0];

    /// <summary>
    /// Whole tries that the bag pays for: 7 items at 2 each give 3. A price of 0 counts as 1, to
    /// avoid a division by zero.
    /// </summary>
    private int Affordable => KnapsackManager.Instance.GetItemNum(Price.Type) / Math.Max(1, Price.Num);

    /// <param name="chosen">Gets the attribute that shall rise, or 0 for the hallow's power, and the number of times.</param>
    public static HallowsBatchCtrl Create(HolyDeviceEntity hallow, Action<AttributeType, int> chosen)
    {
        var dialog = Create<HallowsBatchCtrl>(PATH);
        (dialog.entity, dialog.chosen) = (hallow, chosen);
        dialog.toggleItemList.Add(LanguageTool.GetText("hallow_power_short"));
        var purified = HallowsManager.Instance.GetHolyDeviceInfo(hallow.Camp)!.GetAttrDic();
        foreach (var attribute in hallow.DailyPurifyProp.Select(entry => entry.Attr))
            dialog.toggleItemList.Add(GameUtil.GetAttributeText(attribute)).Locked = HallowGrowth.IsFull(hallow, purified, attribute);
        var settings = GlobalConfig.Instance;
        // With too few items for even the smallest batch, the minimum still stands as the upper
        // end. The dialog then opens with a grey button.
        var most = Math.Clamp(dialog.Affordable, settings.batchRefiningMinTimes, settings.batchRefiningMaxTimes);
        (dialog.selectBatchNumInput.Least, dialog.selectBatchNumInput.Most) = (settings.batchRefiningMinTimes, most);
        dialog.OnCount();
        return dialog;
    }

    private void OnFullTarget(int place) => WeakTipCtrl.Refuse(Refused.AtHighestLevel);

    private void OnCount()
    {
        // The cast comes before the multiplication, so that a large count times a large price does
        // not overflow an int.
        var total = (long)selectBatchNumInput.Value * Price.Num;
        batchBtn.Show(Price.Type, total);
        batchBtn.Grey = Affordable < selectBatchNumInput.Value;
    }

    private void OnMin()
    {
        selectBatchNumInput.Value = selectBatchNumInput.Least;
        OnCount();
    }

    private void OnMax() => selectBatchNumInput.StepToMost();

    private void OnConfirm()
    {
        // The first tab is the hallow's power, so each attribute sits one place later than in
        // DailyPurifyProp: tab 3 stands for entry 2.
        var target = toggleItemList.Index == 0 ? default : entity.DailyPurifyProp[toggleItemList.Index - 1].Attr;
        var count = selectBatchNumInput.Value;
        if (Affordable < count)
            WeakTipCtrl.CreateTip("material_not_enough");
        else
            EndThen(() => chosen.Call(target, count));
    }
}
