namespace Sixways.Game.Tests.Support;

/// <summary>What a hero brings, beside all others who are raised alike. 1 is as much as the average.</summary>
/// <param name="Automatic">The damage when nobody casts by hand.</param>
/// <param name="ByHand">The damage when a hand keeps the rage for the greatest skills.</param>
public sealed record HeroWorth(HeroInfo Hero, double Power, double Automatic, double ByHand)
{
    /// <summary>The damage for each point of power.</summary>
    public double OfPower => (Automatic + ByHand) / 2 / Power;

    /// <summary>Raises all heroes alike, and lets them fight the later roads in teams drawn by lot.</summary>
    public static List<HeroWorth> Measure(TestGame game, int day, int rounds)
    {
        const int TeamSize = 6, Best = 8;
        // Half of the strays get through, so that nobody's blows are wasted.
        const float Health = 2.5f;
        int[] battles = [410702, 510601, 610303, 610602, 411003, 511002];
        var keen = DayPlayer.Load(Path.Combine(ProjectTables.Root!, "tests/Balance/players.tsv"))
            .First(player => player.Who == "keen" && player.Day == day);
        var steps = (int)keen.Heroes.Take(Best).Average(hero => hero.StarSteps);
        var ids = Tables.Load<GameConfigHero>().Root.Select(hero => hero.Id).Where(KnapsackType.IsHero).ToArray();
        (keen with { Heroes = [.. ids.Select(id => (id, steps))], HeroesRaised = ids.Length }).Take(game);

        var (fights, random) = (new ModeFights(game), new Random(rounds));
        var tally = new List<(int Hero, bool ByHand, double Damage)>();
        for (var round = 0; round < rounds; round++)
        {
            var plan = PracticeBattle.PlanOf("story", battles[round / 2 % battles.Length], keen.Level)!;
            plan = plan with { WaveRatio = Health * (plan.WaveRatio > 0 ? plan.WaveRatio : 1) };
            var byHand = fights.SavesRage = round % 2 == 1;
            random.Shuffle(ids);
            var ends = ids.Chunk(TeamSize).Select(team =>
            {
                var heroes = team.Select(id => HeroManager.Instance.GetHeroInfoById(id)!);
                var places = Coach.AtTheBends((StoryChapterWaveEntity)plan.Row!, heroes);
                return fights.Try(plan, places, byHand ? Casting.ByHand : Casting.Automatic, seed: round);
            }).ToList();
            var damage = ends.Sum(end => end.Damage) / ids.Length;
            tally.AddRange(ends.SelectMany(end => end.ByHero.Select(hero => (hero.Hero, byHand, (double)hero.Damage / damage))));
        }
        var power = ids.Average(id => HeroManager.Instance.GetHeroInfoById(id)!.battleSword);
        return
        [
            .. from entry in tally
               group entry by entry.Hero into own
               let hero = HeroManager.Instance.GetHeroInfoById(own.Key)!
               select new HeroWorth(hero, hero.battleSword / power,
                   own.Where(fight => !fight.ByHand).Average(fight => fight.Damage),
                   own.Where(fight => fight.ByHand).Average(fight => fight.Damage)),
        ];
    }
}
