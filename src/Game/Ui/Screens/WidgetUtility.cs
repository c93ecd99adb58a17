/*
 * Small static helpers that hold no state of their own. The row counters and GetItemSize measure a
 * list by the layout component on its container: they ask for a WrapContent first and for a Grid
 * only without one, and yield 0 when neither is there. Sprite names pass through RefreshSprite,
 * which swaps in the variant for the current language if the sprite index has it.
 */
namespace Sixways.Game.Ui;

/// <summary>What many screens do to objects and widgets and the controls don't offer in one call.</summary>
public static class WidgetUtility
{
    /// <summary>Keeps the local position and scale, and resets the rotation.</summary>
    public static void SetParent(SceneObject target, SceneObject? parent)
    {
        target.SetParent(parent, Keep.Local);
        target.Transform.LocalRotation = Quaternion.Identity;
    }

    public static void SetParentToIdentity(SceneObject item, SceneObject parent)
    {
        item.SetParent(parent, Keep.Local);
        ResetObj(item.Transform);
    }

    public static void ResetObj(Transform transform) =>
        (transform.LocalPosition, transform.LocalRotation, transform.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);

    /// <summary>Shows a sprite, in the player's language where there is such a version.</summary>
    public static void SetSprite(string spriteName, Sprite sprite, bool isMakePerfect = false)
    {
        // The name is localised before the sizing, so that the size fits the picture that is
        // really shown.
        sprite.SpriteName = spriteName;
        RefreshSprite(sprite);
        if (isMakePerfect)
            sprite.SizeToPicture();
    }

    public static void RefreshSprite(Sprite? sprite)
    {
        // A null sprite does no harm here: the name is then only the suffix, and the check below
        // ends it.
        var local = sprite?.SpriteName + LanguageManager.GetInstance().GetLanguageSuffix();
        if (sprite.Alive() && SpriteIndex.Find(local) != null)
            sprite.SpriteName = local;
    }

    /// <summary>
    /// The closing [-] keeps the colour from running on into text that is appended.
    /// </summary>
    public static string GetTextWithColor(Colour color, string text) => $"[{color.Hex}]{text}[-]";

    public static void RemoveBoxCollider(SceneObject target)
    {
        foreach (var box in target.All<HitBox>())
            box.Destroy();
    }

    /// <summary>
    /// Rounds up, so a last line that is only partly filled counts: 7 items at 3 per line give (7 +
    /// 2) / 3 = 3. Below 1 per line each item counts as a row, which also avoids a division by
    /// zero.
    /// </summary>
    public static int GetGridRowCount(Grid grid) =>
        grid.PerLine < 1 ? grid.Items.Count : (grid.Items.Count + grid.PerLine - 1) / grid.PerLine;

    /// <summary>
    /// Both ends of the index range count: -4 to 0 are 5 rows.
    /// </summary>
    public static int GetWrapContentRowCount(WrapContent wrapContent) => wrapContent.MaxIndex - wrapContent.MinIndex + 1;

    public static int GetListRowCount(SceneObject container) =>
        container.Get<WrapContent>() is { } wrap ? GetWrapContentRowCount(wrap)
        : container.Get<Grid>() is { } grid ? GetGridRowCount(grid)
        : 0;

    public static float GetItemSize(SceneObject container) =>
        container.Get<WrapContent>() is { } wrap ? wrap.ItemSize
        : container.Get<Grid>() is { } grid ? (grid.Flow == Flow.Horizontal ? grid.CellWidth : grid.CellHeight)
        : 0;

    /// <summary>
    /// Shifts all panels by the same amount, so their order among each other stays. With
    /// isExceptSelf the panel on go itself keeps its depth; a null go does nothing.
    /// </summary>
    public static void AdjustPanelDepth(SceneObject? go, int adjustment, bool isExceptSelf)
    {
        foreach (var panel in go?.All<Panel>(hidden: true) ?? [])
        {
            if (!isExceptSelf || panel.Object != go)
                panel.Depth += adjustment;
        }
    }

    /// <summary>Keeps the first <paramref name="count"/> children; a negative count keeps all.</summary>
    public static void ClearChildren(SceneObject parent, int count)
    {
        if (count < 0)
            return;
        // A count of 0 clears all children, and one beyond their number clears none.
        foreach (var child in parent.Children.Skip(count))
            child.DestroyNow();
    }
}
