/*
 * Shows one guild of the list and lets the player join it, apply to it or take an application
 * back. SetInfo keeps the guild and draws the row from it; OnJoin later acts on that same record.
 * Both rest on JoinsAtOnce, so that the button's words and its deed agree.
 */
namespace Sixways.Game.Guild;

/// <summary>A guild in the list, with what it asks of newcomers.</summary>
public sealed class SocietyItem : Component
{
    private SocietyIconCtrl icon = null!;
    private Label nameLab = null!, notifyLab = null!;
    private Badge levelLab = null!;
    private Fact lordLab = null!, memberLab = null!, powerLab = null!, levelLimitLab = null!, swordLimitLab = null!;
    private Button joinBtn = null!;
    private SocietyListItem guild = null!;

    /// <summary>Whoever reaches the limits of an open guild is in at once.</summary>
    private bool JoinsAtOnce => guild.joinStatus == SocietyJoinStatus.Open && HasLevel && HasPower;

    /// <summary>
    /// Reaching the limit is enough: at level 30 a limit of 30 is met, one of 31 is not. HasPower
    /// compares in the same way.
    /// </summary>
    private bool HasLevel => PlayerInfo.Instance.Level >= guild.levelLimit;

    private bool HasPower => PlayerInfo.Instance.battleSword >= guild.swordLimit;

    public void SetInfo(SocietyListItem item)
    {
        // Has to come first, as HasLevel, HasPower and JoinsAtOnce all read this field and would
        // otherwise judge by the guild that the row showed before.
        guild = item;
        icon.Badge = item.Badge;
        (nameLab.Text, levelLab.Text) = (Label.Plain(item.name), $"Lv.{item.level}");
        notifyLab.Text = Label.Plain(item.notify == "" ? LanguageTool.GetText(LanguageConstant.SOCIETY_NO_NOTIFY) : item.notify);
        (lordLab.Value, memberLab.Value) = (Label.Plain(item.lordName), $"{item.memberCount}/{item.GetMaxNumberNum()}");
        powerLab.Value = $"{item.totalSword:N0}";
        (levelLimitLab.Value, levelLimitLab.ValueColour) = ($"{item.levelLimit}", HasLevel ? Palette.Ivory : Palette.Bad);
        (swordLimitLab.Value, swordLimitLab.ValueColour) = ($"{item.swordLimit:N0}", HasPower ? Palette.Ivory : Palette.Bad);
        (joinBtn.Object.Active, joinBtn.Grey) = (item.joinStatus != SocietyJoinStatus.Closed, SocietyManager.Instance.MustWait);
        joinBtn.Kind = JoinsAtOnce ? ButtonKind.Claim : ButtonKind.Plain;
        // Joining at once goes before a pending application: whoever has applied and has since
        // reached the limits of an open guild is offered to join, not to cancel.
        joinBtn.Text = LanguageTool.GetText(
            JoinsAtOnce ? LanguageConstant.SOCIETY_LSIT_ITEM_STATUS_ADD
            : item.applyStatus ? LanguageConstant.SOCIETY_LSIT_ITEM_STATUS_CANCEL
            : LanguageConstant.SOCIETY_LSIT_ITEM_STATUS_APPLY);
    }

    private void OnJoin()
    {
        // The order matters. The waiting time stops everything, even a withdrawal. Withdrawing
        // comes before the test for a full guild, so that an application can still be taken back
        // when no place is left.
        if (SocietyManager.Instance.MustWait)
            WeakTipCtrl.Refuse(Refused.JustLeftGuild);
        else if (guild.applyStatus && !JoinsAtOnce)
            joinBtn.SendOnce(() => SocietyManager.Instance.Withdraw(guild));
        else if (guild.isFull())
            WeakTipCtrl.CreateTip(LanguageConstant.SOCIETY_APPLY_MEMBER_FULL);
        else
            joinBtn.SendOnce(() => SocietyManager.Instance.Apply(guild));
    }
}
