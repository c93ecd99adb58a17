namespace Sixways.Game.Player;

/// <summary>A new name, for a rename card or else for diamonds.</summary>
public sealed class ChangeNamePanelCtrl : NameForm
{
    private const string PREFAB_PATH = "ChangeNamePanel";

    private ResourceCtrl resGo = null!;

    protected override bool IsRename => true;

    private static (int Item, int Count) Price => KnapsackManager.Instance.IsItemEnough(KnapsackType.ChangNameCard, 1)
        ? (KnapsackType.ChangNameCard, 1)
        : (KnapsackType.Diamond, GlobalConfig.Instance.changePlayerNameMoneyCost);

    public static void Create() => Create<ChangeNamePanelCtrl>(PREFAB_PATH).resGo.SetTargetNum(Price.Item, Price.Count);

    protected override void OnStarted()
    {
        base.OnStarted();
        nameInput.Input.Focused = true;
    }

    protected override bool CheckPrice() => KnapsackManager.Instance.IsItemEnoughWithTip(Price.Item, Price.Count);

    protected override void OnNamed(JsonValue reply) => EndThen(() => WeakTipCtrl.CreateTip("change_name_succed"));
}
