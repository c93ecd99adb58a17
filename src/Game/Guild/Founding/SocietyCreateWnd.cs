/*
 * Serves three uses with one window: founding a guild, editing its settings, and repainting its
 * badge. Show sets it up once, from whether the player has a guild and whether texts are wanted,
 * and the painter then changes societyIcon directly. The widgets hold the unsaved choices:
 * OnCreate and OnSave gather them through WithBadge and WithTexts only when sending. A new guild
 * closes the window through the ON_SOCIETY_CREATE_OK event, while a saved one answers to OnSaved.
 */
namespace Sixways.Game.Guild;

/// <summary>Founds a guild, changes its settings, or paints its badge: the badge being made is the middle of it all.</summary>
public sealed class SocietyCreateWnd : UIRootComponent
{
    private const string GUI_PATH = "SocietyCreateWnd";

    private SocietyIconCtrl societyIcon = null!;
    private SocietyBadgeChoose painter = null!;
    private SceneObject texts = null!, presentName = null!;
    private Field nameInput = null!, noticeInput = null!, inNoticeInput = null!;
    private Label nameLimit = null!, nameLab = null!;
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

    /// <summary>Tells whoever has typed a name that is too short or too long.</summary>
    internal static bool HasFittingName(string name)
    {
        // Both bounds count as fitting: with limits of 4 and 12, widths of 4 and 12 pass, and 3
        // and 13 get the tip. The measure is the width from TypedText, not the number of
        // characters.
        var length = TypedText.Width(name);
        if (length >= Settings.societyNameLengthMinLimit && length <= Settings.societyNameLengthLimit)
            return true;
        WeakTipCtrl.CreateTip(LanguageConstant.SOCIETY_NAME_NOT_ACCORD);
        return false;
    }

    internal static string NameRule() => $"({Settings.societyNameLengthMinLimit}-{Settings.societyNameLengthLimit} "
        + $"{LanguageTool.GetText(LanguageConstant.SOCIETY_CREATE_NAME_LIMIT)})";

    /// <summary>
    /// Renews only the name and the price. The input fields, the rules and the badge are filled in
    /// Show instead, since filling them at each redraw would throw away what the player has typed
    /// or painted.
    /// </summary>
    protected override void DrawState()
    {
        nameLab.Text = Label.Plain(Info?.Name ?? "");
        // The button shows the first cost alone, whereas OnCreate tests the whole list.
        if (Info == null && Settings.societyCreateCost.FirstOrDefault() is { } cost)
            createBtn.Show(cost.Type, cost.Num);
    }

    private static SocietyCreateWnd Create(bool writes)
    {
        var window = Create<SocietyCreateWnd>(GUI_PATH);
        window.Show(writes);
        return window;
    }

    /// <summary>
    /// Runs once, right after the window is made. Whether the guild is new is settled here and kept
    /// in which buttons are active; whether texts are edited is kept in texts.Active, which OnSave
    /// and OnSaved read later.
    /// </summary>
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
        // The name of a guild that is there has a price, and a dialog of its own.
        (nameInput.Object.Active, presentName.Active, nameLimit.Text) = (isNew, !isNew, isNew ? NameRule() : "");
        (noticeInput.Value, inNoticeInput.Value) = (Info?.Notice ?? "", Info?.InNotice ?? "");
        (noticeInput.Limit, inNoticeInput.Limit) = (Settings.societyNoticeLengthLimit, Settings.societyInNoticeLengthLimit);
        nameInput.MostWidth = Settings.societyNameLengthLimit;
        // Without a guild the rules start as open to everybody, with 0 for both limits, which
        // JoinRules shows as no limit.
        rules.Show(Info?.JoinStatus ?? SocietyJoinStatus.Open, Info?.LevelLimit ?? 0, Info?.SwordLimit ?? 0);
        societyIcon.Badge = Info?.Badge ?? SocietyBadge.First;
        // The painter gets the icon itself, not a copy of its badge, so each choice shows at once
        // and WithBadge finds it there. The badge must be set before, because the painter draws
        // its choices from it.
        painter.Show(societyIcon);
    }

    private void OnCreate()
    {
        var name = TypedText.AsName(nameInput.Value);
        // No reply handler is given: the window ends by the event that Show listens for when there
        // is no guild yet.
        if (HasFittingName(name) && KnapsackManager.Instance.IsItemEnoughWithTip(Settings.societyCreateCost))
            createBtn.SendOnce(() =>
                WithBadge(WithTexts(new(NetProtocol.ON_SOCIETY_CREATE) { ["name"] = JsonValue.Text(name) })).Send());
    }

    private void OnRename() => ChangeSocietyNameCtrl.Create();

    /// <summary>Saves all that the window shows.</summary>
    private void OnSave() => saveBtn.SendOnce(() =>
    {
        // The badge goes along in both modes. Texts and join rules are added only where they could
        // be edited, so repainting a badge sends just its four fields.
        var command = WithBadge(new(this, NetProtocol.ON_SOCIETY_CHANGE, OnSaved));
        (texts.Active ? WithTexts(command) : command).Send();
    });

    /// <summary>Whoever writes may go on; a painted badge is done.</summary>
    private void OnSaved(JsonValue reply)
    {
        if (texts.Active)
            WeakTipCtrl.CreateTip(LanguageConstant.SOCIETY_CHANGE_INFO_OK);
        else
            End();
    }

    private static JsonValue Typed(Field field) => JsonValue.Text(field.Value.Trim());

    private SocketIOCommand WithBadge(SocketIOCommand command)
    {
        var badge = societyIcon.Badge;
        (command["icon"], command["iconBg"], command["frame"], command["frameBg"]) = (badge.Icon, badge.IconBg, badge.Frame, badge.FrameBg);
        return command;
    }

    /// <summary>
    /// Adds to the command it is given and hands the same one back, so that it can be nested with
    /// WithBadge. The status goes out as its number, and both notices are trimmed by Typed.
    /// </summary>
    private SocketIOCommand WithTexts(SocketIOCommand command)
    {
        (command["joinStatus"], command["swordLimit"], command["levelLimit"]) = ((int)rules.Status, rules.Power, rules.Level);
        (command["notice"], command["inNotice"]) = (Typed(noticeInput), Typed(inNoticeInput));
        return command;
    }
}
