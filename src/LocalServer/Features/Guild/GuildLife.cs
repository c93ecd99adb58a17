namespace Sixways.LocalServer;

/// <summary>What the others do in guilds: they sign in, leave gifts, study, ask to join, and answer those who ask them.</summary>
public static class GuildLife
{
    /// <summary>From a founding or a request until somebody comes by.</summary>
    public const int FirstVisit = 90;

    private const int BetweenVisits = Days.Hour;
    private const int LastLevelOfTheirOwn = 10, DaysForALevel = 7, StudiesOfALevel = 2;

    // In 100 visits of a member who is here.
    private const int FightsTheBoss = 60, SignsIn = 55, SignsInForGold = 25, SignsInForDiamonds = 5, LeavesAGift = 4,
        LeavesALargeOne = 25, OpensAChest = 6;

    // In 100 visits to a guild that has room.
    private const int AsksToJoin = 30;

    /// <summary>The guilds that were there before any player.</summary>
    internal static void FoundTheFirst(Turn turn)
    {
        var rows = turn.Tables.Lookup<GuildRows>();
        foreach (var (place, line) in Sheet.Lines("guilds").Index())
        {
            var level = rows.Level(line.Int("level"))!;
            var guild = Guild.Found(turn, line["id"], new()
            {
                ["name"] = JsonValue.Text(line["name"]),
                ["notice"] = JsonValue.Text(line["notice"]),
                ["inNotice"] = JsonValue.Text(line["inside"]),
                ["joinStatus"] = line.Int("join"),
                ["levelLimit"] = 1,
                ["swordLimit"] = 0,
                ["exp"] = level.Exp,
                ["icon"] = 1 + place * 3 % rows.Logos(SocietyLogoType.SocietyBadgeIcon).Count,
                ["iconBg"] = 1 + place % 2,
                ["frame"] = 1 + place % rows.Logos(SocietyLogoType.SocietyBadgeBg).Count,
                ["frameBg"] = 3 + place % (rows.Logos(SocietyLogoType.SocietyBadgeBgColor).Count - 2),
            });
            foreach (var person in People.All.Where(person => person.Guild == line["id"]))
                guild.Members[person.Id] = new() { ["joinTime"] = turn.Now - Days.Day * person.Place, ["counts"] = JsonValue.Object() };
            guild.Record["lord"] = People.All.First(person => person.Name == line["lord"]).Id;
            guild.Record["viceLord"].Add(People.All.First(person => person.Name == line["vice"]).Id);
            GuildWarehouse.Store(guild, turn, GuildWarehouse.OfABoss, times: 3);
            var studies = rows.Technologies.Keys.Skip(place % 3).Take(level.Level * StudiesOfALevel).ToList();
            foreach (var technology in studies)
                guild.Record["technologies"][$"{technology}"] = new JsonValue { ["level"] = 1, ["end"] = 0, ["noted"] = 1 };
            new GuildPast(guild, turn).Remember(studies);
        }
    }

    /// <summary>Somebody looks in, every hour and soon after something has happened.</summary>
    [Alarm(MakesUp = 3 * Days.Day)]
    internal static long Live(Turn turn)
    {
        foreach (var guild in Guild.All(turn))
        {
            foreach (var member in guild.Players.Where(member => member.IsOfTheCast && PlayerCards.IsHere(member)).ToList())
                Visit(guild, member, turn);
            if (guild.IsOfTheCast)
                Lead(guild, turn);
            else
                AskToJoin(guild, turn);
        }
        return turn.Now + BetweenVisits;
    }

    private static bool Happens(this Turn turn, int inAHundred) => turn.Random.Next(100) < inAHundred;

