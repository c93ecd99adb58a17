namespace Sixways.Game.Framework;

/// <summary>The size of a red dot.</summary>
public enum redType { size_21, size_36 }

public static partial class GameUtil
{
    public const string ItemAtlasName = "ItemAtlas", WhiteSprite = "TY_floorl_Right angle";

    private const string RedPointName = "RedPoint";

    /// <summary>Shows or hides the red dot of a button or tab. A new one stands on the upper right corner.</summary>
    public static SceneObject? SetRedPoint(SceneObject? parent, bool isActivited, bool isScaleAnim = false, redType type = redType.size_21)
    {
        if (!parent.Alive() || (parent!.Child(RedPointName) ?? CreateRedPoint(parent, type)) is not { } dot)
            return null;
        dot.Active = isActivited;
        if (isScaleAnim && dot.Get<ScaleTween>() is null)
        {
            var pulse = dot.Add<ScaleTween>();
            (pulse.From, pulse.To) = (new(0.9f, 0.9f, 1), new(1.1f, 1.1f, 1));
            pulse.Play();
        }
        return dot;
    }

    /// <summary>A function that is not open has no red dot. Says whether the dot is shown.</summary>
    public static bool SetRedPoint(SceneObject? parent, bool isActivited, WndType type)
    {
        isActivited = isActivited && GotoFucManager.Instance.IsLevelFull(type);
        SetRedPoint(parent, isActivited);
        return isActivited;
    }

    /// <summary>Greys a button and takes its touch away, or gives both back. Item icons on it keep their colours.</summary>
    public static void SetButtonState(SceneObject? btn, int btnType, bool isGray)
    {
        if (btn is null)
            return;
        btn.Below<HitBox>()?.Enabled = !isGray;
        if (btn.Below<Button>() is { } block)
        {
            block.Grey = isGray;
            return;
        }
        foreach (var sprite in btn.All<Sprite>().Where(sprite => !IsItemIcon(sprite)))
        {
            if (sprite.SpriteName == WhiteSprite)
                sprite.Colour = Colour.Parse(!isGray && btnType == 1 ? "a16a00" : "035bab");
            SetSpriteState(sprite, isGray);
        }
        SetLabelState(btn.Below<Label>(), btnType, isGray);
    }

    public static void SetSpriteState(Sprite? sprite, bool isGray)
    {
        if (isGray)
            SetGrayAtlas(sprite);
        else
            SetAtlas(sprite);
    }

    public static void SetLabelState(Label? label, int btnType, bool isGray) => label?.Style = (isGray, btnType) switch
    {
        (true, _) => LabelStyle.Grey,
        (_, 1) => LabelStyle.Gold,
        (_, 2) => LabelStyle.Ice,
        _ => LabelStyle.Ember,
    };

    public static void SetGrayAtlas(Sprite? sprite) => sprite?.Grey = true;

    /// <summary>Gives a sprite its colours back, also when its template put it on a grey atlas.</summary>
    public static void SetAtlas(Sprite? sprite)
    {
        sprite?.Grey = false;
        if (sprite?.Atlas is { Grey: true } atlas)
            sprite.Atlas = Atlas.Named(atlas.Name.Replace("GrayAtlas", "Atlas", StringComparison.OrdinalIgnoreCase));
    }

    private static bool IsItemIcon(Sprite sprite) => sprite.Atlas?.Name.Contains(ItemAtlasName) ?? sprite.SpriteName.StartsWith("item_");

    private static SceneObject? CreateRedPoint(SceneObject parent, redType type)
    {
        const float Inset = 6;
        if (ResourceManager.Instance.Load(RedPointName)?.Create(parent) is not { } dot)
            return null;
        dot.Name = RedPointName;
        foreach (var (size, mark) in dot.Children.Index())
            mark.Active = size == (int)type;
        if (parent.Get<Widget>() is { } widget)
            dot.Transform.LocalPosition = parent.Transform.ToLocal(widget.Corners[2]) - new System.Numerics.Vector3(Inset, Inset, 0);
        return dot;
    }
}
