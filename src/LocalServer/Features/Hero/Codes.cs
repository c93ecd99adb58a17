/*
 * Lets a player learn the rules and skills of a code star by star, and forget them again for what
 * their stars have cost. Requests start in Find, which creates the player's record of a code at
 * its first use; Entry does the same for a rule or skill within it. Settle closes a change: it
 * works out codePoint anew from the rules and has all heroes reckoned, whereupon Strengthen adds
 * the bonuses. Skills need a certain codePoint, but their own stars do not raise it.
 */
namespace Sixways.LocalServer;

/// <summary>The codes of honour: rules are learned and kept, and what a code is worth opens its skills.</summary>
public static class Codes
{
    public static readonly Section Records = new("daduruCode", "[]")
    {
        Notify = Notify.Records("id", changed: NetCall.ON_UPDATE_DADURU_CODE_INFO),
    };

    [Command(NetProtocol.ON_ACTIVE_OR_UPGRADE_CODE_ATTR)]
    private static void LearnRule(Player player, Arguments args)
    {
        var (growth, code, row) = Find(player, args);
        var ruleId = args.Int("attrId");
        Refusal.Unless(row.Attrs.Contains(ruleId), Refused.BadArguments);
        // A new entry starts at CodeGrowth.Unknown, so the first learning looks for the row one
        // above that, and a rule at star 2 looks for star 3. If there is no such row, the top is
        // reached.
        var rule = Entry(code, "activatedAttrs", "id", ruleId);
        var next = growth.Rules.GetValueOrDefault((ruleId, rule.GetInt("star") + 1)) ?? throw new Refusal(Refused.AtHighestLevel);
        player.Spend(next.CostInfo);
        rule["star"] = next.Star;
        Settle(player, code);
    }

    [Command(NetProtocol.ON_ACTIVE_OR_UPGRADE_CODE_SKILL)]
    private static void LearnSkill(Player player, Arguments args)
    {
        var (growth, code, row) = Find(player, args);
        var skillId = args.Int("skillId");
        Refusal.Unless(row.SkillIds.Contains(skillId), Refused.BadArguments);
        var skill = Entry(code, "skillInfo", "skillId", skillId);
        var next = growth.Skills.GetValueOrDefault((skillId, skill.GetInt("star") + 1)) ?? throw new Refusal(Refused.AtHighestLevel);
        // The code's value is only compared, not used up, so one value can open several skills.
        Refusal.If(code.GetInt("codePoint") < next.CodePoint, Refused.CodeValueTooLow);
        player.Spend(next.CostInfo);
        skill["star"] = next.Star;
        Settle(player, code);
    }

    /// <summary>All that went into the skill comes back.</summary>
    [Command(NetProtocol.ON_DADURU_CODE_RESET_SKILL)]
    private static void ForgetSkill(Player player, Arguments args)
    {
        var (_, code, _) = Find(player, args);
        // Uses Find and not Entry, so that asking for a skill without an entry does not create
        // one.
        var skill = code["skillInfo"].Find("skillId", args.Int("skillId")) ?? throw new Refusal(Refused.NotOwned);
        // The entry outlives the forgetting, and a star below 0 means that there is nothing to
        // take back.
        Refusal.If(skill.GetInt("star") < 0, Refused.BadArguments);
        Refusal.If(player.Now < skill.GetLong("resetCdTime"), Refused.CodeResetLately);
        Forget(player, skill);
        skill["resetCdTime"] = player.Now + player.Settings.resetDaduruCodeSkillCdTime;
        Settle(player, code);
    }

    [Command(NetProtocol.ON_DADURU_CODE_RESET)]
    private static void ForgetAll(Player player, Arguments args)
    {
        var (growth, code, _) = Find(player, args);
        Refusal.If(StarsOf(code, "activatedAttrs", "id").Count == 0, Refused.BadArguments);
        Refusal.If(player.Now < code.GetLong("resetCdTime"), Refused.CodeResetLately);
        // The waiting times of the skills are neither checked nor set here; the code has its own
        // in resetCdTime.
        foreach (var skill in code["skillInfo"])
            Forget(player, skill);
        // Each star has its own cost row, so the return runs over all rows up to the star reached:
        // at star 2 the rows of 0, 1 and 2, as far as the tables have them. The rules must still
        // be in the list for this, so it is emptied afterwards.
        foreach (var (rule, star) in StarsOf(code, "activatedAttrs", "id"))
            Return(player, growth.Rules.Values.Where(row => row.AttrId == rule && row.Star <= star).SelectMany(row => row.CostInfo));
        code["activatedAttrs"] = JsonValue.Array();
        code["resetCdTime"] = player.Now + player.Settings.resetDaduruCodeCdTime;
        Settle(player, code);
    }

