namespace Sixways.Game.Ui;

/// <summary>How a prize comes out: it leaps to its place, and is counted there.</summary>
internal static class GoodsLeap
{
    private const float LeapSeconds = .32f, CountSeconds = .3f, AllSeconds = .3f;

    /// <summary>Several leap one after the other, but never so late that one would have to wait for the last.</summary>
    public static void All(IReadOnlyList<KnapsackItemCtr> icons, float delay = 0)
    {
        foreach (var (place, icon) in icons.Index())
            One(icon, from: 0, delay + (place + 1) * AllSeconds / (icons.Count + 2));
    }

    /// <param name="from">So many units beside its place.</param>
    /// <returns>When it has landed.</returns>
    public static float One(KnapsackItemCtr icon, float from, float delay)
    {
        var (home, amount, counted) = (icon.Transform.LocalPosition, icon.itemNum, icon.Count);
        icon.Transform.LocalPosition = home with { X = home.X + from };
        icon.Transform.LocalScale = Vector3.Zero;
        Motion.Move(icon.Object, home, LeapSeconds).After(delay).Ease(Ease.OutBack);
        Motion.Scale(icon.Object, Vector3.One, LeapSeconds).After(delay).Ease(Ease.OutBack);
        if (amount > 1 && counted != "")
        {
            Motion.Number(icon.Object, 1, amount, CountSeconds, now => Write(GameUtil.GetAmountText((int)now)))
                .After(delay + LeapSeconds / 2).Then(() => Write(counted));
        }
        return delay + LeapSeconds;

        // What has come on top meanwhile is counted already.
        void Write(string count)
        {
            if (icon.itemNum == amount)
                icon.Count = count;
        }
    }
}
