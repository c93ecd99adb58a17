/*
 * Choosing an emblem opens EmblemChangePanelCtrl at once, and ChangeSelectBack stores the answer
 * in targetId and redraws. Until then Target is 0, which keeps the base class from calling Make.
 * One emblem gives one of the target, so MostOf is simply the number owned.
 */
namespace Sixways.Game.Lord;

/// <summary>Converts emblems into as many of another kind, for a price.</summary>
public sealed class MainHeroChangeCtrl : EmblemBench
{
    private int targetId;

    protected override int Target => targetId;

    public override int MostOf(EmblemEntity emblem) => Bag.GetItemNum(emblem.Id);

    public override void ShowStock(KnapsackItemCtr icon, EmblemEntity emblem)
    {
        icon.Init(emblem.Id);
        icon.SetNumLab($"{MostOf(emblem)}", MostOf(emblem), 1);
    }

    /// <summary>Asks at once what the emblem shall become.</summary>
    public override void SetInfo(EmblemEntity? config)
    {
        // Cleared before the base call, whose Draw would otherwise show the previous emblem's
        // target. The chooser opens after it, because only then is currConfig set.
        targetId = 0;
        base.SetInfo(config);
        OnTarget();
    }

    protected override void DrawChosen(EmblemEntity emblem)
    {
        source.Init(emblem.Id);
        source.SetNumLab($"{count.Value}/{MostOf(emblem)}");
        desc.Text = targetId == 0
            ? LanguageTool.GetText("main_hero_change_panel_desc")
            : LanguageTool.GetText("emblem_becomes", NameOf(emblem.Id), NameOf(targetId));
        // Only the first cost counts, and a price of 200 for 3 emblems shows 600. The cast comes
        // before the product so that it cannot overflow an int. Without a cost the price stays
        // blank, as the base Draw left it.
        if (emblem.TransCost is [var cost, ..])
            makeBtn.Show(cost.Type, (long)cost.Num * count.Value);
    }

    protected override void Make(EmblemEntity emblem)
    {
        if (emblem.TransCost is [var cost, ..] && !Bag.IsItemEnoughWithTip(cost.Type, (long)cost.Num * count.Value))
            return;
        var fields = new JsonValue { ["costId"] = emblem.Id, ["targetId"] = targetId };
        Send(NetProtocol.EMBLEM_CHANGE, fields, "main_hero_emblem_change_success", "main_hero_emblem_change_fail");
    }

    private void OnTarget()
    {
        if (currConfig != null)
            EmblemChangePanelCtrl.Create(currConfig, ChangeSelectBack, targetId);
    }

    private void ChangeSelectBack(int id)
    {
        targetId = id;
        Draw();
    }
}
