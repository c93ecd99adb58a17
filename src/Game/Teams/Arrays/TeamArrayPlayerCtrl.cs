/*
 * Shows one member's card and the speech bubble over it. Init redraws the whole card from the
 * member and their line-up, and keeps gpID and the line-up, from which the change button later
 * builds its request. Talk runs apart from that, on a timer of its own.
 */
namespace Sixways.Game.Teams;

/// <summary>A member beside the plan: their heroes, whether they are ready, and what they say.</summary>
public sealed class TeamArrayPlayerCtrl : Component
{
    private const float BubbleSeconds = 3, PopSeconds = .16f;

    private PlayerHeadCtrl heroIcon = null!;
    private Label heroName = null!, swordNum = null!, choosing = null!;
    private UIMixLabel talkMsg = null!;
    private Sprite readyStatus = null!, swordSign = null!;
    private IconButton changeBtn = null!;
    private HeroItemCtrl[] heroes = [];
    private SceneObject bubble = null!;
    private TeamArrayInfo? array;

    public string gpID { get; private set; } = "";

    /// <param name="turn">When the member fights, from 1; one may ask for another's place. 0 where all fight together.</param>
    /// <param name="isPlacing">Before that, heroes are only banned.</param>
    public void Init(MyTeamMemberInfo? member, TeamArrayInfo? info, int turn, bool isPlacing)
    {
        Object.Active = member != null;
        if (member == null)
            return;
        (gpID, array) = (member.gpId, info);
        heroIcon.Init(member.icon, member.frame, level: 0);
        heroName.Text = turn > 0 ? $"{turn}. {Label.Plain(member.name)}" : Label.Plain(member.name);
        // A missing line-up and an empty one count alike: no sum is shown, and the choosing label
        // appears only while placing.
        var hasChosen = info is { heroInfos.Count: > 0 };
        (swordSign.Object.Active, choosing.Object.Active) = (hasChosen, isPlacing && !hasChosen);
        swordNum.Text = hasChosen ? $"{info!.heroInfos.Sum(hero => hero.battleSword):N0}" : "";
        readyStatus.Object.Active = info?.IsReady == true;
        changeBtn.Object.Active = turn > 0 && !member.isMe;
        foreach (var (place, icon) in heroes.Index())
        {
            // Icons fill in list order, whatever place a hero holds on the plan; with two heroes,
            // the third icon and those after it are hidden.
            var hero = info?.heroInfos.ElementAtOrDefault(place);
            icon.Object.Active = hero != null;
            if (hero != null)
                icon.SetInfo(hero.heroId, 0, hero.grade, 0);
        }
    }

    public void Talk(string text)
    {
        (talkMsg.Text, bubble.Active) = (text, true);
        bubble.StopMotions();
        bubble.Transform.LocalScale = new(.6f, .6f, 1);
        Motion.Scale(bubble, Vector3.One, PopSeconds).Ease(Ease.OutBack);
        // Each message gets its full time: after one at 0 s and another at 2 s the bubble closes
        // at 5 s, where the first timer would have closed it at 3 s.
        Cancel(TalkEnd);
        After(BubbleSeconds, TalkEnd);
    }

    private void TalkEnd() => bubble.Active = false;

    private void OnChangeBtn() => changeBtn.SendOnce(() => new SocketIOCommand(NetProtocol.TEAM_CHANGE_ARRAY_INDEX)
    {
        ["targetGp"] = gpID,
        ["targetOrder"] = array?.order ?? 0,
    }.Send());
}
