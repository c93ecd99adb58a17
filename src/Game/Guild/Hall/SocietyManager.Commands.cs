namespace Sixways.Game.Guild;

// What members do. The guild's changes come back as pushes, to everybody.
public sealed partial class SocietyManager
{
    public void LoadSociety(Action<JsonValue>? loaded = null)
    {
        new SocketIOCommand(NetProtocol.ON_SOCIETY_LOAD, loaded).Send();
        LoadGifts();
    }

    /// <summary>The others take theirs without a word from the server.</summary>
    public void LoadGifts() => new SocketIOCommand(NetProtocol.ON_SOCIETY_GIFE_LOAD) { BlockType = BlockType.NoBlock }.Send();

    public void Apply(SocietyListItem guild) => SendFor(guild, NetProtocol.ON_SOCIETY_APPLY, true);

    public void Withdraw(SocietyListItem guild) => SendFor(guild, NetProtocol.ON_SOCIETY_APPLY_CANCEL, false);

    /// <summary>The lord of a guild without others dissolves it.</summary>
    public void Leave()
    {
        if (!MayLeave())
            return;
        var hours = GlobalConfig.Instance.societyExitCoolingTime;
        var (title, tip) = (LanguageTool.GetText("withdraw_title"), LanguageTool.GetText("withdraw_common_tip", hours));
        if (MyDuty == SocietyDuty.Lord)
            (title, tip) =
                (LanguageTool.GetText(LanguageConstant.DISBANDED_GUILD), LanguageTool.GetText(LanguageConstant.DISBANDED_GUILD_TIP, hours));
        ConfirmDlg.CreateWarning(Quit, title, LanguageTool.GetText("withdraw_confirm_tip"), tip);

        // Somebody may have joined while the question stood open.
        void Quit()
        {
            if (MayLeave())
                new SocketIOCommand(NetProtocol.ON_SOCIETY_WITHDRAW).Send();
        }
    }

    /// <summary>For commands about one person: an applicant or a member, in whose place the next one may stand then.</summary>
    public void SendAbout(int code, string gpId) =>
        new SocketIOCommand(code, _ => Pointer.EndClick()) { ["targetGpId"] = gpId }.Send();

    public void SignIn(SocietySignInStatus kind) => new SocketIOCommand(NetProtocol.ON_SOCIETY_SIGN_IN) { ["status"] = (int)kind }.Send();

    public static void TakeGift(string id) => new SocketIOCommand(NetProtocol.ON_SOCIETY_GIFE_OPEN) { ["id"] = id }.Send();

    /// <summary>A lord stays while there are others, and is told so.</summary>
    private bool MayLeave()
    {
        var mayLeave = MyDuty != SocietyDuty.Lord || Info is not { Members.Count: > 1 };
        if (!mayLeave)
            WeakTipCtrl.CreateTip("lord_can_not_withdraw_tip");
        return mayLeave;
    }

    private void SendFor(SocietyListItem guild, int code, bool applies)
    {
        // Whoever has just been taken still sees the list until the guild's hall has loaded.
        if (!HasGuild)
            new SocketIOCommand(code, _ => guild.applyStatus = applies) { ["societyId"] = guild.id }.Send();
    }
}
