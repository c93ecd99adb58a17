/*
 * Buys talent levels one at a time and takes them back for what they cost. Both commands read the
 * present levels through Lord.Progress and the rows of LordGrowth, write new levels with SetLevel,
 * and end with Lord.Reckon, which also works out the talent points anew.
 */
namespace Sixways.LocalServer;

/// <summary>Studying the lord's talents, and forgetting them for a refund.</summary>
public static class LordTalents
{
    [Command(NetProtocol.ON_LEVEL_UP_MAIN_HERO_SKILL)]
    private static void Study(Player player, Arguments args)
    {
        player.RequireOpen(WndType.MainSkill);
        var id = args.Int("talentId");
        var (rows, learnt) = (player.Tables.Lookup<LordGrowth>().Talents, Lord.Progress(player).Talents);
        // Rows are keyed by id and level. No row for level 1 means that there is no such talent;
        // no row for the next level means that it is fully learnt.
        Refusal.Unless(rows.ContainsKey((id, 1)), Refused.BadArguments);
        // A talent that is not in the list counts as level 0, so its next level is 1.
        Refusal.Unless(rows.TryGetValue((id, learnt.GetValueOrDefault(id) + 1), out var next), Refused.AtHighestLevel);
        // The player's level matters only for the first level of a talent.
        Refusal.If(next.Level == 1 && player.Level < next.PlayerLevel, Refused.LevelTooLow);
        // Only the first required talent is looked at. A null or empty list does not match the
        // pattern and asks for nothing.
        Refusal.If(next.PreTalentInfo is [var before, ..] && learnt.GetValueOrDefault(before.Id) < before.Level,
            Refused.EarlierTalentMissing);
        player.Spend(next.CostInfo);
        SetLevel(player, id, next.Level);
        Lord.Reckon(player);
    }

    [Command(NetProtocol.ON_RESET_TALENT_SKILL_POINT)]
    private static void Reset(Player player, Arguments args)
    {
        var studied = player.Tables.Lookup<LordGrowth>().Studied(Lord.Progress(player));
        Refusal.If(studied.Count == 0, Refused.NoTalentsToReset);
        var resets = player[Lord.Record].GetInt("resetCount");
        // The first reset is free, and later ones cost the first entry of the list.
        if (resets > 0)
            player.Spend(player.Settings.talentResetCostList.Take(1));
        player[Lord.Record]["resetCount"] = resets + 1;
        // Costs are summed by type, so that each type is given back once.
        foreach (var cost in studied.SelectMany(row => row.CostInfo).GroupBy(cost => cost.Type))
            player.Give(cost.Key, cost.Sum(each => (long)each.Num), shown: true);
        // A forgotten talent stays in the list at level 0: the client keeps the level of one that it hears nothing of.
        foreach (var talent in studied.GroupBy(row => row.Id))
            SetLevel(player, talent.Key, talent.Min(row => row.Level) - 1);
        Lord.Reckon(player);
    }

    private static void SetLevel(Player player, int id, int level)
    {
        if (player[Lord.Talents].Find("id", id) is { } talent)
            talent["level"] = level;
        else
            player[Lord.Talents].Add(new JsonValue { ["id"] = id, ["level"] = level });
    }
}
