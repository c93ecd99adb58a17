namespace Sixways.Game.Battle;

/// <summary>A short message over the field. It stands beside what the battle's frame and the lord's bar say, never over it.</summary>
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

    /// <summary>Puts it where it is wanted, or right below what is read there.</summary>
    public static void Put(ContentWnd sign, Vector2 wanted)
    {
        var size = sign.SignSize;
        var farthest = (Screen.Size - size) / 2 - new Vector2(Margin);
        var place = Vector2.Clamp(wanted, -farthest, farthest);
        foreach (var part in Taken())
        {
            if (part.Grown(new(Gap)) is var taken && taken.Overlaps(Box.Around(place, size)))
                place.Y = taken.Bottom - size.Y / 2;
        }
        sign.Transform.LocalPosition = new(place, 0);
    }

    /// <summary>The frame, and last the lord's health, which may lie right below it.</summary>
    public static IEnumerable<Box> Taken()
    {
        foreach (var pane in FightWnd.Instance?.Object.All<GlassPane>() ?? [])
        {
            if (pane.Object.ActiveInTree)
                yield return pane.Place;
        }
        if (BattleManager.Instance.agentManager.mainHeroAgent?.agentController?.hpBar is HpBar { Object.Active: true } lords)
            yield return lords.Place;
    }
}
