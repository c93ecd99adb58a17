namespace Sixways.Game.Battle;

/// <summary>Where hints can be read that hide nobody who matters: heroes with their signs, the lord, bosses, free milestones.</summary>
public static class RoadWords
{
    /// <summary>Below the title or what the frame says beside it, above a boss's health, and above the row of the line-up.</summary>
    private const float Top = 262, TopAside = 232, Foot = -254, FootOfLineUp = -182;

    private const float Aside = 290;

    /// <summary>The picture of a skill lies at its caster's feet.</summary>
    private const float SignRoom = 42;

    private static readonly Vector2 StoneSize = new(100, 60);

    private static BattleManager Battle => BattleManager.Instance;

    /// <summary>Words stay where they are read, as long as nobody is behind them. Else they go where they hide least.</summary>
    public static void Settle(Transform words, Vector2 size)
    {
        var matters = Shown().ToList();
        var foot = FightWnd.Instance is { canUpHero: true } ? FootOfLineUp : Foot;
        Vector2[] places =
        [
            words.LocalPosition.AsVector2(), new(0, Top), new(0, foot), new(-Aside, TopAside), new(Aside, TopAside), new(-Aside, foot),
            new(Aside, foot),
        ];
        words.LocalPosition = new(places.MinBy(Hidden), 0);

        float Hidden(Vector2 place) => matters.Sum(figure => figure.Intersect(Box.Around(place, size)).Area);
    }

    private static IEnumerable<Box> Shown()
    {
        var agents = Battle.agentManager;
        foreach (var somebody in agents.agentHeroList.Concat(agents.agentMainHeroList))
            yield return FigureOf(somebody);
        foreach (var stray in agents.agentMonsterList)
        {
            if (stray.agentController is { isBoss: true })
                yield return FigureOf(stray);
        }
        if (GameMgr.Instance is null || FightWnd.Instance is not { canUpHero: true })
            yield break;
        foreach (var stone in FightCreatHeroControl.Bases)
            yield return Box.Around(MapManger.RefreshHpPos(stone.Transform.Position).AsVector2(), StoneSize);
    }

    private static Box FigureOf(Agents somebody)
    {
        var figure = MapManger.FigureOf(somebody.Position);
        var size = figure.Size * somebody.Stature;
        return new(figure.Centre.X - size.X / 2, figure.Y - SignRoom, size.X, size.Y + SignRoom);
    }
}
