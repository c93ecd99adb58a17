/*
 * Shows the gear of an owned hero and sends requests to wear, strengthen or take off all of it.
 * The selected slot and isChanging together decide which side panel stands beside the slots:
 * infoTips for a worn piece, dressTips for an empty slot or while another piece is being sought.
 * Draw compares the hero with the one drawn last, so that only changes to the same hero count as
 * new gear. Clicks change this state first and draw afterwards.
 */
namespace Sixways.Game.Hero;

/// <summary>The hero window's page of gear: six slots, the load, and three buttons that work on all of it at once.</summary>
public sealed class HeroDetailEquipCtrl : HeroPage
{
    private HeroDetaiEquipItem[] slots = [];
    private Progress weightVal = null!;
    private Label tipLab = null!;
    private Button takeOffBtn = null!, strengthenBtn = null!, wearBtn = null!;
    private EquipInfoCtrl infoTips = null!;
    private EquipDressCtrl dressTips = null!;
    private HeroInfo? drawn;

    /// <summary>Counted from 1; 0 while no side panel is open.</summary>
    private int selected;

    /// <summary>The selected slot is filled, but the player looks for another piece.</summary>
    private bool isChanging;

    public override void Draw()
    {
        if (!infoTips.IsOpen && !dressTips.IsOpen)
            selected = 0;
        // Looking for another piece ends when a different hero is shown; a first draw, with drawn
        // still null, leaves it alone.
        isChanging &= drawn == null || drawn == Hero;
        foreach (var (place, slot) in slots.Index())
        {
            // A slot also reports a new piece when the hero changes, so the hero is compared too.
            // SetInfo stands first because it must run in either case.
            var isNew = slot.SetInfo(Hero.heroId, place + 1, OnSlot, (number, _) => OnSlot(number)) && Hero == drawn;
            if (isNew)
                slot.PlayEff();
            // Once the new piece is in the selected slot the search is over, and ShowSidePanel
            // below turns from dressTips to infoTips.
            isChanging &= !(isNew && place + 1 == selected);
            slot.Selected(place + 1 == selected);
        }
        // Set only after the loop, which still needs the hero of the last draw.
        drawn = Hero;
        weightVal.Show(Hero.curWeightNegative, Hero.weightNegative);
        var stages = Hero.masterLockLevel;
        // A hero with fewer than two such levels gets 0 in the text for each missing one.
        tipLab.Text = LanguageTool.GetText("hero_rank_desc", stages.ElementAtOrDefault(0), stages.ElementAtOrDefault(1));
        (wearBtn.Red, wearBtn.Kind) = (Hero.CanWearBetter, Window.ChiefKind);
        strengthenBtn.Grey = Hero.GetStrengthening().Count == 0;
        if (selected > 0)
            ShowSidePanel();
    }

    internal static void ShowNewGear(HeroInfo before, HeroInfo hero) =>
        GrowShowTipsCtr.CreateByAttr(LanguageTool.GetText("grow_show_equip_up_success"), before, hero);

    /// <summary>
    /// With no hero remembered, the first draw after a return plays no effect for gear that changed
    /// meanwhile.
    /// </summary>
    protected override void OnDeactivated() => drawn = null;

    private void OnSlot(int number)
    {
        if (number == selected)
            return;
        (selected, isChanging) = (number, false);
        // The panel must be open before the next Draw, which sets selected back to 0 when it finds
        // neither panel open.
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
        // While changing, a filled slot is treated like an empty one, which leads to dressTips.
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

    private void OnWearBest()
    {
        if (Hero.GetBestEquipByPartTypesAll(isAddMyEquip: false, isTip: true) is { Count: > 0 } pieces)
            wearBtn.SendOnce(() => HeroManager.Instance.Wear(Hero, pieces, ShowNewGear));
    }

    private void OnStrengthenAll()
    {
        // The plan is worked out afresh at the click, since the button's grey look dates from the
        // last draw. An empty plan sends nothing and shows a tip.
        if (Hero.GetStrengthening() is { Count: > 0 } plan)
            strengthenBtn.SendOnce(() => HeroManager.Instance.Strengthen(Hero, plan, OnStrengthened));
        else
            WeakTipCtrl.CreateTip("hero_equip_smithystreng_no_full");
    }

    private static void OnStrengthened(HeroInfo before, HeroInfo hero) =>
        GrowShowTipsCtr.CreateByAttr(LanguageTool.GetText("dialog_equip_strengthen_success"), before, hero);
}
