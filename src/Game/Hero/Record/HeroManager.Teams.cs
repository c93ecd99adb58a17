namespace Sixways.Game.Hero;

// Who fights. After a month most heroes don't, and whoever is raised should.
public sealed partial class HeroManager
{
    private HashSet<int> roadTeam = [];

    /// <summary>The owned heroes, those on the road before the others, each time the strongest first: so they are worth raising.</summary>
    public IEnumerable<HeroInfo> FightersFirst => GetHeroInfoList().OrderByDescending(hero => IsOnTheRoad(hero.heroId));

    /// <summary>Whether the hero stands in the line-up that goes along the whole road.</summary>
    public bool IsOnTheRoad(int heroId) => roadTeam.Contains(heroId);

    /// <summary>Whether the hero attacks or defends in the arena.</summary>
    public static bool IsInTheArena(int heroId) => TeamChapterManager.Instance is var teams
        && (teams.GetChaptersBattleFormationInfo(PvpPlayId.Arena)?.Contains(heroId) == true
            || teams.GetDefendBattleFormationInfo(PvpPlayId.Arena)?.Contains(heroId) == true);

    [Reads("storyLineUp")]
    private void ReadRoadTeam(JsonValue team) => roadTeam = [.. team.Select(static hero => hero.GetInt()).Where(static hero => hero != 0)];
}
