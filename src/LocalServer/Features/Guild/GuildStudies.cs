/*
 * Keeps a guild's studies under "technologies" in its record, by technology id, each with its
 * "level", its "end" and, in "noted", the level last announced. Study checks and charges a member
 * before Begin stores the entry, and SpeedUp brings the end nearer; both tell the guild and wake
 * Finish, which announces what is over. The level is raised when a study begins, so code that
 * needs the level in force has to ask Finished, as Bonus does, and through it Raise. Nothing is
 * written to make a level count: that follows from comparing "end" with the present time.
 */
namespace Sixways.LocalServer;

/// <summary>
/// The guild's technologies: a member pays for a study, time ends it, and whoever is in a hurry helps with pencils and lunch.
/// </summary>
public static class GuildStudies
{
    /// <summary>
    /// Counts this player's own speed-ups, whichever technology they went to; SpeedUp holds it
    /// against techSpeedUpMaxCount.
    /// </summary>
    private static readonly Section SpeedUpsToday = new("techSpeedUpTimes", "0") { Daily = true };

    /// <summary>What a member finds at login; later changes come one by one.</summary>
    private static readonly Section Known = new("technologyInfo", "[]") { Notify = Notify.AtLoginOnly };

    internal static IEnumerable<JsonValue> All(Guild guild, long now) =>
        guild.Record["technologies"].Members.Select(study => Describe(study.Key, study.Value, now));

    /// <summary>The percentage that the player's guild adds to something.</summary>
    public static float Bonus(Player player, societyTechnologyProp prop) => Guild.Of(player) is not { } guild ? 0 :
        guild.Record["technologies"].Members
            .Select(study => player.Tables.Lookup<GuildRows>().TechnologyLevel(int.Parse(study.Key), Finished(study.Value, player.Now)))
            .Where(row => row?.Prop == (int)prop).Sum(row => row!.Value);

    /// <summary>The rewards with what the player's guild adds to the coins in them. Whatever has been studied adds at least one.</summary>
    public static List<RewardInfo> Raise(Player player, societyTechnologyProp prop, IEnumerable<RewardInfo> rewards)
    {
        // Bonus gives a percentage, hence the division: 5 becomes 0.05. Any prop but
        // societyBattleCoin raises ordinary coins.
        var (item, bonus) =
            (prop == societyTechnologyProp.societyBattleCoin ? KnapsackType.SocietyCoin : KnapsackType.Coin, Bonus(player, prop) / 100);
        // Rounding to three places first keeps a tiny float excess over a whole number from being
        // lifted to a further coin. With 5 percent, 10 coins make 10.5 and so 11. A raised reward
        // is a new object, so the one passed in keeps its number.
        return [.. rewards.Select(reward =>
            reward.Type == item ? new() { Type = item, Num = (int)Math.Ceiling(Math.Round(reward.Num * (1 + bonus), 3)) } : reward)];
    }

    /// <summary>The level that counts now: one below that of a study that still runs.</summary>
    internal static int Finished(JsonValue study, long now) => study.GetInt("level") - (study.GetLong("end") > now ? 1 : 0);

    /// <summary>
    /// Neither checks nor charges anything; Study has done both by then.
    /// </summary>
    internal static void Begin(Guild guild, Turn turn, TechnologyLevelEntity next)
    {
        // The level is stored before it is reached: with 3 stored and the end still ahead,
        // Finished gives 2. A "noted" of 0 lies below it, so Finish will announce it.
        guild.Record["technologies"][$"{next.TechId}"] =
            new JsonValue { ["level"] = next.Level, ["end"] = turn.Now + next.UpdateTime, ["noted"] = 0 };
        Tell(guild, next.TechId, turn.Now);
        turn.Wake(Finish, turn.Now + next.UpdateTime);
    }

    [Command(NetProtocol.ON_SOCIETY_TECHONLOGY_STUDY)]
    private static void Study(Player player, Arguments args)
    {
        var (guild, rows) = (Guild.Require(player), player.Tables.Lookup<GuildRows>());
        Refusal.If(guild.Level < player.Settings.societyTechnologyOpenLevel, Refused.NotOpen);
        var present = guild.Record["technologies"][$"{args.Int("techId")}"];
        var next = rows.TechnologyLevel(args.Int("techId"), args.Int("level")) ?? throw new Refusal(Refused.BadArguments);
        // Two members may have pressed at once: the second one neither pays nor begins it anew.
        Refusal.If(present.GetLong("end") > player.Now, Refused.TooMuchResearch);
        // Levels come one at a time: with 3 stored, only a request for 4 passes.
        Refusal.Unless(next.Level == present.GetInt("level") + 1, Refused.BadArguments);
        Refusal.If(guild.Level < next.UnlockLevel, Refused.LevelTooLow);
        // With a DevTechCount of 2, a third study waits until one of the two has ended.
        Refusal.If(Running(guild, player.Now) >= rows.Level(guild.Level)?.DevTechCount, Refused.TooMuchResearch);
        // Paying comes after the checks above, so a request they refuse costs nothing.
        player.Spend(next.CostInfo);
        Begin(guild, player.Turn, next);
    }

