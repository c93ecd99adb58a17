namespace Sixways.Game.Battle;

/// <summary>The words about a hero who stands in the line-up.</summary>
internal static class LineUpHint
{
    /// <summary>From his feet, in points of the screen.</summary>
    private static readonly Vector2 FigureMiddle = new(0, 45), FigureSize = new(90, 150);

    /// <summary>Below the battle's title, and above the row of heroes.</summary>
    private const float FieldTop = 258, FieldFoot = -213;

    /// <summary>The buttons at the right edge.</summary>
    private const float MenuRoom = 100;

    private const int PlacesInALine = 12;

    /// <summary>The ring lies around his feet, and so further down than the pointer.</summary>
    private const float FieldMiddle = 60;

    public static SceneObject Tell(AgentHero hero) => HoverTip.Tell(FightHeroIcon.HintOf(hero), size => PlaceFor(size, hero));

    /// <summary>
    /// Where the words hide the fewest heroes and never him, rather at the other end of the field than on the road that he reaches.
    /// </summary>
    private static Vector2 PlaceFor(Vector2 size, AgentHero hero)
    {
        var pointer = Interface.PointerPoint;
        var agents = BattleManager.Instance.agentManager;
        List<Agents> people = [.. agents.agentHeroList, .. agents.agentMainHeroList];
        var (top, foot) = (FieldTop - size.Y / 2, FieldFoot + size.Y / 2);
        var (left, right) = ((size.X - Screen.Width) / 2, (Screen.Width - size.X) / 2 - MenuRoom);
        var columns = Enumerable.Range(0, PlacesInALine + 1).Select(step => float.Lerp(left, right, (float)step / PlacesInALine))
            .OrderBy(x => Math.Abs(x - pointer.X)).ToList();
        var places = from y in pointer.Y < FieldMiddle ? new[] { top, foot } : [foot, top]
                     from x in columns
                     select new Vector2(x, y);
        return places.MinBy(place => people.Where(other => FigureOf(other).Overlaps(Box.Around(place, size)))
            .Sum(other => other == hero ? people.Count : 1));
    }

    private static Box FigureOf(Agents somebody) =>
        Box.Around(Interface.ToWorld(Camera.Main!.WorldToScreen(somebody.Position).AsVector2()) + FigureMiddle, FigureSize);
}
