namespace Sixways.Game.Guild;

// What is waiting for the player in the guild.
public sealed partial class SocietyManager
{
    /// <summary>Somebody wants to join, and the player may decide.</summary>
    public bool HasSocietyApply() => IsOfficer && Info?.ApplyInfo.Count > 0;

    /// <summary>There is a gift that the player has not taken.</summary>
    public bool HasGift() => Gifts.Any(gift => !gift.received);

    /// <summary>The player has done it for today, or there is no guild to sign in for.</summary>
    public bool IsSignIn() => Info == null || PlayerInfo.Instance.SocietyDonationCount >= GlobalConfig.Instance.societyDonationMaxCount;

    /// <summary>The guild's day has opened a chest that the player has not taken.</summary>
    public bool CanGetDailyTaskBox() => TaskManager.Instance.GetTaskScoreBoxWithType(ScoreBoxType.GuildActivity)
        .Exists(box => Info?.SocietyActiveValue >= box.TargetScore && !TaskManager.Instance.IsGetedDailyTaskBox(box.Id));

    public bool SignInPanelShowRed() => !IsSignIn() || CanGetDailyTaskBox();

    /// <summary>The gate of the guild's shop.</summary>
    /// <param name="tip">A refusal is told in a toast.</param>
    public bool IsOpenSocietyShop(bool tip) => IsOpenAt(GlobalConfig.Instance.societyShopOpenLevel, tip);

    /// <summary>Whether the player is in a guild. If not, a toast says so.</summary>
    public bool IsMember()
    {
        if (!HasGuild)
            WeakTipCtrl.Create(LanguageTool.GetText(LanguageConstant.SOCIETY_IS_NON_EXISTENT));
        return HasGuild;
    }

    /// <summary>Whether the guild has reached a level; functions of the guild open by it, not by the player's own.</summary>
    public bool IsOpenAt(int level, bool tip)
    {
        if (Info != null && Level >= level)
            return true;
        // Of a guild that has yet to be loaded nobody knows the level.
        if (tip && (Info != null || !HasGuild))
            WeakTipCtrl.Create(Info == null
                ? LanguageTool.GetText(LanguageConstant.SOCIETY_IS_NON_EXISTENT)
                : LanguageTool.GetText("society_function_tip", level));
        return false;
    }

    public void UpdateRed()
    {
        RedDots.Instance.Touch(WndType.SocietyStory);
        RedDots.Instance.Touch(WndType.Guild);
        WQMsgDispatcher.FireMsg(SceneEvent.ON_SOCIETY_RED);
    }

    /// <summary>A gift calls as long as it lies there, taken or not.</summary>
    [Lights(WndType.Guild)]
    private bool isRed() => Info != null
        && (HasSocietyApply() || Gifts.Count > 0 || SignInPanelShowRed() || GuildStoryManager.Instance.IsRed());
}
