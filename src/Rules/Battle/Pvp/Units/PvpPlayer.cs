namespace Sixways.Rules;

/// <summary>A hero on its road, in the computation or on the screen.</summary>
public abstract class PvpPlayer(PvpBattleManager battle, PvpCampHeroInfo hero, PvpCampType camp, int teamIndex)
    : PvpPlayerBase(battle, hero, hero.HeroId, camp, teamIndex)
{
    public override PvpCampHeroInfo CampHeroInfo => hero;

    /// <summary>The slot in the team.</summary>
    public int Index => hero.Index;

    public int RoadIndex => hero.RoadIndex;

    /// <summary>The point of the road on which the hero stands. It may count on beyond the last.</summary>
    public int PathIndex { get; set; }

    public int DefaultPathIndex { get; protected init; }

    /// <summary>How far to the side the hero is shown, so that two on one point can be told apart.</summary>
    public float DeviationDis { get; protected init; }
}
