/*
 * Runs the screen around one chosen hallow, curEntity, and draws all of it in DrawState from the
 * manager's records. A button sends its command through HallowsManager, whose callback brings the
 * effect, popup or offer and then calls Stale. A deep purification only leaves its changes in
 * offer; while that is set, the save buttons replace the purifying ones, until OnTaken, OnUnSave
 * or Choose clears it. Closing and changing tabs go through UnlessWasted, so that a gain in power
 * is not lost unasked.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>The cave of the hallows: one for each land, woken by its heroes, raised by their stars and purified by luck.</summary>
public sealed class HallowsController : UIRootComponent, IShowsGrowth
{
    private const string PATH = "HallowsPanel";
    private const float CountSeconds = .8f;

    private HallowsTab[] tabs = [];
    private HallowRotationPoint modelParent = null!;
    private Particles effect = null!;
    private Label nameLab = null!, desc = null!, addLevelCondition = null!, purifyCountValue = null!,
        swordValue = null!, batchClearSucLab = null!;
    private Badge levelLab = null!;
    private Fact total = null!, addPropRatioValue = null!;
    private AttributeRows grid = null!;
    private Progress starBar = null!;
    private Button levelBtn = null!, summonBtn = null!, saveBtn = null!, unSaveBtn = null!, batchClearBtn = null!;
    private PriceButton normalTransBtn = null!, supreTransBtn = null!;
    private SceneObject clearBtnObj = null!, saveBtnsObj = null!, fullMark = null!;

    /// <summary>What the last deep purification has offered, until the player takes or leaves it.</summary>
    private IReadOnlyDictionary<AttributeType, float>? offer;
    private HolyDeviceEntity curEntity = null!;
    /// <summary>
    /// Made from the record just before a purification or a taken offer is sent; OnApplied measures
    /// the gains against it.
    /// </summary>
    private HolyDeviceInfo? before;
    /// <summary>
    /// The power that the total shows or is counting towards. It differs from the record only until
    /// DrawAttributes notices and starts the count.
    /// </summary>
    private int shownPower;

    public Vector2 GrowthPlace => new(-174, 70);

    private static HallowsManager Hallows => HallowsManager.Instance;

    private static HeroManager Heroes => HeroManager.Instance;

    private static KnapsackManager Bag => KnapsackManager.Instance;

    private int Camp => curEntity.Camp;

    private HolyDeviceInfo? Hallow => Hallows.GetHolyDeviceInfo(Camp);

    /// <summary>
    /// Null when the table has no further level. A sleeping hallow counts as level 0, so its next
    /// is 1.
    /// </summary>
    private HolyDeviceLevelEntity? NextLevel => Hallows.GetHolyDeviceLevelEntity(Camp, (Hallow?.Level ?? 0) + 1);

    /// <summary>The share that its level adds to what purifying has given.</summary>
    private float LevelBonus => Hallows.GetHolyDeviceLevelEntity(Camp, Hallow?.Level ?? 0)?.AddPropRatio ?? 0;

    /// <summary>
    /// What the offer would add to the power, negative for a loss. Without an offer it is 0, which
    /// lets UnlessWasted go on at once.
    /// </summary>
    private int OfferedPower => offer == null ? 0 : GameUtil.GetBattleSword(offer, isHero: false);

    [Function(WndType.Pyx)]
    public static HallowsController Create()
    {
        var screen = Create<HallowsController>(PATH);
        screen.Choose(Hallows.GetHolyDeviceEntityDic().Keys.FirstOrDefault());
        return screen;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Closing has to pass Leave, or an offer worth keeping would vanish without a question.
        SetWndPanelCloseEvent(Leave);
    }

    protected override void DrawState()
    {
        // Tabs and rows are paired by place, in the table's order, and the pairing ends with the
        // shorter of the two.
        foreach (var (tab, row) in tabs.Zip(Hallows.GetHolyDeviceEntityDic().Values))
        {
            var isRed = Hallows.CanUpgradePyx(row.Camp) || Hallows.CanBaptizePyx(row);
            tab.Init(row, Hallows.GetHolyDeviceInfo(row.Camp) != null, row == curEntity, isRed);
        }
        nameLab.Text = LanguageTool.GetText(curEntity.Name);
        desc.Text = LanguageTool.GetText($"pyx_des_{Camp}");
        modelParent.Show(curEntity.ModelId, Hallow != null);
        // At most one of three things shows: the save buttons while an offer is open, the full
        // mark when nothing is left to purify, or else the purifying buttons. A sleeping hallow
        // shows none of them.
        var isFull = Hallow != null && HallowGrowth.IsFull(curEntity, Hallow.GetAttrDic());
        (clearBtnObj.Active, fullMark.Active) = (Hallow != null && offer == null && !isFull, offer == null && isFull);
        saveBtnsObj.Active = offer != null;
        DrawGrowth();
        DrawAttributes();
        if (Hallow != null)
            DrawPurifying();
    }

    /// <summary>
    /// Drops any open offer without asking, so the question has to come first, as in OnTab. A camp
    /// without a row changes nothing.
    /// </summary>
    private void Choose(int camp)
    {
        if (Hallows.GetHolyDeviceEntityByCamp(camp) is not { } row)
            return;
        (curEntity, offer) = (row, null);
        // The number of the hallow before may still be counting.
        total.Object.StopMotions();
        // Taking over the new hallow's power at once leaves DrawAttributes no difference to count;
        // otherwise the total would run from one hallow's power to the other's.
        shownPower = Hallow?.BattleSword ?? 0;
        Stale();
    }

    private void OnTab(int camp)
    {
        // While a reply is awaited the tabs do nothing: OnOffered stores its changes for whichever
        // hallow is chosen then, so a switch would pin them on the wrong one.
        if (camp != Camp && !this.IsWaiting())
            UnlessWasted(() => Choose(camp));
    }

    /// <summary>A sleeping hallow asks for heroes, one that is awake for their stars.</summary>
    private void DrawGrowth()
    {
        var land = GameUtil.GetCampName(Camp);
        levelLab.Text = Hallow == null ? "" : LanguageTool.GetText("level_format", Hallow.Level);
        levelBtn.Object.Active = Hallow != null && NextLevel != null;
        summonBtn.Object.Active = Hallow == null;
        starBar.Object.Active = Hallow == null || NextLevel != null;
        if (Hallow == null)
        {
            var owned = Heroes.GetHeroNumber(Camp);
            // The red mark also serves as the answer to "enough heroes?" for both texts below, so
            // it has to be set before them.
            summonBtn.Red = owned >= curEntity.UnlockHeroCount;
            addLevelCondition.Text = LanguageTool.GetText(summonBtn.Red ? "hallows_enough_heroes" : "hallows_summon_2", land);
            ShowGathered(owned, curEntity.UnlockHeroCount);
            summonBtn.Text = LanguageTool.GetText(summonBtn.Red ? "remove_seal" : "go_to_summon");
            return;
        }
        var stars = Heroes.CampHeroStars().GetValueOrDefault(Camp);
        addLevelCondition.Text = NextLevel == null
            ? ErrorStatus.GetText(Refused.HallowAtHighestLevel)
            : LanguageTool.GetText("add_level_tip1", land);
        // At the highest level nothing is wanted and the bar is already hidden.
        ShowGathered(stars, NextLevel?.HeroStars ?? 0);
        levelBtn.Grey = !Hallows.CanUpgradePyx(Camp);
        levelBtn.Red = !levelBtn.Grey;
    }

    /// <summary>
    /// The count is capped at what is wanted: 14 of 10 shows as 10 of 10.
    /// </summary>
    private void ShowGathered(int count, int wanted) => starBar.Show(Math.Min(count, wanted), wanted);

    private void DrawAttributes()
    {
        (addPropRatioValue.Object.Active, addPropRatioValue.Value) = (LevelBonus > 0, $"+{LevelBonus * 100:0.##}%");
        // Each row joins up to three parts: what purifying gave, what the level adds to it, and
        // what the offer would change. With 200 purified, a bonus of 0.15 and an offer of 12.5 it
        // reads 200.0 +30.0 +12.5.
        grid.Show(curEntity.DailyPurifyProp.Select(entry => entry.Attr).Select(attribute =>
        {
            var purified = Hallow?.GetAttrVal(attribute) ?? 0;
            return AttributeFact.Of(attribute, 0) with { Value = $"{purified:N1}{Extra(purified)}{Offered(attribute)}" };
        }));
        total.Value = $"{shownPower:N0}";
        // The old number is written first and then counted to the new one, so the player sees the
        // power move after a purification or a new level.
        if (Hallow != null && shownPower != Hallow.BattleSword)
            CountPower(Hallow.BattleSword);
    }

    private string Extra(float purified) => purified * LevelBonus > 0
        ? " " + WidgetUtility.GetTextWithColor(Palette.Good, $"+{purified * LevelBonus:N1}")
        : "";

    /// <summary>
    /// Empty without an offer, and for an attribute that it leaves alone. The format writes the
    /// sign for both directions: 12.5 becomes +12.5, and -3 stays -3.
    /// </summary>
    private string Offered(AttributeType attribute) => offer?.GetValueOrDefault(attribute) is { } change and not 0
        ? "  " + WidgetUtility.GetTextWithColor(change > 0 ? Palette.Honey : Palette.Bad, $"{change:+#,0.#;-#,0.#}")
        : "";

    /// <summary>
    /// The new power is noted before the count begins, so a redraw in the meantime finds no
    /// difference and does not start it again.
    /// </summary>
    private void CountPower(int power)
    {
        var from = shownPower;
        shownPower = power;
        total.Object.StopMotions();
        Motion.Number(total.Object, from, power, CountSeconds, value => total.Value = $"{value:N0}");
    }

    private void DrawPurifying()
    {
        // This can fall below zero if the record holds more tries than the daily limit, so the
        // text stops at 0 while the button only asks for more than 0.
        var left = GlobalConfig.Instance.dailyPurifyCount - Hallow!.purifyCount;
        purifyCountValue.Text = $"{LanguageTool.GetText("clear_count")} {Math.Max(0, left)}/{GlobalConfig.Instance.dailyPurifyCount}";
        Offer(normalTransBtn, curEntity.DailyPurifyCost, isOpen: left > 0, HallowsManager.IsPurifyingDue(curEntity, Hallow));
        Offer(supreTransBtn, curEntity.HighPurifyCost, isOpen: true, Bag.IsCostEnough(curEntity.HighPurifyCost));
        batchClearBtn.Grey = curEntity.HighPurifyCost.Count == 0;
        swordValue.Text = $"{OfferedPower:+#,0;-#,0;+0}";
        // No change reads +0 and counts as good. Only a real loss turns the number bad and makes
        // refusing the main button.
        swordValue.Colour = OfferedPower < 0 ? Palette.Bad : Palette.Good;
        (saveBtn.Kind, unSaveBtn.Kind) = OfferedPower < 0 ? (ButtonKind.Plain, ButtonKind.Main) : (ButtonKind.Main, ButtonKind.Plain);
    }

    /// <summary>
    /// Shows only the first price, though the callers check the whole cost. With an empty cost the
    /// button turns grey, carries no red mark and keeps the price it had.
    /// </summary>
    private static void Offer(PriceButton button, IList<CostInfo> cost, bool isOpen, bool isDue)
    {
        if (cost is [var price, ..])
            button.Show(price.Type, price.Num);
        button.Red = isDue && cost.Count > 0;
        button.Grey = !isOpen || cost.Count == 0;
    }

    /// <summary>An offer that is on its way has been paid for, and would never be seen.</summary>
    private void Leave()
    {
        if (!this.IsWaiting())
            UnlessWasted(End);
    }

    /// <summary>What would make the hallow stronger is not thrown away without a question.</summary>
    private void UnlessWasted(Action goOn)
    {
        // A loss or an unchanged power goes on at once; from a gain of 1 the player is asked, and
        // goOn runs only on confirmation.
        if (OfferedPower < 1)
            goOn();
        else
            ConfirmDlg.CreateWarning(
                goOn, LanguageTool.GetText("clear_tips_title"), LanguageTool.GetText("clear_tips_desc"),
                LanguageTool.GetText("clear_tips_tip"), confirm: LanguageTool.GetText("clear_tips_confirm"));
    }

    private void OnSummon()
    {
        // One button has two uses: with enough heroes it wakes the hallow, otherwise it leads to
        // where heroes are summoned.
        if (Heroes.GetHeroNumber(Camp) >= curEntity.UnlockHeroCount)
            summonBtn.SendOnce(() => Hallows.Wake(Camp, OnAwake));
        else
            GotoFucManager.Instance.GotoFunctionOfId(WndType.SummonAltar);
    }

    private void OnAwake()
    {
        effect.Play();
        HallowSealCtrl.Create(curEntity);
        Stale();
    }

    private void OnLevelUp()
    {
        // The highest level is asked about first, because CanUpgradePyx is false there too and the
        // player would be told that stars are missing.
        if (NextLevel == null)
            WeakTipCtrl.Refuse(Refused.HallowAtHighestLevel);
        else if (!Hallows.CanUpgradePyx(Camp))
            WeakTipCtrl.Refuse(Refused.HallowNeedsStars);
        else
            levelBtn.SendOnce(() => Hallows.Raise(Hallow!, OnRisen));
    }

    private void OnRisen()
    {
        effect.Play();
        // The record already holds the new level here, and the popup relies on that: it takes the
        // level before as one less.
        HallowsLevelCtr.Create(Hallow!);
        Stale();
    }

    private void OnPurify()
    {
        if (Hallow!.purifyCount >= GlobalConfig.Instance.dailyPurifyCount)
            WeakTipCtrl.CreateTip("clear_count_not");
        else if (Bag.IsItemEnoughWithTip(curEntity.DailyPurifyCost))
            normalTransBtn.SendOnce(() => Apply(() => Hallows.Purify(Camp, OnApplied)));
    }

    private void OnDeepPurify()
    {
        if (curEntity.HighPurifyCost is not [var price, ..])
            return;
        // Too few items bring up the ways to get the first one instead of a command.
        if (Bag.IsCostEnough(curEntity.HighPurifyCost))
            supreTransBtn.SendOnce(() => Hallows.PurifyDeeply(Camp, OnOffered));
        else
            GetPathTips.Create(price.Type, curEntity.HighPurifyCost);
    }

    private void OnBatch()
    {
        if (curEntity.HighPurifyCost.Count > 0)
            HallowsBatchCtrl.Create(curEntity, OnBatchChosen);
    }

    private void OnBatchChosen(AttributeType target, int count) =>
        batchClearBtn.SendOnce(() => Hallows.PurifyOften(Camp, target, count, OnOfferedMany));

    private void OnOfferedMany(IReadOnlyDictionary<AttributeType, float> changes)
    {
        OnOffered(changes);
        // This has to follow OnOffered, which empties the label so that a single try does not show
        // the result of an earlier batch.
        batchClearSucLab.Text = LanguageTool.GetText("batch_clear_suc_format", Hallow!.success);
    }

    private void OnOffered(IReadOnlyDictionary<AttributeType, float> changes)
    {
        offer = changes;
        batchClearSucLab.Text = "";
        Stale();
    }

    private void OnSave() => saveBtn.SendOnce(() => Apply(() => Hallows.TakeOffer(Camp, OnTaken)));

    private void OnTaken()
    {
        // The offer goes before the redraw, so that the purifying buttons come back and its
        // changes are not shown on top of values that already contain them.
        offer = null;
        OnApplied();
    }

    private void OnUnSave() => UnlessWasted(() =>
    {
        offer = null;
        // The buttons that pay for the next one stand there.
        Pointer.EndClick();
        Stale();
    });

    private void Apply(Action send)
    {
        // UpdatePyx refills the same record in place, so the old values have to be kept before
        // sending; after the reply Hallow has only the new ones.
        before = new(Hallow!);
        send();
    }

    private void OnApplied()
    {
        effect.Play();
        // The gain is the new value less the old: 120 after 100 gives 20, and an attribute that
        // stayed gives 0.
        var gains = Hallow!.GetAttrDic().Select(
            now => new AddBattleProp { Attr = now.Key, Value = now.Value - before!.GetAttrVal(now.Key) });
        GrowShowTipsCtr.CreateByAttr(LanguageTool.GetText("grow_show_reset_success"), gains);
        Stale();
    }
}
