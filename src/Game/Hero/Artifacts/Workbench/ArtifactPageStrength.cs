/*
 * Shows what the next level brings, its chance and its costs, and sends the try, with charms or an
 * amulet if the player wants them. Draw fills the whole page but calls DrawTry only below the top
 * level, while a timer repeats DrawPoints alone as long as the page is active. A try runs from
 * OnStrength, sometimes by way of a warning, to Strengthen and ends in OnStrengthened. Buying
 * strength points is a separate path from OnBuyPoint to BuyPoints.
 */
namespace Sixways.Game.Hero;

/// <summary>One level more, with luck: it takes breath and charms, and from some level on a try that fails costs levels.</summary>
public sealed class ArtifactPageStrength : ArtifactPage
{
    private const int UnlockLine = 21;

    private Label curLevel = null!, nextLevel = null!, nextUnlock = null!, failTip = null!, pointTime = null!;
    private AttributeRows rows = null!;
    private Fact successRate = null!, strengthPointVal = null!;
    private SceneObject step = null!, fullMark = null!, protection = null!, costs = null!;
    private Window frame = null!;
    private Widget column = null!, luck = null!;
    private Well chance = null!;
    private CheckBox useTickBtn = null!;
    private KnapsackItemCtr strengthMinAmulet = null!;
    private KnapsackItemCtr[] costItems = [];
    private PriceButton strengthBtn = null!;
    private IconButton buyPointBtn = null!;
    private int curAmuletId, levelBefore;

    /// <summary>From some level on a try costs charms by itself, and those cannot help as well.</summary>
    private long CharmsOfATry =>
        Artifact.GetStrengthCost().Where(cost => cost.Type == KnapsackType.ArtifactStrengthTick).Sum(cost => cost.Num);

    /// <summary>
    /// What is left once the try has taken its own charms: 5 held and 3 charged leave 2, and 2 held
    /// with 3 charged leave 0 rather than -1.
    /// </summary>
    private long CharmsToSpare => Math.Max(0, Bag.GetItemNum(KnapsackType.ArtifactStrengthTick) - CharmsOfATry);

    /// <summary>
    /// It takes the full number for the next level, not a part of it; without a next config the
    /// answer is no.
    /// </summary>
    private bool HasCharms => Artifact.GetNextConfig() is { } next && CharmsToSpare >= next.MaxLuckyCharmNum;

    public override void Draw()
    {
        var (now, next) = (Artifact.curAttrList, Artifact.GetNextAttrList());
        curLevel.Text = $"{Artifact.level}";
        nextLevel.Text = $"{Artifact.level + 1}";
        // Pairs the values by position, so both lists must name the same attributes in the same
        // order; a longer list loses its surplus.
        rows.Show(now.Zip(next, (old, risen) => Artifact.IsMaxLevel
            ? AttributeFact.Of(old.Attr, old.Value)
            : AttributeFact.Change(old.Attr, old.Value, risen.Value)));
        nextUnlock.Text = string.Join("\n", NextUnlocks().Select(line => $"{line.Caption}  {line.Value}"));
        rows.Height = rows.UsedHeight;
        nextUnlock.Object.Active = nextUnlock.Text != "";
        // Two unlocks take 2 * 21 = 42. The heights must be set before the frame is fitted below
        // the column.
        nextUnlock.Height = UnlockLine * NextUnlocks().Count();
        step.Active = chance.Object.Active = protection.Active = strengthBtn.Object.Active = !Artifact.IsMaxLevel;
        (fullMark.Active, costs.Active) = (Artifact.IsMaxLevel, false);
        if (!Artifact.IsMaxLevel)
            DrawTry();
        DrawPoints();
        frame.EndBelow(column, gap: 12);
    }

    protected override void OnActivated()
    {
        Artifacts.LoadArtifaceStrengthPoint();
        Repeat(0, 1, DrawPoints);
    }

    protected override void OnDeactivated() => Cancel(DrawPoints);