    /// <summary>Every rule and every skill at its highest.</summary>
    [Console("fullDaduruCode")]
    private static void LearnAll(Player player, Arguments args)
    {
        var growth = Growth(player);
        foreach (var row in growth.Codes.Values)
        {
            var code = RecordOf(player, row);
            // Max throws on an empty sequence, so each rule and skill that a code lists needs at
            // least one row in the tables.
            foreach (var rule in row.Attrs)
                Entry(code, "activatedAttrs", "id", rule)["star"] = growth.Rules.Keys.Where(key => key.RuleId == rule).Max(key => key.Star);
            foreach (var skill in row.SkillIds)
                Entry(code, "skillInfo", "skillId", skill)["star"] = growth.Skills.Keys.Where(key => key.SkillId == skill)
                    .Max(key => key.Star);
            Settle(player, code);
        }
    }

    /// <summary>
    /// Star 0 already counts as one level, so entries at stars 0 and 3 give 1 + 4 = 5.
    /// </summary>
    [Counts(45)]
    private static long Levels(Player player) =>
        player[Records].Sum(code => code["activatedAttrs"].Concat(code["skillInfo"]).Sum(known => known.GetLong("star") + 1));

    [Hears]
    private static void Strengthen(Player player, ReckoningHero reckoning)
    {
        // The bonuses do not depend on which hero is being reckoned, which is why Settle has all
        // of them reckoned.
        foreach (var code in player[Records])
            reckoning.Attributes.Add(Growth(player).Bonuses(StarsOf(code, "activatedAttrs", "id"), StarsOf(code, "skillInfo", "skillId")));
    }

    private static CodeGrowth Growth(Player player) => player.Tables.Lookup<CodeGrowth>();

    private static (CodeGrowth Growth, JsonValue Code, DaduruCodeEntity Row) Find(Player player, Arguments args)
    {
        player.RequireOpen(WndType.DaduruCode);
        var row = Growth(player).Codes.GetValueOrDefault(args.Int("daduruCodeId")) ?? throw new Refusal(Refused.BadArguments);
        return (Growth(player), RecordOf(player, row), row);
    }

    private static JsonValue RecordOf(Player player, DaduruCodeEntity row)
    {
        if (player[Records].Find("id", row.Id) is { } known)
            return known;
        player[Records].Add(new JsonValue
        {
            ["id"] = row.Id,
            ["codePoint"] = 0,
            ["resetCdTime"] = 0,
            ["activatedAttrs"] = JsonValue.Array(),
            ["skillInfo"] = JsonValue.Array(),
        });
        // Read back from the section, so that callers write to the record kept there.
        return player[Records].Find("id", row.Id)!;
    }

    private static JsonValue Entry(JsonValue code, string list, string key, int id)
    {
        if (code[list].Find(key, id) is { } known)
            return known;
        var entry = new JsonValue { [key] = id, ["star"] = CodeGrowth.Unknown };
        code[list].Add(entry);
        return entry;
    }

    private static List<KeyValuePair<int, int>> StarsOf(JsonValue code, string list, string key) =>
        [.. code[list].Select(entry => KeyValuePair.Create(entry.GetInt(key), entry.GetInt("star")))];

    private static void Forget(Player player, JsonValue skill)
    {
        // This query runs only while Return walks through it, and it reads the star at that time.
        // The star may therefore be set to Unknown only after the return, or the wrong rows would
        // be chosen.
        var rows = Growth(player).Skills.Values.Where(row => row.SkillId == skill.GetInt("skillId") && row.Star <= skill.GetInt("star"));
        Return(player, rows.SelectMany(row => row.CostInfo));
        skill["star"] = CodeGrowth.Unknown;
    }

    private static void Return(Player player, IEnumerable<CostInfo> costs)
    {
        foreach (var cost in costs)
            player.Give(cost.Type, cost.Num);
    }

    private static void Settle(Player player, JsonValue code)
    {
        code["codePoint"] = Growth(player).ValueOf(StarsOf(code, "activatedAttrs", "id"));
        Roster.ReckonAll(player);
    }
}
