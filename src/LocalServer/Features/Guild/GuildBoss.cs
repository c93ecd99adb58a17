namespace Sixways.LocalServer;

/// <summary>
/// The boss of one guild. All members wear down the same hit points, and whenever one falls, the next of the table comes, a level stronger.
/// </summary>
public sealed class GuildBoss
{
    private readonly Guild guild;
    private readonly Turn turn;

    private GuildBoss(Guild guild, Turn turn) => (this.guild, this.turn) = (guild, turn);

    public int Level => Record.GetInt("level");

    /// <summary>Never more than his row gives him today: a boss may have come before it was changed.</summary>
    public long Hp => Math.Min(Record.GetLong("hp"), FullHp);

    public long FullHp => BossHealth.At(turn.Tables.Settings, Row.BossHp, Level);

    public SocietyBossEntity Row => turn.Tables.Load<GameConfigSocietyBoss>().Root is var rows ? rows[(Level - 1) % rows.Count] : null!;

    public SocietyBossLevelEntity Gifts => turn.Tables.Load<GameConfigSocietyBossLevel>().Root.First(row => row.Id == Row.Id);

    /// <summary>The second at which today's damage begins to count twice.</summary>
    public long DoubleFrom => turn.Calendar.Today + Record.GetInt("hour") * Days.Hour;

    /// <summary>The fighters, by how much each has taken off this boss.</summary>
    public JsonValue Damage => Record["damage"];

    /// <summary>The members by all that they have taken off any boss since an officer began the list anew.</summary>
    public JsonValue Deeds => guild.Record.EnsureObject("bossDeeds");

    private JsonValue Record => guild.Record["boss"];

    /// <summary>From which hour damage counts twice until an officer chooses another, and for how many.</summary>
    private static (int From, int Hours) DoubleTime(Turn turn)
    {
        var setting = turn.Tables.Settings.societyStoryBossDoubleDamageTime;
        return (setting.ElementAtOrDefault(0), setting.ElementAtOrDefault(1));
    }

    public static GuildBoss Of(Guild guild, Turn turn)
    {
        var boss = new GuildBoss(guild, turn);
        if (boss.Level == 0)
        {
            guild.Record["boss"] = new JsonValue { ["hour"] = DoubleTime(turn).From };
            boss.Come(1);
        }
        return boss;
    }

    /// <summary>Lets a boss of this level take the place.</summary>
    public void Come(int level)
    {
        Record["level"] = level;
        (Record["hp"], Record["damage"]) = (FullHp, JsonValue.Object());
    }

    /// <summary>The damage counts for the fighter, as far as there are hit points to lose. None may be left.</summary>
    public void Strike(Player fighter, long damage)
    {
        var taken = Math.Min(Math.Min(damage, Hp) * (CountsTwice(fighter.CountedTime) ? 2 : 1), Hp);
        Record["hp"] = Hp - taken;
        Damage[fighter.Id] = Damage.GetLong(fighter.Id) + taken;
        Deeds[fighter.Id] = Deeds.GetLong(fighter.Id) + taken;
    }

    /// <summary>What begins late in the evening goes on after midnight.</summary>
    private bool CountsTwice(ServerCalendar time) =>
        (time.Now - time.Today - Record.GetInt("hour") * Days.Hour + Days.Day) % Days.Day < DoubleTime(turn).Hours * Days.Hour;

    /// <summary>Everybody who has fought the boss gets what it drops; those who are not there find it in a letter.</summary>
    /// <returns>The part of the one who felled it.</returns>
    public List<RewardInfo> Fall(Player feller)
    {
        var drops = Gifts.KillDropInfo.Select(drop =>
            new DropInfo { Type = drop.Type, Rate = drop.Rate, Min = drop.Min, Max = drop.Max }).ToList();
        var name = turn.Tables.Lookup<Texts>()[Row.Name];
        foreach (var fighter in Damage.GetKeys().Select(turn.Find).OfType<Player>()
            .Where(fighter => fighter != feller && !fighter.IsOfTheCast))
            Post.Send(fighter, "boss", PartOf(fighter), ("boss", name), ("feller", Profile.NameOf(feller)));
        Come(Level + 1);
        GuildWarehouse.Store(guild, turn, GuildWarehouse.OfABoss);
        GuildTalk.Remark(turn, guild, "GUILD BOSS", null);
        return PartOf(feller);

        List<RewardInfo> PartOf(Player fighter) =>
            GuildStudies.Raise(fighter, societyTechnologyProp.societyBattleCoin, turn.Random.DrawEach(drops));
    }

    /// <summary>An officer has chosen today's hour of double damage.</summary>
    public bool IsHourSet => Record.HasKey("hourSetOn") && Record.GetLong("hourSetOn") == turn.Today;

    public void SetDoubleHour(int hour)
    {
        Refusal.If(IsHourSet, Refused.NoneLeftToday);
        (Record["hour"], Record["hourSetOn"]) = (hour, turn.Today);
    }

    /// <summary>An officer has lowered the boss this week.</summary>
    public bool IsLowered => Record.HasKey("loweredIn") && Record.GetLong("loweredIn") == turn.Dates.WeekOf(turn.Now);

    /// <summary>Every fall is paid alike: a guild that could do this every day would fell three times as many.</summary>
    public void Lower(int levels)
    {
        Refusal.If(IsLowered, Refused.BossIsLowered);
        Record["loweredIn"] = turn.Dates.WeekOf(turn.Now);
        Come(Level - levels);
    }
}