    /// <summary>The next talent, and the next skill that the artifact brings its hero.</summary>
    private IEnumerable<K_equipAttr.Line> NextUnlocks()
    {
        // Takes the first match in list order here and below, which is the nearest unlock only if
        // the lists run upwards by level.
        if (Artifact.talentList.FirstOrDefault(talent => !talent.isActivate) is { } talent)
            yield return ArtifactLines.Talent(talent);
        if (Artifact.exclusiveSkillList.FirstOrDefault(skill => skill.level > Artifact.level) is { } skill)
            yield return ArtifactLines.Skill(skill, Artifact.level);
    }

    private void DrawTry()
    {
        // An amulet with LevelMin 10 stays chosen at level 10 and is dropped at 11, or as soon as
        // the bag has none left. An id without an entry compares as false, so the bag decides.
        if (Artifacts.Growth.Amulets.GetValueOrDefault(curAmuletId)?.LevelMin < Artifact.level || !Bag.IsItemEnough(curAmuletId, 1))
            curAmuletId = 0;
        var rate = Artifact.GetStrengthSuccessRate();
        // Can only clear the tick, never set it, so the bonus below is not shown for charms the
        // player lacks.
        useTickBtn.On &= HasCharms;
        var bonus = useTickBtn.On ? $" [{Palette.Good.Hex}]+{Artifacts.Growth.CharmBonus(rate):0.#}%[-]" : "";
        successRate.Value = $"{rate}%{bonus}";
        useTickBtn.Text = LanguageTool.GetText(
            "artifact_use_charms", Artifact.GetNextConfig()!.MaxLuckyCharmNum, GameUtil.GetAmountText(CharmsToSpare));

        strengthMinAmulet.Clear();
        if (curAmuletId != 0)
            strengthMinAmulet.Init(curAmuletId, Bag.GetItemNum(curAmuletId), callback: OnAmulet);
        (failTip.Text, failTip.Colour) = (FailTip(), curAmuletId != 0 ? Palette.Good : Palette.Bad);
        failTip.Object.Active = failTip.Text != "";
        chance.EndBelow(luck, gap: 4);

        var price = Artifact.GetStrengthCost();
        costItems.ShowCosts(price, strengthBtn);
        // Read after ShowCosts, which settles whether the first slot is in use; without a cost the
        // whole box stays hidden.
        costs.Active = costItems[0].Object.Active;
        strengthBtn.Grey = !Bag.IsCostEnough(price);
        strengthBtn.Red = Artifact.IsArtifactStrength();
    }

    /// <summary>What a try that fails costs; empty when it costs nothing.</summary>
    private string FailTip()
    {
        // A level without an entry counts as 0 to 0 and gives no text. The cases run in order: a
        // least loss that reaches the highest level has its own text, 2 to 2 names one number, and
        // 1 to 3 names both.
        var level = Artifacts.Growth.Levels.GetValueOrDefault(Artifact.level);
        var (least, most) = (level?.FailDeclineMin ?? 0, level?.FailDeclineMax ?? 0);
        return least == 0 ? ""
            : least >= Artifacts.Growth.HighestLevel ? LanguageTool.GetText("artifact_strength_fail_tip_2")
            : least == most ? LanguageTool.GetText("artifact_strength_fail_tip_1", least)
            : LanguageTool.GetText("artifact_strength_fail_tip_1_1", least, most);
    }

    private void DrawPoints()
    {
        strengthPointVal.Value = $"{Artifacts.mStrengthPoint}/{GlobalConfig.Instance.maxArtifactStrengthenPoint}";
        strengthPointVal.ValueColour = Artifacts.mStrengthPoint > 0 ? Palette.Ivory : Palette.Bad;
        // A moment already past shows as 0 left, not as a negative time; a NextPointTime of 0
        // leaves the text empty.
        var left = Math.Max(0, Artifacts.NextPointTime - ServerClock.Now);
        pointTime.Text = Artifacts.NextPointTime == 0 ? ""
            : LanguageTool.GetText("artifact_strength_point_next", TimeUtility.ConvertTimeFromTimeSpan(left));
    }

