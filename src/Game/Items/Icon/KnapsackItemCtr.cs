using static BaseEntity.Types;

namespace Sixways.Game.Items;

/// <summary>
/// The icon of an item, a reward, a cost or a piece of gear, on every screen. Each <c>Init</c> wipes all that the former item showed;
/// how the icon answers touches is the screen's choice, and stays.
/// </summary>
public sealed partial class KnapsackItemCtr : ItemPicture
{
    public const string GUI_PATH = "RewardItem";

    private const float HoldSeconds = 0.5f;

    /// <summary>Whether a click reaches the callback, and whether holding shows a floating tip.</summary>
    public bool canClick = true, canPress;

    /// <summary>Whether a click opens the item's tips, and whether those are the places that give it.</summary>
    public bool ShowDetail = true, ShowGetPath;
    public OpenType openType;

    private Action<KnapsackItemCtr>? clickBackCall;
    private FloatTipsCtr? floatTips;
    private bool takesTouches = true;

    public int itemType { get; private set; }

    public int itemNum { get; private set; }

    /// <summary>Empty unless the icon shows an owned piece.</summary>
    public string ItemUuid { get; private set; } = "";

    public ItemEntity? _ItemConfig { get; private set; }

    private int Owned => KnapsackManager.Instance.GetItemNum(itemType);

    /// <summary>An empty slot in the middle of its parent.</summary>
    public static KnapsackItemCtr Create(SceneObject? parent) => Resources.Load<Template>(GUI_PATH)!.Create(parent).Get<KnapsackItemCtr>()!;

    public static KnapsackItemCtr Create(SceneObject? parent, int itemId, int count, float scale = 1)
    {
        var icon = Create(parent);
        icon.Init(itemId, count, scale);
        return icon;
    }

    /// <param name="count">Written from 2 on.</param>
    public void Init(int itemId, int count = 0, float scale = 1, Action<KnapsackItemCtr>? callback = null)
    {
        using var changes = Together();
        var row = KnapsackManager.Instance.GetItem_tab(itemId);
        Clear();
        (itemType, itemNum, _ItemConfig, clickBackCall) = (itemId, count, row, callback);
        var text = row?.Type == (int)BagType.Equip ? GameUtil.GetEquipIntensifyLv(1) : count < 2 ? "" : GameUtil.GetAmountText(count);
        Show(row?.Icon ?? GameUtil.NoSprite, Math.Max(1, row?.Quality ?? 1), text, GameUtil.IsDebris(row));
        marks = MarksOf(row);
        Transform.LocalScale = new(scale);
    }

    public void Init(RewardInfo reward, float scale = 1, Action<KnapsackItemCtr>? callback = null) =>
        Init(reward.Type, reward.Num, scale, callback);

    /// <summary>A price: "3/5", with the owned count in red when it is short.</summary>
    public void Init(CostInfo cost, bool showIsEnough = false, bool showOwnNum = true, float scale = 1) =>
        InitWithFormat(cost.Type, cost.Num, showIsEnough, showOwnNum, scale);

    public void Init(ItemBase? item, float scale = 1, Action<KnapsackItemCtr>? callback = null)
    {
        if (item == null)
            return;
        using var changes = Together();
        Init(item.id, item.IsPiece ? 1 : item.num, scale, callback);
        ItemUuid = item.GetUuid();
        if (item.IsPiece)
            ShowGrowth(item.GetStars(), item.GetLevel());
    }

    /// <summary>An owned piece; without one the icon stays as it is.</summary>
    public void Init(string uuid, float scale = 1, Action<KnapsackItemCtr>? callback = null) =>
        Init(EquipManager.Instance.GetEquipInfoOfUUid(uuid), scale, callback);

    /// <param name="showIsEnough">All of the text is red when the bag is short.</param>
    /// <param name="showOwnNum">The owned count stands before the needed one.</param>
    public void InitWithFormat(int itemId, int need, bool showIsEnough = false, bool showOwnNum = true, float scale = 1)
    {
        using var changes = Together();
        Init(itemId, need, scale);
        if (showOwnNum)
            Count = OwnedOfNeeded(Owned >= need || showIsEnough);
        if (showIsEnough && Owned < need)
            Count = InRed(Count);
    }

