/*
 * Draws one seat of the team room. MyTeamController calls SetInfo at each redraw with the member
 * whose place matches pSort, or null, and gets clicks back through OnSeat. Texts are set anew each
 * time, but the model is replaced only when another member takes the seat, which the shown field
 * remembers.
 */
namespace Sixways.Game.Teams;

/// <summary>A seat at the team's fire: who stands there, or the place for somebody to come.</summary>
public sealed class MyTeamMemberController : Component
{
    private const float PersonScale = 84;
    private const string Greeting = "Show";

    /// <summary>Set by the template; 1 is the first seat.</summary>
    public int pSort;

    private Widget noMember = null!, hasMember = null!, playerParent = null!;
    private Sprite readyObj = null!;
    private SceneObject plus = null!;
    private Label playerName = null!, level = null!, sword = null!, seatLab = null!;
    private Badge identity = null!, vip = null!;
    /// <summary>
    /// Whose model stands here, and the model itself. The empty id means a free seat, so the first
    /// draw of a free seat has nothing to replace.
    /// </summary>
    private (string GpId, SceneObject? Person) shown = ("", null);

    /// <param name="mayInvite">Whether the player can ask somebody to a free seat.</param>
    public void SetInfo(MyTeamMemberInfo? member, bool isCaptain, bool mayInvite)
    {
        plus.Active = mayInvite;
        seatLab.Text = LanguageTool.GetText(mayInvite ? "team_invitation_lab" : "team_free_seat");
        (noMember.Object.Active, hasMember.Object.Active) = (member == null, member != null);
        // Redraws are frequent; without this check each would destroy the model and start its
        // greeting again.
        if (shown.GpId != (member?.gpId ?? ""))
            Stand(member);
        if (member == null)
            return;
        (playerName.Text, level.Text, sword.Text) =
            (Label.Plain(member.name), ArenaRankData.LevelText(member.level), $"{member.battleSword:N0}");
        identity.Hue = isCaptain ? Hue.Amber : Hue.Ash;
        // Captain is tested first, so that rank wins over being a helper.
        identity.Text = LanguageTool.GetText(
            isCaptain ? "my_team_member_identity_1" : member.IsRobot ? "team_helper" : "my_team_member_identity_2");
        vip.Text = GameUtil.GetVipMark(member.vipLevel);
        readyObj.Object.Active = member.IsReady && !isCaptain;
    }

    /// <summary>The hero of the member's picture stands for them, or else their lord.</summary>
    private static int ModelOf(int icon) =>
        ShownRows.Head(icon) is { UnlockValue: var hero } && HeroManager.Instance.GetHeroConfigById(hero) is { } row ? row.ModelId
        : (PlayerManager.Instance.GetMainHeroConfig().Values.FirstOrDefault(lord => lord.Icon == icon)
            ?? PlayerManager.Instance.GetCurMainHeroConfig())
            ?.ModelId ?? 0;

    private void Stand(MyTeamMemberInfo? member)
    {
        shown.Person?.Destroy();
        // The id is stored before the model is made. If none can be made, the seat stays without
        // one and later redraws don't try again for the same member.
        shown = (member?.gpId ?? "", null);
        if (member == null)
            return;
        var person = ViewManager.Instance.CreateUIModel(ModelOf(member.icon), playerParent.Object, PersonScale, pathName: "HeroView");
        person?.Get<Animator>()?.Play(Greeting);
        shown.Person = person;
    }

    private void OnClick() => Object.Above<MyTeamController>()?.OnSeat(pSort);
}
