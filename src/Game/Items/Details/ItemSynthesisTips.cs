namespace Sixways.Game.Items;

/// <summary>The details of fragments and runes: what they make, and how many it takes.</summary>
public sealed class ItemSynthesisTips : ItemTipsBase
{
    private const int MostAtOnce = 100;

    private KnapsackItemCtr source = null!, result = null!;
    private Label resultLab = null!;
    private Button maxBtn = null!;
    private Recipe? recipe;

    private int NeededForOne => Math.Max(1, recipe?.Costs[0].Num ?? 1);

    protected override void SetRelevant(bool isOtherItem)
    {
        recipe = Bag.Rows.RecipeOf(Row.Id);
        stepper.Most = Math.Clamp(Owned / NeededForOne, 1, MostAtOnce);
        // Whoever has too few for one may still ask for it and learn where to get more; "1/1" would say that there is one.
        stepper.ShowsMost = Owned >= NeededForOne;
        stepper.Object.Active = maxBtn.Object.Active = recipe != null;
        useBtn.Grey = recipe == null || !IsOpen(tip: false);
        resultLab.Text = GameUtil.GetItemNameHasColor(Row.SpecialParam);
        SellNumChange();
    }

    private void SellNumChange()
    {
        if (recipe == null)
            source.Init(Row.Id, Owned);
        else
            source.InitWithFormat(Row.Id, stepper.Value * NeededForOne);
        result.Init(Row.SpecialParam);
        result.SetNumLab(recipe == null ? "" : $"{stepper.Value}");
    }

    /// <summary>Parts of artifacts may come before their level.</summary>
    private bool IsOpen(bool tip) =>
        (BagType)Row.Type != BagType.ArtifactFragment || GotoFucManager.Instance.IsLevelFull(WndType.Artifact, tip);

    private void OnUse()
    {
        if (recipe == null)
            WeakTipCtrl.CreateTip("not_open_for_now");
        else if (IsOpen(tip: true))
            useBtn.SendOnce(() => Bag.Combine(Row.Id, stepper.Value));
    }
}
