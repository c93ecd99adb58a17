/*
 * Holds what the lord has earned (experience, talents, quality and stars) and writes everything
 * derived from it back into the record. Progress gathers the earned part into one value,
 * LordGrowth computes from that, and Reckon stores attributes, power, talent points and power
 * skills. LordTalents and LordPower change the sections directly and then call Reckon. Experience
 * comes in through player.Give, which GainExperience answers.
 */
namespace Sixways.LocalServer;

/// <summary>The lord's record: experience, level, and all that follows from them, from talents and from lord power.</summary>
public static class Lord
{
    public static readonly Section Record = new("mainHeroInfo", "{}");
    public static readonly Section Talents = new("talentInfo", "[]") { Notify = Notify.Records("id", changed: NetCall.ON_TALENT_UPDATE) };

    public static int Level(Player player) => player.Tables.Lookup<PlayerLevels>().LordLevelOf(player[Record].GetLong("exp"));

    /// <summary>
    /// This is a picture of the moment: later changes to the sections do not show in its talents or
    /// numbers, so take a new one after a change. The talent list must hold each id once, since
    /// ToDictionary throws on a second.
    /// </summary>
    public static LordProgress Progress(Player player) => new(
        player[Record].GetInt("id"),
        Level(player),
        player[Talents].ToDictionary(talent => talent.GetInt("id"), talent => talent.GetInt("level")),
        player[Record].GetInt("powerQuality"),
        player[Record].GetInt("powerStar"));

    /// <summary>Sums up the lord's attributes anew. Call it after every change that bears on them.</summary>
    public static void Reckon(Player player)
    {
        var (growth, lord) = (player.Tables.Lookup<LordGrowth>(), Progress(player));
        var attributes = growth.Attributes(lord);
        // Listeners add to the same set, so they must be heard before it is settled, or their
        // share would be missing from attributes and power.
        player.Raise(new ReckoningLord(player[Record], attributes));
        var settled = attributes.Settled();
        Roster.WriteAttributes(player[Record], settled, growth.Power(lord, settled));
        // The points left are computed anew and overwrite the old number, never counted up or
        // down. Studying, forgetting and gaining a level therefore need no bookkeeping of their
        // own, only this call.
        player[Record]["talentPoint"] = growth.PointsLeft(lord);
        player[Record]["powerSkills"] = JsonValue.Array(
            growth.PowerSkills(lord, LordGrowth.RoadSkill)
                .Select(skill => new JsonValue { ["skillId"] = skill.SkillId, ["level"] = skill.SkillLevel }));
        Profile.ReckonPower(player);
    }

    /// <summary>Gives the lord these talents and this lord power.</summary>
    public static void Raise(Player player, LordProgress lord)
    {
        // The whole list is replaced, so a talent that is not in the given progress is gone. It
        // must be written before LordPower.Set, which ends with Reckon and so reads these talents.
        player[Talents] = JsonValue.Array(lord.Talents.Select(talent => new JsonValue { ["id"] = talent.Key, ["level"] = talent.Value }));
        LordPower.Set(player, lord.PowerQuality, lord.PowerStar);
    }

    internal static void Begin(Player player, PlayerMainHeroEntity row)
    {
        player[Record] = new JsonValue
        {
            ["id"] = row.Id,
            ["exp"] = 0,
            ["skinId"] = row.DefaultSkin,
            ["resetCount"] = 0,
            ["powerQuality"] = 1,
            ["powerStar"] = 0,
            ["powerStarExp"] = 0,
            ["powerLucky"] = 0,
        };
        // The talents a lord is born with depend on the row's id. Record and talents must both be
        // in place before Reckon, which reads them through Progress.
        var growth = player.Tables.Lookup<LordGrowth>();
        var talents = growth.Talents.Values.Where(talent => growth.IsInborn(row.Id, talent));
        player[Talents] = JsonValue.Array(talents.Select(talent => new JsonValue { ["id"] = talent.Id, ["level"] = talent.Level }));
        Reckon(player);
    }

    [Hears]
    private static void GainExperience(Player player, Giving giving)
    {
        if (giving.Item != KnapsackType.SuzerainExp)
            return;
        giving.Taken = true;
        // Only the experience is written here; Reckon finds the new level and the talent points
        // that come with it.
        player[Record]["exp"] = player[Record].GetLong("exp") + giving.Count;
        Reckon(player);
    }

    [Hears(Order = -50)]
    private static void Grow(Player player, Growing growing)
    {
        // Picks the last row in table order that is not above the wanted level, so the rows must
        // be sorted by level. The Max keeps a lord who is already past that experience from losing
        // any.
        var row = player.Tables.Lookup<PlayerLevels>().Lord.Values.LastOrDefault(row => row.Level <= growing.Level);
        player.Give(KnapsackType.SuzerainExp, Math.Max(0, (row?.Exp ?? 0) - player[Record].GetLong("exp")));
    }

    /// <summary>The tables may have changed since the last login.</summary>
    [Hears(Order = -5)]
    private static void Refresh(Player player, LoggingIn _) => Reckon(player);

    [Console("addMainHeroExp", "num")]
    private static void AddExperience(Player player, Arguments args) =>
        player.Give(KnapsackType.SuzerainExp, args.Count("num", int.MaxValue));
}
