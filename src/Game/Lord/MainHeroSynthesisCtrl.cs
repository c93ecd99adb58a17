/*
 * Target comes straight from the chosen emblem, so choosing one is enough to make the bench ready.
 * IsHighest guards the end of the line: MostOf then gives 0 and WhyNot gives a reason other than a
 * shortage.
 */
namespace Sixways.Game.Lord;

/// <summary>Combines several emblems into one of the next grade.</summary>
public sealed class MainHeroSynthesisCtrl : EmblemBench
{
    protected override int Target => currConfig?.RewardType ?? 0;

    /// <summary>
    /// Whole division drops the remainder: 7 owned at 3 apiece make 2. The test comes first because
    /// a CostNum of 0 would make the division fail.
    /// </summary>
    public override int MostOf(EmblemEntity emblem) => IsHighest(emblem) ? 0 : Bag.GetItemNum(emblem.Id) / emblem.CostNum;

    public override string WhyNot(EmblemEntity emblem) => IsHighest(emblem) ? "main_hero_emblem_synthesis_full" : base.WhyNot(emblem);

    public override void ShowStock(KnapsackItemCtr icon, EmblemEntity emblem)
    {
        icon.Init(emblem.Id, emblem.CostNum);
        if (IsHighest(emblem))
            icon.SetNumLab($"{Bag.GetItemNum(emblem.Id)}");
        else
            icon.ShowEnough();
    }

    protected override void DrawChosen(EmblemEntity emblem)
    {
        source.Init(emblem.Id, emblem.CostNum * count.Value);
        desc.Text = LanguageTool.GetText("main_emblem_synthesis_desc", emblem.CostNum, NameOf(emblem.Id), NameOf(Target));
    }

    /// <summary>
    /// The count is missing here because Send adds it to the fields.
    /// </summary>
    protected override void Make(EmblemEntity emblem) => Send(
        NetProtocol.EMBLEM_COMPOUND,
        new() { ["emblemId"] = emblem.Id },
        "main_hero_emblem_synthesis_success",
        "main_hero_emblem_synthesis_fail");

    private static bool IsHighest(EmblemEntity emblem) => emblem.RewardType == 0 || emblem.CostNum < 1;
}
