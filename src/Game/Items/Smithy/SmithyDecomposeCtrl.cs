namespace Sixways.Game.Items;

/// <summary>Melts up to eight pieces of gear or artifacts at once, and shows beforehand what they give back.</summary>
public sealed class SmithyDecomposeCtrl : Component
{
    private readonly List<ItemBase> chosen = [];
    private KnapsackItemCtr[] slots = [];
    private UIEndlessList rewardGrid = null!;
    private Button oneKeyAddBtn = null!, decomposeBtn = null!;
    private Particles meltEff = null!;
    private List<ItemBase> offered = [];

    /// <summary>The choice was changed here, and not in the list.</summary>
    public event Action? Changed;

    public event Action? Decomposed;

    /// <summary>Begins with an empty choice.</summary>
    /// <param name="pieces">In the order in which the quick choice takes them.</param>
    public void SetInfo(List<ItemBase> pieces)
    {
        offered = pieces;
        chosen.Clear();
    }

    public bool IsChosen(ItemBase piece) => chosen.Contains(piece);

    /// <summary>Puts a piece into the next slot, or takes it out and closes the gap.</summary>
    public void Toggle(ItemBase piece)
    {
        if (chosen.Remove(piece))
            return;
        if (chosen.Count < slots.Length)
            chosen.Add(piece);
        else
            WeakTipCtrl.CreateTip("pp_already_max");
    }

    public void Draw()
    {
        foreach (var (place, slot) in slots.Index())
        {
            slot.Clear();
            slot.Init(chosen.At(place), callback: OnReduce);
        }
        rewardGrid.Show([.. Returns()], (KnapsackItemCtr icon, KeyValuePair<int, int> entry) =>
        {
            icon.Init(entry.Key, entry.Value);
            icon.SetNameLab();
        });
        oneKeyAddBtn.Grey = chosen.Count >= Math.Min(offered.Count, slots.Length);
        decomposeBtn.Grey = chosen.Count == 0;
    }

    /// <summary>A page lists only one of the two kinds.</summary>
    private IEnumerable<KeyValuePair<int, int>> Returns() =>
    [
        .. EquipManager.Instance.Costs.MeltingReturn(
            chosen.OfType<EquipInfo>().Select(piece => (piece.id, piece.intensifyLv, piece.starExp))),
        .. ArtifactManager.Instance.Growth.MeltingReturn(chosen.OfType<ArtifactInfo>().Select(artifact => (artifact.id, artifact.level))),
    ];

    private void OnReduce(KnapsackItemCtr slot)
    {
        chosen.RemoveAll(piece => piece.GetUuid() == slot.ItemUuid);
        Pointer.EndClick();
        Changed.Call();
    }

    private void onOnekeyAdd()
    {
        chosen.AddRange([.. offered.Except(chosen).Take(slots.Length - chosen.Count)]);
        Changed.Call();
    }

    private void onDecompose()
    {
        if (chosen.Count == 0)
            return;
        decomposeBtn.SendOnce(() =>
        {
            if (chosen[0].isArtifact)
                ArtifactManager.Instance.Decompose(chosen, OnDecomposeOver);
            else
                EquipManager.Instance.Decompose(chosen, OnDecomposeOver);
        });
    }

    private void OnDecomposeOver()
    {
        Decomposed.Call();
        meltEff.Play();
        GrowShowTipsCtr.CreateByAttr(LanguageTool.GetText("dialog_equip_decompose_success"), null);
    }
}
