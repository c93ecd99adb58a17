namespace Sixways.LocalServer;

/// <summary>Signing in for the guild: the member gets guild coins, the guild gets experience, and everybody's chests come nearer.</summary>
public static class GuildSignIns
{
    private const int OverviewCode = NetProtocol.ON_SOCIETY_SIGN_IN_STATISTICS;

    public static readonly Section SignedInToday = new("societyDonationCount", "0") { Daily = true };

    private static readonly Tally SignIns = new(32);

    /// <summary>Somebody signs in, a player or one of the others.</summary>
    /// <param name="at">When that was.</param>
    internal static void SignIn(Guild guild, Player member, SocietySignInEntity kind, long at)
    {
        var record = guild.Members[member.Id];
        record["today"] = Math.Max(record.GetInt("today"), kind.Status);
        Count(record, kind);
        guild.Gain(kind.SocietyRewardInfo);
        guild.Tell(NetCall.ON_SOCIETY_INFO_CHANGE, new()
        {
            ["societyActiveValue"] = guild.Record["activity"],
            ["signInCount"] = GuildDocument.SignedIn(guild),
        });
        guild.TellOf(member);
        guild.NoteAt(at, SocietyLogType.SignIn, member, [("status", kind.Status)]);
    }

    /// <summary>What stays of a sign-in in the member's record.</summary>
    internal static void Count(JsonValue record, SocietySignInEntity kind)
    {
        record["counts"][$"{kind.Status}"] = record["counts"].GetInt($"{kind.Status}") + 1;
        record["contribution"] = record.GetInt("contribution") + kind.RewardInfo.Where(reward => reward.Type == KnapsackType.SocietyCoin)
            .Sum(reward => reward.Num);
    }

    /// <summary>What a big guild earns in a month.</summary>
    [Command(NetProtocol.CONSOLE_ADD_SOCIETY_ASSETS)]
    private static void Enrich(Player player, Arguments args)
    {
        DeveloperConsole.Require(player);
        Guild.Require(player).Gain(
            [new() { Type = KnapsackType.SocietyExp, Num = 100_000 }, new() { Type = KnapsackType.SocietyActive, Num = 1000 }]);
    }

    [Console("societyBag", "type", "num")]
    private static void Gain(Player player, Arguments args) =>
        Guild.Require(player).Gain([new() { Type = args.Int("type"), Num = args.Count("num") }]);

    [Command(NetProtocol.ON_SOCIETY_SIGN_IN)]
    private static void SignIn(Player player, Arguments args)
    {
        var (guild, kinds) = (Guild.Require(player), player.Tables.Lookup<GuildRows>().SignIns);
        Refusal.If(guild.Level < player.Settings.societySignInOpenLevel, Refused.NotOpen);
        Refusal.If(player[SignedInToday].GetInt() >= player.Settings.societyDonationMaxCount, Refused.NoneLeftToday);
        var kind = kinds[args.Int("status", 1, kinds.Count) - 1];
        player.Spend(kind.CostInfo);
        player.Give(kind.RewardInfo, shown: true);
        player.Add(SignedInToday);
        player.Count(SignIns);
        SignIn(guild, player, kind, player.Now);
    }

    [Command(NetProtocol.ON_SOCIETY_SIGN_IN_STATISTICS)]
    private static void Overview(Player player, Arguments args)
    {
        var guild = Guild.Require(player);
        player.TellFirst(OverviewCode, JsonValue.Array(guild.Players.Select(member =>
        {
            var counts = guild.Members[member.Id]["counts"].Members.ToList();
            return new JsonValue
            {
                ["name"] = Profile.ShownName(member),
                ["signInStatus"] = guild.Members[member.Id]["today"],
                ["totalCount"] = counts.Sum(count => count.Value.GetInt()),
                ["signInInfo"] = JsonValue.Array(
                    counts.Select(count => new JsonValue { ["status"] = int.Parse(count.Key), ["count"] = count.Value })),
            };
        })));
    }

    /// <summary>The chests of the guild's day belong to each member.</summary>
    [Command(NetProtocol.SOCIETY_BOX_REWARD)]
    private static void OpenChest(Player player, Arguments args)
    {
        Guild.Require(player);
        Refusal.Unless(player.Tables.Lookup<QuestRows>().Boxes.GetValueOrDefault(args.Int("boxId"))?.Type == ScoreBoxType.GuildActivity,
            Refused.BadArguments);
        DailyQuests.OpenChest(player, args.Int("boxId"));
    }

    /// <summary>The guild's day is over, or the member goes. Whoever was here on it gets the chests that it has filled.</summary>
    internal static void OpenWhatIsLeft(Guild guild, Player member)
    {
        var (dates, day) = (member.Turn.Dates, guild.Record.GetInt("day"));
        if (dates.DayOf(member[Days.NextReset].GetLong()) != day + 1)
            return;
        member.CountFor(dates.StartOf(day), () =>
            member.GiveByLetter(() => DailyQuests.OpenFilled(member, ScoreBoxType.GuildActivity, guild.Record.GetLong("activity"))));
    }

    /// <summary>
    /// A guild begins its day when somebody asks for it, and tells all members. Here one asks while yesterday's page still says which
    /// chests are opened.
    /// </summary>
    [Hears]
    private static void Renew(Player player, DayOver _) => Guild.Of(player);

    [Hears]
    private static void TellScore(Player player, AskingScore asked)
    {
        if (asked.ChestType == ScoreBoxType.GuildActivity)
            asked.Score = Guild.Of(player)?.Record.GetLong("activity");
    }
}
