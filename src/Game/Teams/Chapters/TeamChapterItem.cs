namespace Sixways.Game.Teams;

/// <summary>A chapter on the carousel. Positions are 0 in the middle, 1 right of it, 2 and 3 out of sight, 4 left of it.</summary>
public sealed class TeamChapterItem : Component
{
    public const float TurnSeconds = .24f;

    private const int Positions = 5, FarRight = 2, FarLeft = 3;

    private static readonly (Vector3 Place, float Scale, float Alpha)[] Looks =
    [
        (Vector3.Zero, 1, 1), (new(416, -10, 0), .8f, .45f), (new(832, -10, 0), 0, .45f), (new(-832, -10, 0), 0, .45f),
        (new(-416, -10, 0), .8f, .45f),
    ];

    /// <summary>What fades when another is chosen. The night behind it stays, so that nothing shines through.</summary>
    private Widget chapter = null!;

    private PictureCard card = null!;
    private ItemPicture bossIcon = null!;
    private SceneObject lockObj = null!;

    public int pos { get; private set; }

    /// <summary>How many chapters after the chosen one it stands.</summary>
    public int Offset => pos > FarRight ? pos - Positions : pos;

    public void Place(int position)
    {
        pos = position;
        var (place, scale, alpha) = Looks[pos];
        (Transform.LocalPosition, Transform.LocalScale, chapter.Alpha) = (place, new(scale, scale, 1), alpha);
    }

    /// <summary>Goes one place on, 1 to the left and -1 to the right. One that leaves at the end comes back at the other, unseen.</summary>
    public void Turn(int step)
    {
        var next = (pos - step + Positions) % Positions;
        var wraps = (pos, next) is (FarLeft, FarRight) or (FarRight, FarLeft);
        Object.StopMotions();
        chapter.Object.StopMotions();
        if (wraps)
        {
            Place(next);
            return;
        }
        pos = next;
        var (place, scale, alpha) = Looks[pos];
        Motion.Move(Object, place, TurnSeconds).Ease(Ease.OutCubic);
        Motion.Scale(Object, new(scale, scale, 1), TurnSeconds).Ease(Ease.OutCubic);
        Motion.Fade(chapter.Object, alpha, TurnSeconds);
    }

    public void SetInfo(TeamChapterEntity row)
    {
        var teams = TeamChapterManager.Instance;
        var isOpen = teams.IsOpenTime(row);
        card.Text = LanguageTool.GetText(row.Name);
        card.Note = isOpen
            ? $"{Math.Max(0, row.BattleCount - teams.GetTeamChapterAwardCountInfo(row.Id))}/{row.BattleCount}"
            : LanguageTool.GetText("not_open");
        card.Picture = $"map_{row.Id}";
        card.Chosen = pos == 0;
        bossIcon.Picture = $"teamChapterBoss_{row.Id}";
        bossIcon.Grey = !isOpen;
        lockObj.Active = !isOpen;
    }

    private void OnClick() => Object.Above<TeamChapterController>()!.Choose(Offset);
}
