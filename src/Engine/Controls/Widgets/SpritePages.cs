namespace Sixways.Engine;

/// <summary>Finds the page of a sprite without making garbage, which a scrolling list would do in every frame.</summary>
internal static class SpritePages
{
    private static readonly PerApplication<Dictionary<string, WeakReference<Texture>>> Known = new(() => []);

    public static Texture? Of(SpriteFrame frame)
    {
        if (Known.Value.TryGetValue(frame.Page, out var known) && known.TryGetTarget(out var page))
            return page;
        page = Resources.Load<Texture>(frame.Page);
        if (page != null)
            Known.Value[frame.Page] = new(page);
        return page;
    }
}
