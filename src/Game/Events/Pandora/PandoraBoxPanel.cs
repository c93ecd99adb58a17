/*
 * Lets the player mix fragments into boxes, and open, hurry or empty one box at a time. DrawState
 * derives the whole panel from the bag, from PandoraBoxDataMgr and from the selected box; clicks
 * change the selection or send an order. The big button has three meanings, depending on whether a
 * box is ready, opening or neither, and DrawState and OnOpen must tell them apart in the same way.
 * Mixing and hurrying first ask for a number, then check it again before anything is sent.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Events;

/// <summary>Fragments become boxes, and one box at a time opens by itself.</summary>
public sealed class PandoraBoxPanel : UIComponent
{
    private const int MostAtOnce = 99, Places = 8;

    private UIEndlessList boxGrid = null!;
    private PriceUnit mixCostUnit = null!;
    private PriceButton mixBtn = null!, mix2Btn = null!;
    private KnapsackItemCtr mixMakes = null!, mix2Makes = null!;
    private Button openBoxBtn = null!;
    private Countdown remainTimeLab = null!;
    private SceneObject light = null!;
    private Sprite curBoxIcon = null!;
    private ScaleTween boxAnim = null!;

    /// <summary>Null until a box is there; 0 once the player has put it back.</summary>
    private int? selected;

    private static PandoraBoxDataMgr Box => PandoraBoxDataMgr.Instance;

    private static KnapsackManager Bag => KnapsackManager.Instance;

    private static GlobalConfig Settings => GlobalConfig.Instance;

    private static IReadOnlyList<ItemBase> Boxes => Bag.GetSortedItems(BagType.PandoraBox);

    /// <summary>
    /// A panel that is still open is used again. One that is found but already closed is not, and a
    /// new one is made.
    /// </summary>
    [Function(WndType.Pandora)]
    public static PandoraBoxPanel OnCreate() =>
        UIManager.FindSeen<PandoraBoxPanel>() is { IsClosed: false } open ? open : Create<PandoraBoxPanel>("PandoraBoxPanel");

    protected override void DrawState()
    {
        // Read once, so that the selection and the grid work on the same list.
        var boxes = Boxes;
        // Keeps the selected box while it is owned and otherwise finds another. A selection of 0
        // is passed over, or a box that the player has put back would return with the next draw.
        if (!Box.IsOpening && selected != 0)
            selected = Selection.Keep(boxes, static owned => owned.id, selected ?? 0)?.id;
        // A box that is opening goes before the selection, which counts for nothing until it is
        // done.
        var shown = Box.IsOpening ? Box.CurOpenBoxId : selected ?? 0;
        // The grid has eight places however many boxes there are: with three boxes, five places
        // are drawn empty.
        boxGrid.Show([.. Enumerable.Range(0, Places).Select(boxes.At)], (KnapsackItemCtr icon, ItemBase? owned) =>
        {
            icon.Clear();
            icon.Init(owned, callback: _ => Choose(owned!.id));
            icon.Selected = !Box.IsOpening && owned != null && owned.id == selected;
        });
        curBoxIcon.SpriteName = shown == 0 ? "pdl_blackbox" : GameUtil.GetItemIconOfId(shown);
        curBoxIcon.Grey = shown == 0;
        boxAnim.Enabled = shown != 0;
        // The animation was stopped just above, perhaps halfway, so the icon is set back to its
        // starting size.
        if (shown == 0)
            boxAnim.ToStart();
        light.Active = Box.IsReady;
        // For a ready box the countdown gets no end, and its text is set to zero time by hand
        // below.
        remainTimeLab.End = Box.IsReady ? 0 : Box.CurBoxRemainTime;
        remainTimeLab.Object.Active = Box.IsOpening;
        if (Box.IsReady)
            remainTimeLab.Value = TimeUtility.ConvertTimeFromTimeSpan(0);
        // Ready is asked before opening, because a ready box still counts as opening.
        openBoxBtn.Text = LanguageTool.GetText(
            Box.IsReady ? "get_reward" : Box.IsOpening ? "pandora_speed_up_dialog_title" : "open_box_btn_lab");
        openBoxBtn.Grey = shown == 0;
        var cost = Settings.pandoraBoxComposeCost[0];
        mixCostUnit.SetPriceShow(cost.Type, cost.Num, isShowBg: true);
        // The colour goes by the whole cost, though the figure shows its first part alone.
        mixCostUnit.SetColor(Bag.IsCostEnough(Settings.pandoraBoxComposeCost) ? Palette.Ivory : Palette.Bad);
        mixBtn.Show(Settings.pandoraBoxComposeCost, 1);
        mix2Btn.Show(Settings.pandoraSeniorCost, 1);
        // The places in Kinds are the same numbers that OnMix and OnMixGilded pass on as the kind
        // to send.
        mixMakes.Init(PandoraBox.Kinds[0]);
        mix2Makes.Init(PandoraBox.Kinds[1]);
    }

    private void Choose(int item)
    {
        // A second click on the same box puts it back: 12 becomes 0, and another click makes it 12
        // again. While a box is opening, clicks change nothing.
        if (!Box.IsOpening)
            selected = selected == item ? 0 : item;
        Stale();
    }

    private void OnOpen()
    {
        if (Box.IsReady)
            openBoxBtn.SendOnce(() => Send(NetProtocol.ON_PANDORA_FRAGMENT_GET_REWARD));
        else if (Box.IsOpening)
            AskForHaste();
        else if (selected is null or 0)
            WeakTipCtrl.CreateTip("pandora_has_no_select_box");
        else
            openBoxBtn.SendOnce(() => Send(NetProtocol.ON_PANDORA_FRAGMENT_OPEN, new() { ["boxId"] = selected.Value }));
    }

    private void AskForHaste()
    {
        // The first setting is the time that one step saves, the second its price in diamonds.
        var (step, price) = (Settings.pandoraBoxFastTimeInfo[0], Settings.pandoraBoxFastTimeInfo[1]);
        var words = LanguageTool.GetText("pandora_speed_up_dialog_desc", price, TimeUtility.GetTimeText(step));
        AskForNumber(Box.GetSpeedUpTimes, "speed_up", words, asked =>
        {
            // Time has passed while the dialog was open.
            var count = Math.Min(asked, Box.GetSpeedUpTimes());
            // If 5 steps were asked for and 3 are enough by now, 3 are paid; at 0 nothing is sent.
            // The product is worked out as a long so that a large count can't overflow.
            if (count > 0 && Bag.IsItemEnoughWithTip(KnapsackType.Diamond, (long)count * price))
                openBoxBtn.SendOnce(() => Send(NetProtocol.ON_PANDORA_FRAGMENT_SPEED_UP, new() { ["count"] = count }));
        });
    }

    private void OnMix() => Combine(mixBtn, kind: 0, Settings.pandoraBoxComposeCost);

    private void OnMixGilded() => Combine(mix2Btn, kind: 1, Settings.pandoraSeniorCost);

    private void Combine(PriceButton button, int kind, List<CostInfo> cost)
    {
        // One mixture must be affordable before the dialog opens at all.
        if (!Bag.IsItemEnoughWithTip(cost))
            return;
        var words = LanguageTool.GetText($"pandora_mix_dialog_desc_{kind}", [.. cost.Select(part => $"{part.Num}")]);
        AskForNumber(Most, "mix", words, count =>
        {
            // Checked again for the full number, since the dialog's limit counts only the
            // fragments of the plain recipe and the bag may have changed meanwhile.
            if (Bag.IsItemEnoughWithTip(cost, times: count))
                button.SendOnce(() => Send(NetProtocol.ON_PANDORA_FRAGMENT_MIX, new() { ["count"] = count, ["type"] = kind }));
        });
    }

    /// <summary>After each order the first box is the chosen one again.</summary>
    private void Send(int code, JsonValue? fields = null) =>
        new SocketIOCommand(this, code, _ => selected = null) { FieldMap = fields ?? new() }.Send();

    /// <summary>The fragments decide, for both kinds.</summary>
    private static int Most()
    {
        var fragments = Settings.pandoraBoxComposeCost[0];
        // Whole mixtures only: 250 fragments at 20 each give 12, and 5000 give 250, which is cut
        // to 99. The price must be above 0, as it divides.
        return Math.Min(MostAtOnce, Bag.GetItemNum(fragments.Type) / fragments.Num);
    }

    /// <summary>
    /// The limit is passed both as its present value and as a function, so it can be worked out
    /// anew while the dialog is open. The word in what completes the keys of the title and the
    /// content.
    /// </summary>
    private static void AskForNumber(Func<int> most, string what, string words, Action<int> then) =>
        ConfirmNumDlg.CreateNumPanel(most(), most, then).RefreshUI(
            LanguageTool.GetText($"pandora_{what}_dialog_title"), LanguageTool.GetText($"pandora_{what}_dialog_content"), words,
            LanguageTool.GetText("cancel"), LanguageTool.GetText("sure"));
}
