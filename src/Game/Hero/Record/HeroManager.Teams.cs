using static BaseEntity.Types;

namespace Sixways.Game.Hero;

// Who fights. After a month most heroes don't, and whoever is raised should.
public sealed partial class HeroManager
{
    /// <summary>With less he is no better: the one who stands there may be good at something that nobody else is.</summary>
    internal const float LeastLead = 1.05f;

    private readonly HashSet<int> recruits = [];
    private HashSet<int> roadTeam = [];

    /// <summary>The owned heroes, those on the road before the others, each time the strongest first: so they are worth raising.</summary>
    public IEnumerable<HeroInfo> FightersFirst => GetHeroInfoList().OrderByDescending(hero => IsOnTheRoad(hero.heroId));

    /// <summary>Whom a package serves that gives the runes that are missing; null when it gives others, or nobody lacks any.</summary>
    public HeroInfo? FirstForRunes(ItemEntity package)
    {
        var climbers = GetHeroInfoList().Select(hero => new RuneClimber(
            hero.heroId, IsOnTheRoad(hero.heroId), GetGradeLadder(hero.heroId), (hero.grade, hero.gradeStep), hero.EmptySlots));
        return ItemRows.GivesOne(package)
            && new MissingRunes(climbers, rune => Bag.GetItemNum(rune)).FirstOf(Bag.Rows.ContentsOf(package)) is { } first
                ? GetOwnHero(first.Hero)
                : null;
    }

    /// <summary>
    /// Those who can spare their gear: they stand in no line-up, aren't among the strongest, who come wherever none is saved, and aren't
    /// about to be.
    /// </summary>
    public List<HeroInfo> Idle => [.. GetHeroInfoList().Skip(LargestLineUp)
        .Where(hero => !IsOnTheRoad(hero.heroId) && !TeamChapterManager.Instance.IsInALineUp(hero.heroId) && !IsPromising(hero))];

    /// <summary>The most whom one battle between camps asks for at the player's level.</summary>
    private static int LargestLineUp => PvpBattleLogManager.Instance.GetPvpBattleFunctionEntity(
        GotoFucManager.Instance.IsLevelFull(WndType.ScoreArena) ? PvpPlayId.PeakGame : PvpPlayId.Arena)?.MaxHeroNum ?? 0;

    /// <summary>Whether the hero stands in the line-up that goes along the whole road.</summary>
    public bool IsOnTheRoad(int heroId) => roadTeam.Contains(heroId);

    /// <summary>Who stays at home though he would be stronger on the road than the weakest there, and who that is.</summary>
    public (HeroInfo Hero, HeroInfo Weakest)? Substitute => SubstituteIn(roadTeam);

    /// <summary>The same for any line-up. Both are reckoned by their class, and at the levels that the player can give them now.</summary>
    /// <param name="mayCome">Who may stand there; null for everybody.</param>
    public (HeroInfo Hero, HeroInfo Weakest)? SubstituteIn(IReadOnlyCollection<int> team, Func<HeroInfo, bool>? mayCome = null)
    {
        var all = GetHeroInfoList().ToLookup(hero => team.Contains(hero.heroId));
        return all[true].MinBy(WorthOf) is { } weakest && all[false].Where(mayCome ?? (static _ => true)).MaxBy(WorthOf) is { } best
            && WorthOf(best) > WorthOf(weakest) * LeastLead
                ? (best, weakest)
                : null;

        static double WorthOf(HeroInfo hero) => hero.PowerAtHand * RoadWorth.Of(hero.config);
    }

    /// <summary>Whether the hero has joined a grown team since the last battle. On the bench he would stand behind all others.</summary>
    public bool IsRecruit(int heroId) => recruits.Contains(heroId);

    /// <summary>A battle begins, and who has stayed on the bench is one of many there.</summary>
    public void WelcomeRecruits() => recruits.Clear();

    /// <summary>Whether the hero attacks or defends in the arena.</summary>
    public static bool IsInTheArena(int heroId) => TeamChapterManager.Instance.IsInALineUp(heroId, PvpPlayId.Arena);

    /// <summary>Whether the hero is of a higher quality than one of the strongest, and so worth a place among them.</summary>
    public bool IsPromising(HeroInfo hero) =>
        GetHeroInfoList().Take(LineUps.Team).Any(mate => hero.config.Quality > mate.config.Quality);

    /// <summary>Of all that can be done at once for one of these heroes, what brings most. Those on the road come first.</summary>
    /// <param name="heroes">None for all.</param>
    /// <inheritdoc cref="HeroInfo.StepsAtHand"/>
    public StepAtHand? StepToRaise(IReadOnlyCollection<int> heroes, bool isStruck) => FightersFirst
        .Where(hero => heroes.Count == 0 || heroes.Contains(hero.heroId))
        .GroupBy(hero => IsOnTheRoad(hero.heroId))
        .Select(group => group.SelectMany(hero => hero.StepsAtHand(isStruck)).MaxBy(static step => step.Gain))
        .FirstOrDefault(static step => step != null);

    [Reads("storyLineUp")]
    private void ReadRoadTeam(JsonValue team) => roadTeam = [.. team.Select(static hero => hero.GetInt()).Where(static hero => hero != 0)];
}
