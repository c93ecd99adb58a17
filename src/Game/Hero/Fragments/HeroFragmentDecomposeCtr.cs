/*
 * Lets the player gather hero fragments in a selection and break them down together. The selection
 * is the only state: the offered list is the bag minus it, and slots, reward preview and buttons
 * are drawn from it. Each handler therefore changes the selection and calls Draw. Nothing leaves
 * the bag until OnDecompose sends the selection, and OnDecomposed empties it when the reply
 * arrives.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>Takes up to eight kinds of fragment out of the bag's, and shows what breaking them down will give.</summary>
public sealed class HeroFragmentDecomposeCtr : Component
{
    private const int LeastSlots = 16;

    /// <summary>
    /// Fragment id to chosen count. The order matters, because an entry's position is the slot it
    /// is drawn in; removing one moves the later ones up.
    /// </summary>
    private readonly OrderedDictionary<int, int> selected = [];
    private UIEndlessList endLess = null!, rewardGrid = null!;
    private KnapsackItemCtr[] slots = [];
    private Button oneKeyAddBtn = null!, decomposeBtn = null!;

    /// <summary>What the bag holds besides the selection, the best first.</summary>
    private List<KnapsackItem> Offered =>
    [
        .. from held in KnapsackManager.Instance.GetItem(BagType.HeroFragment)
           let left = held.num - selected.GetValueOrDefault(held.id)
           where left > 0
           orderby held.GetQuality() descending, held.id
           select new KnapsackItem(held.id, left),
    ];

    public void Draw()
    {
        // Must run before Offered is read, so that the subtraction there works with counts the bag
        // can still cover.
        DropWhatIsGone();
        endLess.ShowSlots(Offered, LeastSlots, (KnapsackItemCtr icon, KnapsackItem? item) =>
        {
            icon.Clear();
            icon.Init(item, callback: OnOffered);
        });
        foreach (var (place, slot) in slots.Index())
        {
            slot.Clear();
            if (place < selected.Count)
                slot.Init(selected.GetAt(place).Key, selected.GetAt(place).Value, callback: OnReduce);
        }
        var fragments = selected.Select(heap => new RewardInfo { Type = heap.Key, Num = heap.Value }).ToList();
        rewardGrid.Show(HeroManager.Instance.GetFragmentDecomposeReward(fragments) ?? [], (KnapsackItemCtr icon, RewardInfo reward) =>
        {
            icon.Init(reward);
            icon.SetNameLab();
        });
        oneKeyAddBtn.Grey = selected.Count >= slots.Length;
        decomposeBtn.Grey = selected.Count == 0;
    }

    /// <summary>The bag may have changed since these were chosen.</summary>
    private void DropWhatIsGone()
    {
        // Loops over a copy, since entries are removed and rewritten on the way. A choice of 15
        // with only 10 still held becomes 10.
        foreach (var (fragment, count) in selected.ToArray())
        {
            var held = KnapsackManager.Instance.GetItemNum(fragment);
            if (held == 0)
                selected.Remove(fragment);
            else
                selected[fragment] = Math.Min(count, held);
        }
    }

    private void OnOffered(KnapsackItemCtr icon)
    {
        // The icon carries what is left over, not what is held: with 30 in the bag and 10 chosen,
        // at most 20 more can be picked.
        var (fragment, most) = (icon.itemType, icon.itemNum);
        // Full slots refuse every fragment, even one that already has a slot and would need no new
        // one.
        if (selected.Count >= slots.Length)
            WeakTipCtrl.CreateTip("pp_already_max");
        else
            ConfirmNumDlg.CreateNumPanel(most, null, count => Select(fragment, count)).RefreshUI(
                LanguageTool.GetText("hero_fragment_decompose_look"), GameUtil.GetItemNameById(fragment), "",
                LanguageTool.GetText("cancel"),
                LanguageTool.GetText("sure"));
    }

    private void Select(int fragment, int count)
    {
        // Adds to an earlier choice of the same fragment, so 10 and then 5 make one heap of 15 in
        // one slot.
        selected[fragment] = selected.GetValueOrDefault(fragment) + count;
        Draw();
    }

    private void OnReduce(KnapsackItemCtr slot)
    {
        // A tap on a slot takes out the whole heap, not a single piece.
        selected.Remove(slot.itemType);
        Pointer.EndClick();
        Draw();
    }

    /// <summary>Whole heaps, the least valuable ones first.</summary>
    private void OnOneKeyAdd()
    {
        // Reversing the best-first list puts the lowest quality in front. Fragments already chosen
        // in part are skipped, so item.num is the full holding of each one added. With 3 of 8
        // slots used, Take lets 5 more in; its count is fixed before the loop starts adding.
        foreach (var item in Enumerable.Reverse(Offered).Where(item => !selected.ContainsKey(item.id)).Take(slots.Length - selected.Count))
            selected[item.id] = item.num;
        Draw();
    }

    private void OnDecompose()
    {
        if (selected.Count > 0)
            decomposeBtn.SendOnce(() => HeroManager.Instance.Decompose(selected, OnDecomposed));
    }

    private void OnDecomposed(JsonValue reply)
    {
        // Until the reply comes the selection stays as it was, since the command was built from
        // it.
        selected.Clear();
        Draw();
    }
}
