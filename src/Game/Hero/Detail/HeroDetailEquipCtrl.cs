namespace Sixways.Game.Hero;

/// <summary>The hero window's page of gear: six slots, the load, and three buttons that work on all of it at once.</summary>
public sealed class HeroDetailEquipCtrl : HeroPage
{
    private HeroDetaiEquipItem[] slots = [];
    private Progress weightVal = null!;
    private Label tipLab = null!;
    private PriceButton takeOffBtn = null!, strengthenBtn = null!, wearBtn = null!;
    private EquipInfoCtrl infoTips = null!;
    private EquipDressCtrl dressTips = null!;
    private HeroInfo? drawn, giver;

    /// <summary>The player would rather look into the bag.</summary>
    private bool isDeclined;

    /// <summary>Counted from 1; 0 while no side panel is open.</summary>
    private int selected;

    /// <summary>The selected slot is filled, but the player looks for another piece.</summary>
    private bool isChanging;

    public override void Draw()
    {
        if (!infoTips.IsOpen && !dressTips.IsOpen)
            selected = 0;
        isChanging &= drawn == null || drawn == Hero;
        isDeclined &= drawn == Hero;
        foreach (var (place, slot) in slots.Index())
        {
            var isNew = slot.SetInfo(Hero.heroId, place + 1, OnSlot, (number, _) => OnSlot(number)) && Hero == drawn;
            if (isNew)
                slot.PlayEff();
            isChanging &= !(isNew && place + 1 == selected);
            slot.Selected(place + 1 == selected);
        }
        drawn = Hero;
        weightVal.Show(Hero.curWeightNegative, Hero.weightNegative);
        var grades = Hero.MasteryGrades;
        // Who has passed them all reads "Mastered" on his pieces.
        tipLab.Text = GotoFucManager.Instance.IsLevelFull(WndType.Talent) && grades.Any(grade => grade > Hero.grade)
            ? LanguageTool.GetText("hero_rank_desc", grades.ElementAtOrDefault(0), grades.ElementAtOrDefault(1))
            : "";
        takeOffBtn.Obstacle = Hero.IsEquipByPartTypesAll() ? "" : "why_no_gear";
        DrawWearButton();
        DrawStrengthenButton();
        if (selected > 0)
            ShowSidePanel();
    }

    private void DrawWearButton()
    {
        wearBtn.Red = Hero.CanWearBetter;
        giver = Hero.GearGiver;
        var isWorthIt = giver != null && Hero.GainsMoreThan(giver);
        if (wearBtn.Red && (isDeclined || !isWorthIt))
            giver = null;
        wearBtn.Text = LanguageTool.GetText(giver == null ? LanguageConstant.HERO_EQUIP_ONE_KEY_WEAR : "hero_take_gear_over");
        wearBtn.Price = giver == null || isWorthIt ? ""
            : LanguageTool.GetText("hero_take_gear_over_loss", LanguageTool.GetText(giver.config.Name), $"{Hero.LossOf(giver):N0}");
        wearBtn.Obstacle = giver != null || wearBtn.Red ? "" : Hero.IsFinerGearTooHeavy ? "why_too_heavy" : "why_none_better";
        wearBtn.Kind = giver == null || isWorthIt ? Window.ChiefKind : ButtonKind.Plain;
    }

    private void DrawStrengthenButton()
    {
        if (!GotoFucManager.Instance.IsLevelFull(WndType.Smithy))
        {
            (strengthenBtn.Grey, strengthenBtn.Price) = (true, GotoFucManager.Instance.OpeningOf(WndType.Smithy));
            return;
        }
        var strengthening = Hero.GetStrengthening();
        strengthenBtn.Obstacle = strengthening.Count > 0 ? "" : EquipManager.Instance.WhyNoHigher([.. Hero.Worn]) switch
        {
            "hero_equip_smithystreng_no_full" => "why_no_gear",
            "reach_max_level" => "why_highest",
            "dialog_equip_strengthen_max" => "why_own_level",
            _ => "why_no_coins",
        };
        strengthenBtn.Show(strengthenBtn.Grey ? [] : [new() { Type = KnapsackType.Coin, Num = strengthening.Sum(step => step.Price) }]);
        // No coins for what is about to be taken off.
        strengthenBtn.Red = !wearBtn.Red && Hero.Worn.Any(EquipManager.Instance.CanStrength);
    }

    /// <summary>Asks whether he shall take a mate's gear over; without one, whether he shall wear the bag's best.</summary>
    internal void Offer(HeroInfo? mate)
    {
        if (mate != null)
            OfferGearOf(mate);
        else
            WearBest();
    }

    internal static void ShowNewGear(HeroInfo before, HeroInfo hero) =>
        GrowShowTipsCtr.CreateByAttr(LanguageTool.GetText("grow_show_equip_up_success"), before, hero);