    private static void Visit(Guild guild, Player member, Turn turn)
    {
        var rows = turn.Tables.Lookup<GuildRows>();
        if (guild.Members[member.Id].GetInt("today") == 0 && turn.Happens(SignsIn))
        {
            var kind = turn.Happens(SignsInForDiamonds) ? 3 : turn.Happens(SignsInForGold) ? 2 : 1;
            // Not all of them at the stroke of the hour.
            GuildSignIns.SignIn(guild, member, rows.SignIns[kind - 1],
                Math.Max(turn.Calendar.Today, turn.Now - turn.Random.Next(BetweenVisits)));
        }
        if (guild.Members[member.Id].GetInt("fights") < turn.Tables.Settings.societyBossFreeBattleCount && turn.Happens(FightsTheBoss))
            FightBoss(guild, member, turn);
        if (turn.Happens(LeavesAGift))
            GuildGifts.Leave(guild, member, rows.Gifts.GetAt(turn.Happens(LeavesALargeOne) ? turn.Random.Next(rows.Gifts.Count) : 0).Value);
        if (turn.Happens(OpensAChest))
            GuildKeyChests.OpenOne(guild, member);
        foreach (var gift in guild.Record["gifts"].Where(gift => !gift["takers"].HasKey(member.Id)))
            gift["takers"][member.Id] = turn.Now;
    }

    /// <summary>
    /// As often and as hard as players of their strength: so a guild comes to a boss whom it fells in a day or two, and stays near it.
    /// </summary>
    private static void FightBoss(Guild guild, Player member, Turn turn)
    {
        var (boss, record) = (GuildBoss.Of(guild, turn), guild.Members[member.Id]);
        record["fights"] = record.GetInt("fights") + 1;
        boss.Strike(member, BossDamage.Draw(member, boss.Row.CrowdRatio));
        if (boss.Hp == 0)
            boss.Fall(member);
    }

    /// <summary>Their own guilds rise about a level a week, study what they can, and take in whoever has asked.</summary>
    private static void Lead(Guild guild, Turn turn)
    {
        var rows = turn.Tables.Lookup<GuildRows>();
        if (guild.Level < LastLevelOfTheirOwn && rows.Level(guild.Level + 1) is { } above)
        {
            var forALevel = (long)(above.Exp - rows.Level(guild.Level)!.Exp);
            guild.Gain([new() { Type = KnapsackType.SocietyExp, Num = (int)(forALevel * BetweenVisits / (DaysForALevel * Days.Day)) }]);
        }
        if (GuildStudies.Running(guild, turn.Now) == 0)
        {
            var next = rows.Technologies.Keys
                .Select(technology => rows.TechnologyLevel(technology, guild.Record["technologies"][$"{technology}"].GetInt("level") + 1))
                .FirstOrDefault(row => row?.UnlockLevel <= guild.Level);
            if (next != null)
                GuildStudies.Begin(guild, turn, next);
        }
        if (guild.Players.Any(member => guild.DutyOf(member.Id) > SocietyDuty.Commom && PlayerCards.IsHere(member)))
        {
            foreach (var applicant in guild.Applicants.GetKeys().Take(guild.Room).ToList())
                GuildOffice.Accept(guild, turn.Find(applicant)!);
        }
    }

    /// <summary>A guild led by a player draws those who are in none. The first one comes at once.</summary>
    private static void AskToJoin(Guild guild, Turn turn)
    {
        var status = (SocietyJoinStatus)guild.Record.GetInt("joinStatus");
        var isNew = guild.Members.GetLength() + guild.Applicants.GetLength() == 1;
        if (status == SocietyJoinStatus.Closed || guild.Room < 1 || !(isNew || turn.Happens(AsksToJoin)))
            return;
        var free = People.All.Select(person => turn.Find(person.Id)!).Where(person => Fits(guild, person)).ToList();
        if (free.Count == 0)
            return;
        if (free.FindAll(PlayerCards.IsHere) is { Count: > 0 } here)
            free = here;
        var newcomer = free[turn.Random.Next(free.Count)];
        if (status == SocietyJoinStatus.Open)
        {
            Membership.Enter(guild, newcomer);
            return;
        }
        guild.Applicants[newcomer.Id] = turn.Now;
        guild.Tell(NetCall.ON_ADD_SOCIETY_APPLY, GuildDocument.Applicant(newcomer));
    }

    private static bool Fits(Guild guild, Player person) =>
        Guild.Of(person) == null && !guild.Applicants.HasKey(person.Id) && person.Level >= guild.Record.GetInt("levelLimit")
        && person[Profile.Power].GetLong() >= guild.Record.GetLong("swordLimit");
}
