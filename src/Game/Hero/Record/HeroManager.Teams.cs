namespace Sixways.Game.Hero;

// Who fights.
public sealed partial class HeroManager
{
    private HashSet<int> roadTeam = [];

    /// <summary>The owned heroes, those on the road before the others, each time the strongest first.</summary>
    public IEnumerable<HeroInfo> FightersFirst => GetHeroInfoList().OrderByDescending(hero => IsOnTheRoad(hero.heroId));

    /// <summary>Whether the hero stands in the line-up that goes along the whole road.</summary>
    public bool IsOnTheRoad(int heroId) => roadTeam.Contains(heroId);

    /// <summary>What can be done at once for one of these heroes. Those on the road come first.</summary>
    /// <param name="heroes">None for all.</param>
    public StepAtHand? StepToRaise(IReadOnlyCollection<int> heroes, bool isStruck) => FightersFirst
        .Where(hero => heroes.Count == 0 || heroes.Contains(hero.heroId))
        .SelectMany(hero => hero.StepsAtHand(isStruck)).FirstOrDefault();

    [Reads("storyLineUp")]
    private void ReadRoadTeam(JsonValue team) => roadTeam = [.. team.Select(static hero => hero.GetInt()).Where(static hero => hero != 0)];
}
