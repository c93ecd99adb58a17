namespace Sixways.Game.Guild;

/// <summary>Founds a guild, changes its settings, or paints its badge: the badge being made is the middle of it all.</summary>
public sealed class SocietyCreateWnd : UIRootComponent
{
    private const string GUI_PATH = "SocietyCreateWnd";

    private SocietyIconCtrl societyIcon = null!;
    private SocietyBadgeChoose painter = null!;
    private SceneObject texts = null!;
    private Field nameInput = null!, noticeInput = null!, inNoticeInput = null!;
    private Label nameLimit = null!;
    private JoinRules rules = null!;
    private PriceButton createBtn = null!;
    private Button saveBtn = null!;

    private static SocietyInfo? Info => SocietyManager.Instance.Info;

    private static GlobalConfig Settings => GlobalConfig.Instance;

    /// <summary>For a new guild, or for all that the player's own says and shows.</summary>
    public static SocietyCreateWnd Create() => Create(writes: true);

    public static SocietyCreateWnd CreateBadge() => Create(writes: false);

    protected override void OnCreated()
    {
        base.OnCreated();
        Listen(SceneEvent.ON_SOCIETY_DEL, _ => End());
    }

    protected override void DrawState()
    {
        if (Info == null && Settings.societyCreateCost.FirstOrDefault() is { } cost)
            createBtn.Show(cost.Type, cost.Num);
    }

    private static SocietyCreateWnd Create(bool writes)
    {
        var window = Create<SocietyCreateWnd>(GUI_PATH);
        window.Show(writes);
        return window;
    }

    private void Show(bool writes)
    {
        var isNew = Info == null;
        // A guild that is there comes anew at times, and closes nothing.
        if (isNew)
            Listen(SceneEvent.ON_SOCIETY_CREATE_OK, _ => End());
        SetTitle(LanguageTool.GetText(
            isNew ? LanguageConstant.SOCIETY_LSIT_CREATE_BTN
            : writes ? LanguageConstant.SOCIETY_CREATE_SETTING
            : LanguageConstant.SOCIETY_CREATE_DABGE_CHANGE));
        (texts.Active, createBtn.Object.Active, saveBtn.Object.Active) = (writes, isNew, !isNew);
        (nameInput.Value, noticeInput.Value, inNoticeInput.Value) = (Info?.Name ?? "", Info?.Notice ?? "", Info?.InNotice ?? "");
        (noticeInput.Limit, inNoticeInput.Limit) = (Settings.societyNoticeLengthLimit, Settings.societyInNoticeLengthLimit);
        nameInput.MostWidth = Settings.societyNameLengthLimit;
        var letters = LanguageTool.GetText(LanguageConstant.SOCIETY_CREATE_NAME_LIMIT);
        nameLimit.Text = $"{Settings.societyNameLengthMinLimit}-{Settings.societyNameLengthLimit} {letters}";
        rules.Show(Info?.JoinStatus ?? SocietyJoinStatus.Open, Info?.LevelLimit ?? 0, Info?.SwordLimit ?? 0);
        societyIcon.Badge = Info?.Badge ?? SocietyBadge.First;
        painter.Show(societyIcon);
    }

    private string TypedName => TypedText.AsName(nameInput.Value);

    private bool HasFittingName()
    {
        var length = TypedText.Width(TypedName);
        if (length >= Settings.societyNameLengthMinLimit && length <= Settings.societyNameLengthLimit)
            return true;
        WeakTipCtrl.CreateTip(LanguageConstant.SOCIETY_NAME_NOT_ACCORD);
        return false;
    }

    private void OnCreate()
    {
        if (HasFittingName() && KnapsackManager.Instance.IsItemEnoughWithTip(Settings.societyCreateCost))
            createBtn.SendOnce(() =>
                WithBadge(WithTexts(new(NetProtocol.ON_SOCIETY_CREATE, OnFounded) { ["name"] = JsonValue.Text(TypedName) })).Send());
    }

    private static void OnFounded(JsonValue reply) => WeakTipCtrl.CreateTip("society_founded");

    /// <summary>Saves all that the window shows. A new name has a price.</summary>
    private void OnSave()
    {
        if (!texts.Active || TypedName == Info?.Name)
            saveBtn.SendOnce(Save);
        else if (HasFittingName() && Settings.societyChangeNameCost.FirstOrDefault() is { } cost)
            CostConfirmDlg.Create(cost.Type, cost.Num, () => saveBtn.SendOnce(Rename), title: LanguageTool.GetText("change_society_name"));
    }

    private void Rename() =>
        new SocketIOCommand(this, NetProtocol.CHANGE_SOCIETY_NAME, _ => Save()) { ["name"] = JsonValue.Text(TypedName) }.Send();

    private void Save()
    {
        var command = WithBadge(new(this, NetProtocol.ON_SOCIETY_CHANGE, OnSaved));
        (texts.Active ? WithTexts(command) : command).Send();
    }

    private void OnSaved(JsonValue reply) => EndThen(() => WeakTipCtrl.CreateTip(LanguageConstant.SOCIETY_CHANGE_INFO_OK));

    private static JsonValue Typed(Field field) => JsonValue.Text(field.Value.Trim());

    private SocketIOCommand WithBadge(SocketIOCommand command)
    {
        var badge = societyIcon.Badge;
        (command["icon"], command["iconBg"], command["frame"], command["frameBg"]) = (badge.Icon, badge.IconBg, badge.Frame, badge.FrameBg);
        return command;
    }

    private SocketIOCommand WithTexts(SocketIOCommand command)
    {
        (command["joinStatus"], command["swordLimit"], command["levelLimit"]) = ((int)rules.Status, rules.Power, rules.Level);
        (command["notice"], command["inNotice"]) = (Typed(noticeInput), Typed(inNoticeInput));
        return command;
    }
}
