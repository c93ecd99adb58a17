using static BaseEntity.Types;

namespace Sixways.Game.Ui;

/// <summary>
/// A few goods that rise from where the player has clicked, stay as long as it takes to read them, and fly home. They take no touches. What
/// comes meanwhile sends them on their way. What the player had none of before has its name below it, and stays a little longer. What he
/// has earned elsewhere is larger, and says for what it is.
/// </summary>
internal sealed class GoodsCloud : Component
{
    private const float Side = 56, Gap = 8, Step = Side + Gap;
    private const float NamedStep = 100;
    private const float TitleHeight = 34, TitleRoom = 40, LargeScale = 1.25f;
    private const int TitleSize = 20;
    private const float HoldSeconds = 1.3f, HoldForEach = .12f, HoldForName = .8f, HoldForTitle = .4f, FadeSeconds = .3f, Lift = 46;

    /// <summary>Whoever has just come looks round first.</summary>
    private const float ArrivalSeconds = 1.2f;

    /// <summary>So soon after, and so near, another click was meant to claim once more. In a list one looks before each.</summary>
    private const float ClaimSeconds = .8f, ClaimInListSeconds = 2.5f, HandReach = 24;

    /// <summary>What comes so soon after was earned by the same press.</summary>
    private const float JoinSeconds = .3f;

    /// <summary>Narrower than any window, and shorter where there is no place for that.</summary>
    private static readonly int[] LongestRows = [10, 4, 3];

    private static GoodsCloud? last;

    /// <summary>Where the player has claimed last, and when. The goods may have left since.</summary>
    private static (Vector2 Place, double Time) claim;

    private List<RewardInfo> goods = [];
    private Tip ground = null!;
    private double beganAt;
    private float left;

    static GoodsCloud() => RunState.OnReset(static () => claim = (default, double.MinValue));

    /// <summary>
    /// The present click falls where the last one has just brought these goods: a quick hand that meant to claim once more, though the list
    /// has closed up meanwhile.
    /// </summary>
    public static bool IsStillClaiming => Pointer.Released && Vector2.Distance(Pointer.Position, claim.Place) < HandReach
        && Clock.Real - claim.Time < (Interface.At(Pointer.Position)?.Above<ScrollView>() is null ? ClaimSeconds : ClaimInListSeconds);

    public static bool IsShown => last.Alive();

    /// <param name="title">For what they are, where the player doesn't see that.</param>
    public static void Rise(IEnumerable<RewardInfo> rewards, string title = "")
    {
        var goods = rewards.ToList();
        if (goods.Count == 0)
            return;
        goods.InsertRange(0, TakeBack());
        if (last.Alive())
            last.FlyHome();
        last = SceneObject.Create(nameof(GoodsCloud), UIManager.GetInstance().GetUIAnchor()).Add<GoodsCloud>();
        last.Show([.. goods.Heaped()], title);
    }

    /// <summary>What the same press has brought just now, to be shown with the rest.</summary>
    public static IReadOnlyList<RewardInfo> TakeBack()
    {
        if (!last.Alive() || Clock.Real - last.beganAt >= JoinSeconds)
            return [];
        var cloud = last;
        last = null;
        cloud.Object.Destroy();
        return cloud.goods;
    }

    private void Show(List<RewardInfo> rewards, string title)
    {
        (goods, beganAt) = (rewards, Clock.Real);
        claim = (Pointer.LastRelease.Place, Clock.Real);
        Object.Time = TimeKind.Real;
        UIManager.GetInstance().CreateTopLayer(Object);
        ground = SceneObject.Create("ground", Object).Add<Tip>();
        var icons = goods.ConvertAll(CreateIcon);
        var names = goods.Count(IsNew);
        var heading = title == "" ? null : CreateHeading(title);
        PassingMessage.Fit(LongestRows, longest => PassingMessage.Begin(
            Object, Transform, Arrange(icons, longest, heading) * Transform.LocalScale.X,
            PassingMessage.BesideTheClick(ground.Size * Transform.LocalScale.X, below: false), Leave));
        GoodsLeap.All(Object.All<KnapsackItemCtr>());
        AudioManager.Instance.PlaySound("reward_tip");
        left = HoldSeconds + goods.Count * HoldForEach + names * HoldForName + (title == "" ? 0 : HoldForTitle)
            + (Dissolve.IsUnderWay ? ArrivalSeconds : 0);
    }

    private KnapsackItemCtr CreateIcon(RewardInfo reward)
    {
        var icon = KnapsackItemCtr.Create(Object, reward.Type, reward.Num);
        icon.HideCollider();
        icon.Size = new(Side);
        if (IsNew(reward))
            icon.SetNameLab();
        return icon;
    }

    private void Leave()
    {
        if (left > 0)
            FlyHome();
    }

    private Label CreateHeading(string title)
    {
        var heading = SceneObject.Create("title", Object).Add<Label>();
        (heading.Style, heading.FontSize, heading.Colour, heading.Text) = (LabelStyle.Heading, TitleSize, Palette.Honey, title);
        Transform.LocalScale = new(LargeScale);
        return heading;
    }

    /// <returns>The size of all.</returns>
    private Vector2 Arrange(List<KnapsackItemCtr> icons, int longest, Label? heading)
    {
        var cell = new Vector2(goods.Exists(IsNew) ? NamedStep : Step, Step + icons.Max(icon => icon.NameHeight));
        var count = (icons.Count + longest - 1) / longest;
        var rows = icons.Chunk((icons.Count + count - 1) / count).ToList();
        var (size, room) = (new Vector2(rows[0].Length, rows.Count) * cell + new Vector2(Gap), 0f);
        if (heading != null)
        {
            heading.Transform.LocalPosition = new(0, size.Y / 2, 0);
            (size, room) = (new(MathF.Max(size.X, heading.TextSize.X + TitleRoom), size.Y + TitleHeight), TitleHeight);
        }
        foreach (var (y, row) in rows.Index())
        {
            foreach (var (x, icon) in row.Index())
            {
                icon.Transform.LocalPosition =
                    new((x - (row.Length - 1) / 2f) * cell.X, ((rows.Count - 1) / 2f - y) * cell.Y + (cell.Y - Step - room) / 2, 0);
            }
        }
        return ground.Size = size;
    }

    /// <summary>Nobody reads while one place still dissolves into another.</summary>
    protected override void OnFrame()
    {
        if (!Dissolve.IsUnderWay && left > 0 && (left -= Clock.RealStep) <= 0)
            FlyHome();
    }

    private static bool IsNew(RewardInfo reward) =>
        KnapsackManager.Instance.GetItemNum(reward.Type) is > 0 and var owned && owned <= reward.Num;

    private void FlyHome()
    {
        left = 0;
        Object.Get<PassingMessage>()!.Enabled = false;
        if (last == this)
            last = null;
        GoodsFlight.Launch(Object.All<KnapsackItemCtr>());
        Motion.Height(Object, Transform.LocalPosition.Y + Lift, FadeSeconds);
        Motion.Fade(Object, 0, FadeSeconds).Then(Object.Destroy);
    }
}