    private void OnCharms(bool isOn)
    {
        // This only tells what is missing; the tick itself is taken back by Draw. If a try charges
        // 3 and the help takes 5, the bag is asked for 8.
        if (isOn && !HasCharms)
            Bag.IsItemEnoughWithTip(KnapsackType.ArtifactStrengthTick, CharmsOfATry + (Artifact.GetNextConfig()?.MaxLuckyCharmNum ?? 0));
        Draw();
    }

    private void OnAmulet(KnapsackItemCtr icon) => OnAmulet();

    private void OnAmulet()
    {
        // A click on a chosen amulet takes it off, through the same method that receives a choice
        // from the list.
        if (curAmuletId != 0)
            OnAmuletChosen(0);
        else if (Artifacts.GetArtifactAmuleByType(ArtifactAmuletType.StrengthMin, Artifact.level) is { Count: > 0 } amulets)
            ArtifactAmuletChooseCtrl.Create(amulets, OnAmuletChosen);
        else
            WeakTipCtrl.CreateTip("artifact_amulet_3_no_has");
    }

    private void OnAmuletChosen(int amuletId)
    {
        curAmuletId = amuletId;
        Draw();
    }

    private void OnHelp() => HelpController.Create("artifact_strength_success_rate_desc");

    private void OnStrength()
    {
        if (!Bag.IsItemEnoughWithTip(Artifact.GetStrengthCost()))
            return;
        useTickBtn.On &= HasCharms;
        // Asks first only if the warning is not switched off, no amulet is chosen and a failure
        // costs levels; the pattern also keeps the text for the dialog.
        if (Artifacts.strengthTipsShow && curAmuletId == 0 && FailTip() is not "" and var loss)
            ConfirmDlgSelectNoticeCtr.CreateWarning(
                OnRiskTaken, LanguageTool.GetText("artifact_strength_destroy_tip_title"),
                LanguageTool.GetText("artifact_strength_destroy_tip_keep", loss), LanguageTool.GetText("artifact_strength_no_show_tip"),
                LanguageTool.GetText("continue"));
        else
            Strengthen();
    }

    private void OnRiskTaken(bool neverAskAgain)
    {
        Artifacts.strengthTipsShow = !neverAskAgain;
        Strengthen();
    }

    private void Strengthen() => strengthBtn.SendOnce(() =>
    {
        // Read just before the request, because OnStrengthened needs the old level to tell how the
        // try ended.
        levelBefore = Artifact.level;
        Artifacts.Strengthen(Artifact, useTickBtn.On, curAmuletId, OnStrengthened);
    });

    private void OnStrengthened(ArtifactInfo artifact) => ArtifactOutcome.Tell(Bench, artifact, levelBefore);

    private void OnBuyPoint()
    {
        // Needs at least a price and a number of points; with fewer entries the click does
        // nothing. OnBuyingAgreed relies on this when it reads the price by index.
        if (GlobalConfig.Instance.artifactStrengthenPointBuyInfo is not [var price, var points, ..])
            return;
        if (!Artifacts.strengthTipsShowByBuyPoint)
            BuyPoints(price);
        else
            CostConfirmDlg.Create(
                KnapsackType.Diamond, price, isShowStatus: true, OnBuyingAgreed, null, LanguageTool.GetText("artifact_strength_point_buy"),
                LanguageTool.GetText("artifact_strength_point_buy_desc", points), "",
                LanguageTool.GetText("artifact_strength_no_show_tip"));
    }

    private void OnBuyingAgreed(bool asksAgain)
    {
        // The answer about asking again is kept only if the player could pay; otherwise the dialog
        // comes up next time as before.
        if (BuyPoints(GlobalConfig.Instance.artifactStrengthenPointBuyInfo[0]))
            Artifacts.strengthTipsShowByBuyPoint = asksAgain;
    }

    private bool BuyPoints(int price)
    {
        var canPay = Bag.IsItemEnoughWithTip(KnapsackType.Diamond, price);
        if (canPay)
            buyPointBtn.SendOnce(Artifacts.BuyPoints);
        // True means that the diamonds sufficed and the request was handed on, not that the points
        // have arrived.
        return canPay;
    }
}
