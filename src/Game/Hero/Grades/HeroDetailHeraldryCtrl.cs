/*
 * Shows the rune for one slot of a hero and carries its button through to the inlay. Init stores
 * hero, rune and whether the slot is open, and draws from them. OnConfirm then decides by what the
 * bag holds: it opens the ways to get the rune or its materials, or calls Send. Send inlays a rune
 * at hand, or composes one first and inlays it in the callback; OnInlaid shows the growth.
 */
namespace Sixways.Game.Hero;

/// <summary>The rune of one slot: what it gives, and one button that inlays it, crafts it first, or says where to get it.</summary>
public sealed class HeroDetailHeraldryCtrl : HeroSidePanel
{
    private KnapsackItemCtr icon = null!;
    private Label heraldryName = null!, ownNumLab = null!, story = null!;
    private AttributeLine bonus = null!;
    private SceneObject debrisContent = null!;
    private KnapsackItemCtr[] debrisItems = [];
    private Button confirmBtn = null!;
    private HeroInfo mInfo = null!;
    private RuneInlay inlay = null!;
    private bool mCanInlay;

    public SceneObject ConfirmButton => confirmBtn.Object;

    private int RuneId => inlay.Rune.HeraldryId;

    /// <summary>
    /// Read from the bag at each use, so a press judges by the present count and not by the one
    /// drawn.
    /// </summary>
    private int Owned => KnapsackManager.Instance.GetItemNum(RuneId);

    private bool CanCompose => HeroManager.Instance.IsHeraldryCostInfoEnough(RuneId);

    public void Init(HeroInfo info, BaseHeraldryItem slot)
    {
        // These fields must be set before the drawing below, because RuneId, Owned and CanCompose
        // all go through inlay.
        var rune = HeroManager.Instance.GetHeraldryConfigById(slot.heraldryId) ?? new();
        (mInfo, inlay, mCanInlay) = (info, new(slot.sort, rune), slot.canInlay);
        icon.Init(RuneId);
        heraldryName.Text = GameUtil.GetItemNameById(RuneId);
        heraldryName.Colour = QualityLook.Of(GameUtil.GetItemQuality(RuneId)).Text.Readable();
        ownNumLab.Text = LanguageTool.GetText("own_num_format", Owned);
        story.Text = GameUtil.GetItemDesById(RuneId);
        bonus.Object.Active = rune.AddBattleProp.Count > 0;
        // Only the rune's first attribute is shown, even if it has more.
        if (rune.AddBattleProp is [var first, ..])
            bonus.Show(AttributeFact.Gain(first.Attr, first.Value) with { Value = $"+{first.Value}" });

        // Materials matter only while the slot is open, no finished rune is at hand and the rune
        // has a recipe.
        debrisContent.Active = mCanInlay && Owned == 0 && rune.CostInfo.Count > 0;
        debrisItems.ShowCosts(rune.CostInfo);
        confirmBtn.Grey = !mCanInlay;
        confirmBtn.Kind = Owned > 0 || CanCompose ? ButtonKind.Main : ButtonKind.Plain;
        // The cases are ordered: a filled slot comes first, and a rune at hand goes before
        // crafting, so no materials are spent while one is owned.
        confirmBtn.Text = LanguageTool.GetText(
            !mCanInlay ? "grade_is_inlay" : Owned > 0 ? "inlay" : CanCompose ? "compose_and_inlay" : "get_path");
    }

    private void OnConfirm()
    {
        if (!mCanInlay)
            return;
        // Without a recipe the player is led to the rune itself; with one that the bag cannot pay,
        // to its materials. The level is checked only after these, so sources can be looked up
        // before runes are unlocked.
        if (Owned == 0 && inlay.Rune.CostInfo.Count == 0)
            GetPathTips.Create(RuneId, 1);
        else if (Owned == 0 && !CanCompose)
            GetPathTips.Create(RuneId, inlay.Rune.CostInfo);
        else if (GotoFucManager.Instance.IsLevelFull(WndType.Rune, tip: true))
            Send(mInfo, inlay);
    }

    /// <summary>Hero and slot travel with the commands: the panel may show others by the time the rune is made.</summary>
    private void Send(HeroInfo hero, RuneInlay wanted)
    {
        // A rune at hand is used directly. Otherwise Inlay is the callback of the composing, since
        // the rune has to exist before it can be set.
        if (Owned > 0)
            Inlay();
        else
            confirmBtn.SendOnce(() => HeroManager.Instance.ComposeRune(wanted.Rune.HeraldryId, Inlay));

        void Inlay() => confirmBtn.SendOnce(() => HeroManager.Instance.Inlay(hero, wanted, OnInlaid));
    }

    private void OnInlaid(HeroInfo before, HeroInfo after) => GrowShowTipsCtr.CreateByRunes(before, after);
}
