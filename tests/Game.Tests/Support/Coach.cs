/*
 * Picks heroes and their bases from the managers' current state, and spends a player's earnings by
 * sending commands one at a time. Best and AtTheBends only read and choose; TakeBoxes and Raise
 * change the player. Raise takes the whole team through one stage before the next, and its helpers
 * wait for each reply before they look again at what is affordable. The loops rely on that wait,
 * since their conditions read the state the replies update.
 */
namespace Sixways.Game.Tests.Support;

/// <summary>
/// Spends what a player has earned as a sensible one would, by the game's commands and without its screens: star boxes and packages
/// first, then levels, gear, runes, stars and talents for the heroes who fight. It buys nothing for diamonds.
/// </summary>
public sealed class Coach(TestGame game)
{
    private static HeroManager Heroes => HeroManager.Instance;

    private static KnapsackManager Bag => KnapsackManager.Instance;

    /// <summary>The heroes worth raising, the best first.</summary>
    public static List<HeroInfo> Best(int count, params IEnumerable<int> barredCamps) =>
    [
        .. Heroes.GetHeroInfoList().Where(hero => !barredCamps.Contains(hero.config.Camp))
            .OrderByDescending(hero => (hero.config.Quality, hero.level, -hero.heroId)).Take(count),
    ];

    /// <summary>The team on the bases from which each reaches the most of the road, the strongest first.</summary>
    public static int[] AtTheBends(StoryChapterWaveEntity wave, IEnumerable<HeroInfo> team)
    {
        const int StepsOfLeg = 40;
        // Samples the road: each leg gives 40 points, at 0/40 to 39/40 of its length, so a bend
        // isn't counted twice. Short legs weigh as much as long ones. Distinct keeps a path used
        // by several rounds from counting more than once.
        var steps = wave.Waves.Select(round => round.PathId).Distinct()
            .Select(path => MonsterManager.Instance.GetLane(path, PathType.Middle)).SelectMany(road => road.Zip(road.Skip(1)))
            .SelectMany(leg => Enumerable.Range(0, StepsOfLeg)
                .Select(step => Vector3.Lerp(leg.First, leg.Second, (float)step / StepsOfLeg)))
            .ToList();
        var bases = wave.Tower.Select(tower => new Vector3(tower.X, 0, tower.Z)).ToList();
        var places = new int[bases.Count];
        // Take comes before the sorting, so the order of the given team decides who is left out.
        // It also guarantees a free base for each hero, without which MaxBy would throw.
        foreach (var hero in team.Take(bases.Count).OrderByDescending(hero => hero.battleSword))
        {
            var reach = SkillManager.Instance.GetSkillLevelConfig(hero.config.SkillIds[0], 1)!.AttackRange;
            // A 0 marks a free base, and stays where the team is too small. On a tie the base with
            // the lower index wins.
            places[Enumerable.Range(0, bases.Count).Where(place => places[place] == 0)
                .MaxBy(place => steps.Count(step => Vector3.Distance(step with { Y = 0 }, bases[place]) < reach))] = hero.heroId;
        }
        return places;
    }

    public void TakeBoxes(int levelKey)
    {
        var story = StoryManager.Instance;
        var level = story.Rows.Levels[levelKey];
        // The query is lazy, so each box is checked only after the replies to the one before.
        foreach (var box in Enumerable.Range(1, level.BoxStar.Count).Where(box => story.Standing.CanTakeBox(level, box)))
        {
            story.TakeBox(levelKey, box);
            game.AwaitReplies();
            foreach (var package in level.BoxRewards(box).Where(reward => Bag.Rows.Items[reward.Type].Type == (int)BagType.Package))
                game.Ask(NetProtocol.ON_KNAPSACK_GET, new() { ["type"] = package.Type, ["num"] = package.Num });
        }
    }

    public void Raise(List<HeroInfo> team)
    {
        // The lowest goes first, which keeps the team even: of levels 5, 7 and 7, the 5 is raised
        // until it catches up, if it can.
        while (team.Where(hero => hero.HeroUpgrade()).MinBy(hero => hero.level) is { } lowest && IsOpen(WndType.HeroUpLevel))
            Do(done => Heroes.LevelUp(lowest, done));
        team.ForEach(Dress);
        // Sorted by type across the team, so one hero doesn't use up the coins on all his pieces
        // first.
        foreach (var piece in team.Where(_ => IsOpen(WndType.Smithy)).SelectMany(hero => hero.Worn)
            .OrderBy(piece => piece.config.Type).ToList())
            Strengthen(team.Single(hero => hero.Worn.Contains(piece)), piece);
        team.ForEach(Promote);
    }

    private static bool IsOpen(WndType function) => GotoFucManager.Instance.IsLevelFull(function);

    private void Dress(HeroInfo hero)
    {
        if (hero.GetBestEquipByPartTypesAll(isAddMyEquip: false, isTip: false) is { Count: > 0 } pieces)
            Do(done => Heroes.Wear(hero, pieces, done));
    }

    private void Strengthen(HeroInfo hero, EquipInfo piece)
    {
        var (_, levels, price) = EquipManager.Instance.GetCostAndCountForCurStrengthenEquip(piece, Bag.GetItemNum(KnapsackType.Coin));
        if (levels > 0 && IsOpen(WndType.Smithy))
            Do(done => Heroes.Strengthen(hero, [(piece, levels, price)], done));
    }

    private void Promote(HeroInfo hero)
    {
        while (IsOpen(WndType.Rune) && (hero.IsStepFull || hero.GetInlays().Count > 0))
        {
            if (hero.IsStepFull)
                Do(done => Heroes.BreakThrough(hero, done));
            else
                Do(done => Heroes.Inlay(hero, hero.GetInlays(), done));
        }
        while (hero.isRedStar())
            Do(done => Heroes.StarUp(hero, done));
        foreach (var talent in Enumerable.Range(0, hero.grade).SelectMany(hero.GetTalents).Where(talent => talent.IsRed))
            game.Ask(NetProtocol.ON_HERO_UPGRADE_SKILL, new() { ["heroId"] = hero.heroId, ["skillId"] = talent.SkillId });
    }

    private void Do(Action<HeroRaised> send)
    {
        var isDone = false;
        send((_, _) => isDone = true);
        game.AwaitReplies();
        // A refusal must fail here, or the loops that call this would repeat the same request
        // forever.
        Assert.True(isDone, "The server refused what the hero's red dot had promised.");
    }
}