    [Command(NetProtocol.ON_SOCIETY_TECHONLOGY_ACCELERATE)]
    private static void SpeedUp(Player player, Arguments args)
    {
        var (guild, key) = (Guild.Require(player), $"{args.Int("techId")}");
        var help = player.Tables.Lookup<GuildRows>().SpeedUps.FirstOrDefault(row => row.Type == args.Int("type"))
            ?? throw new Refusal(Refused.BadArguments);
        var study = guild.Record["technologies"][key];
        // The least of 1 refuses a study that is already over, even if the setting is 0.
        Refusal.If(study.GetLong("end") - player.Now < Math.Max(1, player.Settings.techSpeedUpMinTime), Refused.ResearchNearlyDone);
        Refusal.If(player[SpeedUpsToday].GetInt() >= player.Settings.techSpeedUpMaxCount, Refused.NoneLeftToday);
        player.Spend(help.CostInfo);
        player.Add(SpeedUpsToday);
        // The end never falls before now: with 300 left, a help of 1800 ends the study at once.
        study["end"] = Math.Max(player.Now, study.GetLong("end") - help.Time);
        var member = guild.Members[player.Id];
        // Counts the full time of the help, even where less was left. Membership.Enter writes a
        // new member record, so the sum starts over for whoever joins again.
        member["speedUp"] = member.GetLong("speedUp") + help.Time;
        guild.Gain(help.RewardInfo.Select(thanks => new RewardInfo { Type = thanks.Type, Num = thanks.Num }).ToList());
        guild.Note(SocietyLogType.TechAccelerate, player, ("techId", args.Int("techId")), ("techLevel", study["level"]),
            ("speedUpTime", help.Time));
        Tell(guild, args.Int("techId"), player.Now);
        // The alarm was set for the old end. Finish goes by the stored ends, so a wake-up that
        // comes too early announces nothing.
        player.Turn.Wake(Finish, study.GetLong("end"));
    }

    [Command(NetProtocol.ON_SOCIETY_TECHONLOGY_LOOK_UP_LOG)]
    private static void TellHelpers(Player player, Arguments args)
    {
        var guild = Guild.Require(player);
        var helpers = guild.Players.Where(member => guild.Members[member.Id].GetLong("speedUp") > 0)
            .OrderByDescending(member => guild.Members[member.Id].GetLong("speedUp"));
        player.Tell(NetCall.ON_SOCIETY_TECHNOLOGY_LOOK_UP_LOG, new()
        {
            ["unlockDay"] = guild.Record.GetLong("createTime") / Days.Day,
            ["speedUpInfo"] = JsonValue.Array(helpers.Select(member => Profile.Summary(member)
                .Add("speedUp", guild.Members[member.Id]["speedUp"])
                .Add("joinTime", guild.Members[member.Id]["joinTime"]))),
        });
    }

    /// <summary>What has been studied to its end is told again, so that it counts from now on.</summary>
    [Alarm]
    private static long Finish(Turn turn)
    {
        // Stays at this value when no study is running; otherwise the earliest end still ahead is
        // returned.
        var next = long.MaxValue;
        foreach (var guild in Guild.All(turn))
        {
            foreach (var (key, study) in guild.Record["technologies"].Members.ToList())
            {
                if (study.GetLong("end") > turn.Now)
                {
                    next = Math.Min(next, study.GetLong("end"));
                }
                else if (study.GetInt("noted") < study.GetInt("level"))
                {
                    // Marks the level as announced, so that later runs, woken for other studies,
                    // pass over it.
                    study["noted"] = study["level"];
                    Tell(guild, int.Parse(key), turn.Now);
                    guild.Note(SocietyLogType.TechUpLevel, turn.Find(guild.Record.GetString("lord")), ("techId", int.Parse(key)),
                        ("techLevel", study["level"]));
                }
            }
        }
        return next;
    }

    [Hears]
    private static void Bring(Player player, LoggingIn _)
    {
        // Without a guild the list is empty, which also clears what a former guild had left there.
        if (!player.IsOfTheCast)
            player[Known] = JsonValue.Array(Guild.Of(player) is { } guild ? All(guild, player.Now) : []);
    }

    /// <summary>
    /// A study whose end is exactly now no longer runs; Finished, Finish and Describe draw the line
    /// at the same place.
    /// </summary>
    internal static int Running(Guild guild, long now) =>
        guild.Record["technologies"].Members.Count(study => study.Value.GetLong("end") > now);

    /// <summary>
    /// Reads the stored entry, so changes to it have to be written before the call.
    /// </summary>
    private static void Tell(Guild guild, int technology, long now) => guild.Tell(
        NetCall.ON_SOCIETY_TECHNOLOGY_UPDATE, Describe($"{technology}", guild.Record["technologies"][$"{technology}"], now));

    /// <summary>A game whose clock is a moment behind sees at once that a study is over.</summary>
    private static JsonValue Describe(string technology, JsonValue study, long now) => new()
    {
        ["id"] = int.Parse(technology),
        ["level"] = study["level"],
        ["developEndTime"] = study.GetLong("end") > now ? study["end"] : 0,
    };
}