    protected override void OnDeactivated() => drawn = null;

    private void OnSlot(int number)
    {
        if (number == selected)
            return;
        (selected, isChanging) = (number, false);
        ShowSidePanel();
        Window.Redraw();
    }

    private void OnChangePiece()
    {
        isChanging = true;
        ShowSidePanel();
    }

    private void ShowSidePanel()
    {
        var piece = isChanging ? null : Hero.GetEquipInfoByPos(selected);
        HeroSidePanel panel = piece == null ? dressTips : infoTips;
        if (!panel.IsOpen)
            panel.Open();
        if (piece == null)
            dressTips.UpdateInfo(Hero, selected);
        else
            infoTips.UpdateInfo(OpenType.HeroOpen, piece);
    }

    private void OnTakeOffAll()
    {
        if (Hero.IsEquipByPartTypesAll())
            takeOffBtn.SendOnce(() => HeroManager.Instance.TakeOffAll(Hero));
    }

    private void OnWearBest() => Offer(giver);

    private void WearBest()
    {
        var (hero, pieces) = (Hero, Hero.BetterGear);
        if (pieces.Count == 0)
            TellWhyNot(hero);
        else if (hero.PowerWith(pieces, isStrengthened: false) > hero.battleSword)
            wearBtn.SendOnce(() => HeroManager.Instance.Wear(hero, pieces, ShowNewGear));
        else
            OfferWithCoins(hero, pieces);
    }

    /// <summary>The pieces are better only once coins have strengthened them, so both is done at once, or nothing.</summary>
    private void OfferWithCoins(HeroInfo hero, List<EquipInfo> pieces)
    {
        var plan = hero.GetStrengthening(pieces).FindAll(step => pieces.Contains(step.Piece));
        ConfirmDlg.CreateTwo(
            () => wearBtn.SendOnce(WearStrengthened), null, LanguageTool.GetText(LanguageConstant.HERO_EQUIP_ONE_KEY_WEAR),
            LanguageTool.GetText(
                "better_gear_needs_coins", LanguageTool.GetText(hero.config.Name), $"{hero.battleSword:N0}",
                $"{hero.PowerWith(pieces, isStrengthened: true):N0}", $"{plan.Sum(step => step.Price):N0}"));

        void WearStrengthened()
        {
            HeroManager.Instance.Wear(hero, pieces, static (_, _) => { });
            HeroManager.Instance.Strengthen(hero, plan, ShowNewGear);
        }
    }

    /// <summary>The other hero stands there without, so the player is asked, and told what it means for both.</summary>
    private void OfferGearOf(HeroInfo mate)
    {
        var (hero, pieces, mateName) = (Hero, Hero.GearFrom(mate), LanguageTool.GetText(mate.config.Name));
        ConfirmDlg.CreateTwo(
            () => wearBtn.SendOnce(() => HeroManager.Instance.Wear(hero, pieces, ShowNewGear)), OnDeclined,
            LanguageTool.GetText("hero_take_gear_over_title", mateName),
            LanguageTool.GetText(
                "hero_take_gear_over_question", LanguageTool.GetText(hero.config.Name), mateName,
                $"{hero.battleSword:N0}", $"{hero.PowerWith(pieces, isStrengthened: false):N0}",
                $"{mate.battleSword:N0}", $"{mate.PowerWithout(pieces):N0}"),
            confirm: LanguageTool.GetText("hero_take_gear_over"));
    }

    private void OnDeclined()
    {
        isDeclined = true;
        Window.Redraw();
    }

    /// <summary>All that is finer is too heavy, or nothing would make him stronger.</summary>
    private static void TellWhyNot(HeroInfo hero)
    {
        if (hero.IsFinerGearTooHeavy)
            hero.GetBestEquipByPartTypesAll(isAddMyEquip: false, isTip: true);
        else
            WeakTipCtrl.CreateTip("no_better_gear", LanguageTool.GetText(hero.config.Name));
    }

    private void OnStrengthenAll()
    {
        if (!GotoFucManager.Instance.IsLevelFull(WndType.Smithy, tip: true))
            return;
        if (Hero.GetStrengthening() is { Count: > 0 } plan)
            strengthenBtn.SendOnce(() => HeroManager.Instance.Strengthen(Hero, plan, OnStrengthened));
        else
            WeakTipCtrl.CreateTip(EquipManager.Instance.WhyNoHigher([.. Hero.Worn]));
    }

    private void OnStrengthened(HeroInfo before, HeroInfo hero) =>
        GrowShowTipsCtr.CreateByAttr(LanguageTool.GetText("dialog_equip_strengthen_success"), before, hero);
}
