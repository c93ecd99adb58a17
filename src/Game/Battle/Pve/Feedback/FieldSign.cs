namespace Sixways.Game.Battle;

/// <summary>A short message over the field. It stands beside whatever the battle's frame says, never over it.</summary>
public static class FieldSign
{
    private const float Gap = 4;

    /// <summary>Where all of it is still in the picture.</summary>
    private const float Margin = 10;

    public static ContentWnd Create(string key)
    {
        var sign = PveResources.Load(ConstantPrefab.ContentWnd)!.Create(BattleManager.Instance.HpParent).Get<ContentWnd>()!;
        sign.Init(LanguageTool.GetText(key));
        return sign;
    }

    /// <summary>Puts it where it is wanted, or right below the part of the frame that is there.</summary>
    public static void Put(ContentWnd sign, Vector2 wanted)
    {
        var size = sign.SignSize;
        var farthest = (Screen.Size - size) / 2 - new Vector2(Margin);
        var place = Vector2.Clamp(wanted, -farthest, farthest);
        foreach (var pane in FightWnd.Instance?.Object.All<GlassPane>() ?? [])
        {
            if (pane.Object.ActiveInTree && pane.Place.Grown(new(Gap)) is var taken && taken.Overlaps(Box.Around(place, size)))
                place.Y = taken.Bottom - size.Y / 2;
        }
        sign.Transform.LocalPosition = new(place, 0);
    }
}
