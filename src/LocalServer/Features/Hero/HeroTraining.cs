/*
 * Brings heroes in for their fragments and raises them by level, star and fate. Each command
 * checks first, then pays where there is a price, then writes the hero's record and has Roster
 * reckon him. Stars go in turns: FillStarStep pays fragments until the steps of the present star
 * are full, and only then does GainStar move him on and empty them. RaiseTo serves both level
 * commands, BelowLastStar both star commands.
 */
namespace Sixways.LocalServer;

/// <summary>Recruiting heroes from fragments, and raising their levels, stars and fates.</summary>
public static class HeroTraining
{
    [Command(NetProtocol.ON_HERO_RECRUIT)]
    private static void Recruit(Player player, Arguments args)
    {
        var fragment = args.Int("debrisId");
        var row = Growth(player).Heroes.Values.FirstOrDefault(hero => hero.DebrisId == fragment);
        // The pattern fails for an unknown fragment, where the row is null, and for a hero without
        // a price, who would otherwise join for nothing.
        Refusal.Unless(row is { SummonCostInfo.Count: > 0 }, Refused.BadArguments);
        Refusal.If(Roster.Find(player, row.Id) != null, Refused.HeroHasJoined);
        player.Spend(row.SummonCostInfo);
        player.Give(row.Id, 1);
    }

    [Command(NetProtocol.ON_NEW_HERO_OPEN)]
    private static void MarkSeen(Player player, Arguments args) => Roster.Owned(player, args.Int("heroId"))["isNew"] = 1;

    [Command(NetProtocol.ON_HERO_UPGRADE)]
    private static void GainOneLevel(Player player, Arguments args)
    {
        var hero = Roster.Owned(player, args.Int("heroId"));
        RaiseTo(player, hero, hero.GetInt("level") + 1);
    }

    [Command(NetProtocol.ON_HERO_ONE_UPGRADE)]
    private static void GainLevels(Player player, Arguments args)
    {
        var hero = Roster.Owned(player, args.Int("heroId"));
        // The target must lie above the present level, since RaiseTo itself doesn't check for
        // that.
        RaiseTo(player, hero, args.Int("targetLevel", least: hero.GetInt("level") + 1));
    }

    [Command(NetProtocol.ON_HERO_STEP_UPGRADE)]
    private static void FillStarStep(Player player, Arguments args)
    {
        var (hero, star) = BelowLastStar(player, args);
        Refusal.If(hero.GetInt("starStep") >= player.Settings.heroStarStepCount, Refused.StarStepsFilled);
        // The price stands in the row of the star that he has now, not of the one he is working
        // towards.
        player.Spend(Growth(player).Heroes[star.HeroId].DebrisId, star.CostDebrisCount);
        hero["starStep"] = hero.GetInt("starStep") + 1;
        Roster.Reckon(player, hero);
    }

    [Command(NetProtocol.ON_HERO_STAR_UPGRADE)]
    private static void GainStar(Player player, Arguments args)
    {
        var (hero, star) = BelowLastStar(player, args);
        Refusal.If(hero.GetInt("starStep") < player.Settings.heroStarStepCount, Refused.StarStepsMissing);
        (hero["starLevel"], hero["starStep"]) = (star.Star + 1, 0);
        Roster.Reckon(player, hero);
        // The row is that of the star left behind, so the new one is a star higher. It is told
        // after the reckoning, when the hero's record is complete.
        player.Raise(new StarGained(star.HeroId, star.Star + 1));
    }

    [Command(NetProtocol.ON_HERO_FATE_ACTIVE)]
    private static void ActivateFate(Player player, Arguments args)
    {
        var (heroId, fateId) = (args.Int("heroId"), args.Int("fateId"));
        var hero = Roster.Owned(player, heroId);
        Refusal.Unless(Growth(player).Fates.TryGetValue((heroId, fateId), out var fate), Refused.BadArguments);
        Refusal.If(hero["fates"].Any(active => active.GetInt() == fateId), Refused.FateIsActive);
        // Each condition names a hero who must have joined and reached both the star and the
        // grade. They are only looked at here, and nothing is taken from them.
        foreach (var condition in fate.Condition)
        {
            var other = Roster.Find(player, condition.HeroId);
            Refusal.If(other == null || other.GetInt("starLevel") < condition.Star || other.GetInt("grade") < condition.Grade,
                Refused.FateLacksHero);
        }
        hero["fates"].Add(fateId);
        Roster.Reckon(player, hero);
    }

    private static HeroGrowth Growth(Player player) => player.Tables.Lookup<HeroGrowth>();

    private static void RaiseTo(Player player, JsonValue hero, int target)
    {
        player.RequireOpen(WndType.HeroUpLevel);
        var levels = Growth(player).Levels;
        Refusal.Unless(levels.ContainsKey(target), Refused.AtHighestLevel);
        Refusal.If(target > player.Level, Refused.LevelTooLow);
        // Each level on the way is paid for, without the one he has: from 10 to 13 he pays the
        // rows 11, 12 and 13. A target at or below his level would cost nothing and still be
        // written, so callers must pass a higher one.
        for (var level = hero.GetInt("level") + 1; level <= target; level++)
            player.Spend(levels[level].CostInfo);
        hero["level"] = target;
        Roster.Reckon(player, hero);
    }

    private static (JsonValue Hero, HeroStarEntity Star) BelowLastStar(Player player, Arguments args)
    {
        player.RequireOpen(WndType.HeroUpStar);
        var heroId = args.Int("heroId");
        var hero = Roster.Owned(player, heroId);
        var (stars, star) = (Growth(player).Stars, hero.GetInt("starLevel"));
        // The row above only proves that there is a star to gain; what is returned is the row of
        // the present star, with its price. If the rows end at star 5, a hero at 4 gets row 4 and
        // one at 5 is refused.
        Refusal.Unless(stars.ContainsKey((heroId, star + 1)), Refused.AtHighestLevel);
        return (hero, stars[(heroId, star)]);
    }
}
