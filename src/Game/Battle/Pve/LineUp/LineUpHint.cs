namespace Sixways.Game.Battle;

/// <summary>The words about a hero who stands in the line-up.</summary>
internal static class LineUpHint
{
    private static readonly Vector2 FaceSize = new(60);

    /// <summary>Below the battle's title, and above the row of heroes.</summary>
    private const float FieldTop = 258, FieldFoot = -213;

    /// <summary>The buttons at the right edge.</summary>
    private const float MenuRoom = 100;

    private const int Lines = 6, PlacesInALine = 12;

    /// <summary>The ring lies around his feet, and so further down than the pointer.</summary>
    private const float FieldMiddle = 60;

    public static SceneObject Tell(AgentHero hero) => HoverTip.Tell(FightHeroIcon.HintOf(hero), size => PlaceFor(size, hero));

    /// <summary>
    /// Where the words hide no face if they can, and as little else of anybody, least of him. Rather at the other end of the field than on
    /// the road that he reaches.
    /// </summary>
    private static Vector2 PlaceFor(Vector2 size, AgentHero hero)
    {
        var pointer = Interface.PointerPoint;
        var agents = BattleManager.Instance.agentManager;
        List<Agents> people = [.. agents.agentHeroList, .. agents.agentMainHeroList];
        // He himself counts twice.
        List<Box> figures = [FigureOf(hero), .. people.Select(FigureOf)], faces = people.ConvertAll(FaceOf);
        var (top, foot) = (FieldTop - size.Y / 2, FieldFoot + size.Y / 2);
        var (left, right) = ((size.X - Screen.Width) / 2, (Screen.Width - size.X) / 2 - MenuRoom);
        var columns = Enumerable.Range(0, PlacesInALine + 1).Select(step => float.Lerp(left, right, (float)step / PlacesInALine))
            .OrderBy(x => Math.Abs(x - pointer.X)).ToList();
        var (far, near) = pointer.Y < FieldMiddle ? (top, foot) : (foot, top);
        var places = from y in Enumerable.Range(0, Lines + 1).Select(step => float.Lerp(far, near, (float)step / Lines))
                     from x in columns
                     select Box.Around(new(x, y), size);
        return places.MinBy(place => (Covered(place, faces), Covered(place, figures))).Centre;
    }

    private static float Covered(Box words, List<Box> figures) => figures.Sum(figure => words.Intersect(figure).Area);

    private static Box FaceOf(Agents somebody) => Box.Around(MapManger.FaceOf(somebody).AsVector2(), FaceSize);

    private static Box FigureOf(Agents somebody) => MapManger.FigureOf(somebody.Position);
}
