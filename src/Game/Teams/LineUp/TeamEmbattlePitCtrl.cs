namespace Sixways.Game.Teams;

/// <summary>
/// A place of the line-up. It shows whether it is open, who stands there, and, while a hero is carried, whether they may be put there.
/// </summary>
public sealed class TeamEmbattlePitCtrl : Component
{
    private const float OpenAlpha = .5f, InvitingAlpha = .9f, SwellSeconds = .16f;

    /// <summary>Counted from 1, in the order of the play's row.</summary>
    public int sort;

    private Sprite bgIcon = null!, ring = null!;
    private Label arrayName = null!;
    private DragTeamController heroItem = null!;

    public bool isOpen { get; private set; }

    /// <summary>0 when nobody stands here.</summary>
    public int heroId { get; private set; }

    public void SetPitStatus(bool isOpen)
    {
        this.isOpen = isOpen;
        bgIcon.Object.Active = isOpen;
        Invite(InvitationKind.None);
    }

    /// <summary>The hero here is the player's own, and can be dragged.</summary>
    public bool IsMine { get; private set; }

    public void SetHeroInfo(int hero)
    {
        if (hero != 0)
            heroItem.Show(hero, sort);
        Hold(hero, isMine: true);
    }

    /// <summary>A hero of some member of the team.</summary>
    public void SetHeroInfo(TeamArrayHeroInfo? hero, MyTeamMemberInfo? owner)
    {
        if (hero != null)
            heroItem.Show(hero, sort);
        Hold(hero?.heroId ?? 0, owner?.isMe == true);
        arrayName.Text = owner is { isMe: false } ? Label.Plain(owner.name) : "";
    }

    /// <summary>Opponents don't see who stands here.</summary>
    public void SetHidden(bool isHidden) => heroItem.SetHidden(isHidden);

    public void Invite(InvitationKind kind)
    {
        bgIcon.Alpha = kind == InvitationKind.None ? OpenAlpha : InvitingAlpha;
        ring.Object.Active = kind == InvitationKind.Here;
    }

    private void Hold(int hero, bool isMine)
    {
        var isNew = hero != 0 && hero != heroId;
        (heroId, IsMine, heroItem.Interactable) = (hero, isMine, isMine);
        heroItem.Object.Active = hero != 0;
        if (!isNew)
            return;
        heroItem.Transform.LocalScale = new(1.2f, 1.2f, 1);
        Motion.Scale(heroItem.Object, Vector3.One, SwellSeconds);
    }
}

/// <summary>What a place says to the hero that is carried over the plan.</summary>
public enum InvitationKind { None, Open, Here }
