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

    public void TakeBoxes(int levelKey)
    {
        var story = StoryManager.Instance;
        var level = story.Rows.Levels[levelKey];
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
        while (team.Where(hero => hero.HeroUpgrade()).MinBy(hero => hero.level) is { } lowest && IsOpen(WndType.HeroUpLevel))
            Do(done => Heroes.LevelUp(lowest, done));
        team.ForEach(Dress);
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
        if (IsOpen(WndType.Rune) && hero.GetInlays() is { Count: > 0 } inlays)
            Do(done => Heroes.Inlay(hero, inlays, done));
        if (hero.IsStepFull)
            game.Ask(NetProtocol.ON_HERO_UPGRADE_GRADE, new() { ["heroId"] = hero.heroId });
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
        Assert.True(isDone, "The server refused what the hero's red dot had promised.");
    }
}
