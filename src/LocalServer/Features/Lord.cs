/*
 * Keeps the lord's experience and derives the rest from it. The level is not stored but looked up
 * from "exp" each time, and Reckon builds the attributes from the level's row and from what
 * listeners to ReckoningLord add. Experience is gained through player.Give, which Grow and the
 * console command both use and GainExperience answers. Whoever changes the record has to call
 * Reckon afterwards, as the written attributes and the power do not follow by themselves.
 */
namespace Sixways.LocalServer;

/// <summary>The lord's record: experience, level and attributes. Talents and lord power add to it from their own files.</summary>
public static class Lord
{
    public static readonly Section Record = new("mainHeroInfo", "{}");
    public static readonly Section Talents = new("talentInfo", "[]") { Notify = Notify.Records("id", changed: NetCall.ON_TALENT_UPDATE) };

    public static int Level(Player player) => player.Tables.Lookup<PlayerLevels>().LordLevelOf(player[Record].GetLong("exp"));

    /// <summary>Sums up the lord's attributes anew. Call it after every change that bears on them.</summary>
    public static void Reckon(Player player)
    {
        var attributes = new AttributeSet();
        // A level without a row, or a row without attributes, adds nothing.
        attributes.Add(player.Tables.Lookup<PlayerLevels>().Lord.GetValueOrDefault(Level(player))?.BattleProp ?? []);
        // Listeners add to this very set, so the event must come before Settled for their share to
        // count in both the attributes and the power.
        player.Raise(new ReckoningLord(player[Record], attributes));
        var settled = attributes.Settled();
        Roster.WriteAttributes(player[Record], settled, settled.Power(player.Settings));
        Profile.ReckonPower(player);
    }

    internal static void Begin(Player player, PlayerMainHeroEntity row)
    {
        player[Record] = new JsonValue
        {
            ["id"] = row.Id,
            ["exp"] = 0,
            ["skinId"] = row.DefaultSkin,
            ["talentPoint"] = player.Settings.talentDefaultPoint,
            ["resetCount"] = 0,
            ["powerQuality"] = 1,
            ["powerStar"] = 0,
            ["powerStarExp"] = 0,
            ["powerLucky"] = 0,
        };
        var talents = player.Tables.Load<GameConfigTalentLevel>().Root
            .Where(talent => talent.Level == 1 && row.SkillIds.Contains(talent.SkillId));
        player[Talents] = JsonValue.Array(talents.Select(talent => new JsonValue { ["id"] = talent.Id, ["level"] = talent.Level }));
        Reckon(player);
    }

    [Hears]
    private static void GainExperience(Player player, Giving giving)
    {
        if (giving.Item != ItemId.LordExp)
            return;
        giving.Taken = true;
        // The level follows from "exp", so it has to be read before that is written. The
        // difference is paid in talent points: going from level 4 to 6 gives 2.
        var (lord, before) = (player[Record], Level(player));
        lord["exp"] = lord.GetLong("exp") + giving.Count;
        lord["talentPoint"] = lord.GetInt("talentPoint") + Level(player) - before;
        Reckon(player);
    }

    [Hears(Order = -50)]
    private static void Grow(Player player, Growing growing)
    {
        // The last row in the table's own order that is not above the level is taken, so this
        // relies on rows sorted by level. Only what is missing is given: with 500 needed, a lord
        // at 300 gets 200 and one at 700 gets 0.
        var row = player.Tables.Lookup<PlayerLevels>().Lord.Values.LastOrDefault(row => row.Level <= growing.Level);
        player.Give(ItemId.LordExp, Math.Max(0, (row?.Exp ?? 0) - player[Record].GetLong("exp")));
    }

    // The tables may have changed since the last login.
    [Hears]
    private static void Refresh(Player player, LoggingIn _) => Reckon(player);

    [Console("addMainHeroExp", "num")]
    private static void AddExperience(Player player, Arguments args) => player.Give(ItemId.LordExp, args.Count("num", int.MaxValue));
}