    /// <summary>A piece that somebody else owns.</summary>
    public void SetEquip(int equipId, int star, int level)
    {
        using var changes = Together();
        Init(equipId, 1);
        ShowGrowth(star, level);
    }

    /// <summary>Makes the icon an empty slot.</summary>
    public void Clear(Action<KnapsackItemCtr>? callback = null)
    {
        using var changes = Together();
        (itemType, itemNum, ItemUuid, _ItemConfig, clickBackCall) = (0, 0, "", null, callback);
        (Grey, Selected, Red, marks) = (false, false, false, default);
        Show("", 0);
    }

    /// <summary>Compares the bag with the icon's count anew; the red dot shows when it is enough.</summary>
    public bool ShowEnough()
    {
        Red = itemNum != 0 && Owned >= itemNum;
        Count = OwnedOfNeeded(Red);
        return Red;
    }

    public void SetNumLab(string text) => Count = text;

    public void SetNumLab(string text, long have, long need) => (Count, Red) = (have < need ? InRed(text) : text, false);

    public void SetClickShowDes(bool showDetail, bool showGetPath = false) => (ShowDetail, ShowGetPath) = (showDetail, showGetPath);

    public void SetClickStatus(bool click, bool press) => (canClick, canPress) = (click, press);

    public void SetSelectState(bool selected) => Selected = selected;

    /// <summary>The red dot that the item has in the bag.</summary>
    public void SetRed() => Red = KnapsackManager.Instance.IsBagRed(itemType);

    public void SetRed(bool shown) => Red = shown;

    public void SetGrayIcon() => Grey = true;

    public void SetNormalIcon() => Grey = false;

    /// <summary>Leaves touches to what lies below, for good.</summary>
    public void HideCollider()
    {
        takesTouches = false;
        Object.Get<HitBox>()?.Destroy();
    }

    public void ShowDetailPanel()
    {
        if (_ItemConfig == null)
            return;
        if (ShowGetPath)
            GetPathTips.Create(itemType, itemNum);
        else if (_ItemConfig.Type == (int)BagType.Hero)
            CallAltarHeroPreviewCtrl.Create(itemType);
        else if (_ItemConfig.Type == (int)BagType.Equip && ItemUuid == "")
            EquipInfoCtrl.Create(itemType);
        else if (_ItemConfig.Type == (int)BagType.Equip && EquipManager.Instance.GetEquipInfoOfUUid(ItemUuid) is { } piece)
            EquipInfoCtrl.Create(openType == OpenType.KnapsackOpen ? openType : OpenType.SeeOpen, piece);
        else
            ItemTipCtrl.Create(itemType);
    }

    protected override void OnCreated()
    {
        ClickListener.Of(Object).Click += _ => OnClick();
        ClickListener.Of(Object).Press += (_, down) => OnPress(down);
        ClickListener.Of(Object).DragStart += _ => OnPress(false);
        base.OnCreated();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        OnPress(false);
    }

    private static string InRed(string text) => $"[ff0000]{text}[-]";

    private string OwnedOfNeeded(bool isPlain)
    {
        var owned = GameUtil.GetAmountText(Owned);
        return $"{(isPlain ? owned : InRed(owned))}/{itemNum:N0}";
    }

    private void ShowGrowth(int star, int level) => (Count, marks) = (GameUtil.GetEquipIntensifyLv(level), marks with { Stars = star });

    private void OnPress(bool down)
    {
        Cancel(ShowFloatTips);
        if (floatTips.Alive())
            floatTips.End();
        if (down && canPress && _ItemConfig != null)
            After(HoldSeconds, ShowFloatTips, TimeKind.Real);
    }

    private void ShowFloatTips() => floatTips = FloatTipsCtr.Create(itemType, Object);

    private void OnClick()
    {
        var calls = canClick && clickBackCall.Alive();
        if (calls || (ShowDetail && _ItemConfig != null))
            AudioManager.Instance.PlaySound("click_btn");
        if (ShowDetail)
            ShowDetailPanel();
        if (calls)
            clickBackCall.Call(this);
    }
}
