/*
 * Raises artifact levels in one of two ways, which Raise chooses by the kind of amulet. Without an
 * amulet, or with a protecting one, Try spends a point and materials and rolls for success; other
 * amulets go to LevelBy, which sets the level for the amulet alone. Both ways end in
 * Reliquary.Settle. The points are an item count that is filled for a new player, grows back with
 * time and can be bought, and TellPoints reports it to the client.
 */
namespace Sixways.LocalServer;

/// <summary>Raising an artifact's level: by tries that cost a point and may fail, or by an amulet.</summary>
public static class ArtifactForge
{
    private const int PerMille = 1000;

    /// <summary>What one try costs.</summary>
    private const int PointsPerTry = 1;

    [Command(NetProtocol.ON_ARTIFACT_STRENGTH_POINT)]
    private static void SendPoints(Player player, Arguments args) => TellPoints(player);

    [Command(NetProtocol.ON_ARTIFACT_BUY_POINT)]
    private static void BuyPoints(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Artifact);
        // The setting has to hold at least two numbers, the price in diamonds and the points it
        // buys; with fewer, the purchase is refused.
        Refusal.Unless(player.Settings.artifactStrengthenPointBuyInfo is [_, _, ..], Refused.NotOpen);
        player.Spend(KnapsackType.Diamond, player.Settings.artifactStrengthenPointBuyInfo[0]);
        player.Give(KnapsackType.ArtifactStrengthPoint, player.Settings.artifactStrengthenPointBuyInfo[1]);
        TellPoints(player);
    }

    [Command(NetProtocol.ON_ARTIFACT_STRENGTH)]
    private static void Raise(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Artifact);
        var (growth, artifact) = (player.Tables.Lookup<ArtifactGrowth>(), Reliquary.Owned(player, args.Text("uuid")));
        var (amuletId, usesCharms) = (args.Int("amuletId", least: 0), args.Int("luckyNum", 0, 1) == 1);
        Refusal.If(artifact.GetInt("level") >= artifact.GetInt("maxLevel"), Refused.AtHighestLevel);
        // Id 0 stands for no amulet, while an unknown id is refused instead of passing for none.
        var amulet = amuletId == 0 ? null : growth.Amulets.GetValueOrDefault(amuletId) ?? throw new Refusal(Refused.BadArguments);
        if ((ArtifactAmuletType?)amulet?.Type is null or ArtifactAmuletType.StrengthMin)
            Try(player, artifact, usesCharms, amulet);
        else
            artifact["level"] = LevelBy(player, artifact, amulet!);
        Reliquary.Settle(player, artifact);
    }

    [Hears(Order = -50)]
    private static void Begin(Player player, NewPlayer _) =>
        player.Give(KnapsackType.ArtifactStrengthPoint, player.Settings.maxArtifactStrengthenPoint);

    [Hears(Order = -50)]
    private static void Recover(Player player, TimePassed _)
    {
        var settings = player.Settings;
        if (Regrowth.Settle(player, KnapsackType.ArtifactStrengthPoint, settings.autoRecoverSpeedInfo_10046,
            settings.maxArtifactStrengthenPoint).Gained > 0)
            TellPoints(player);
    }

    /// <summary>
    /// The client is told when the running interval began: a point due at 1000 with an interval of
    /// 300 gives 700. If no next point is recorded, the present moment takes its place.
    /// </summary>
    private static void TellPoints(Player player) => player.Tell(NetCall.ON_ARTIFACT_STRENGTH_POINT, new JsonValue
    {
        ["pointNum"] = player.Count(KnapsackType.ArtifactStrengthPoint),
        ["beginRecoveryTime"] =
            player[Regrowth.NextPoint].GetLong($"{KnapsackType.ArtifactStrengthPoint}", player.Now)
                - player.Settings.autoRecoverSpeedInfo_10046,
    });

    /// <summary>A protecting amulet is used up only when it had something to protect, charms only when the try could fail.</summary>
    private static void Try(Player player, JsonValue artifact, bool usesCharms, ArtifactAmuletEntity? amulet)
    {
        var (growth, level) = (player.Tables.Lookup<ArtifactGrowth>(), artifact.GetInt("level"));
        // The row of the present level tells what a failure takes away, the row of the next one
        // the chance and the number of charms.
        var (now, next) = (growth.Levels[level], growth.Levels.GetValueOrDefault(level + 1) ?? throw new Refusal(Refused.AtHighestLevel));
        // LevelMin is here the highest level that the amulet protects. Ownership is checked now
        // because the amulet is spent only after a failure.
        Refusal.If(amulet != null && (amulet.LevelMin < level || player.Count(amulet.Id) < 1), Refused.BadArguments);
        player.Spend(KnapsackType.ArtifactStrengthPoint, PointsPerTry);
        player.Spend(growth.ForgeCost(artifact.GetInt("artifactId"), level + 1));
        var chance = next.SuccessRate;
        if (usesCharms && chance < PerMille)
        {
            player.Spend(KnapsackType.ArtifactStrengthTick, next.MaxLuckyCharmNum);
            // The charms add a share of the chance, not fixed points: 400 with a rate of 250 gives
            // 400 + 100 = 500, which wins on rolls 0 to 499 of 0 to 999.
            chance += chance * player.Settings.artifactLuckyCharmRate / PerMille;
        }
        // An unprotected failure takes off FailDeclineMin to FailDeclineMax levels, both included,
        // and stops at 0: level 2 less 3 gives 0.
        if (player.Random.Next(PerMille) < chance)
            artifact["level"] = level + 1;
        else if (amulet != null && now.FailDeclineMax > 0)
            player.Spend(amulet.Id, 1);
        else
            artifact["level"] = Math.Max(0, level - player.Random.Next(now.FailDeclineMin, now.FailDeclineMax + 1));
        TellPoints(player);
    }

    /// <summary>An amulet lifts no artifact above its own highest level.</summary>
    private static int LevelBy(Player player, JsonValue artifact, ArtifactAmuletEntity amulet)
    {
        var (level, cap) = (artifact.GetInt("level"), artifact.GetInt("maxLevel"));
        var isLift = (ArtifactAmuletType)amulet.Type == ArtifactAmuletType.StrengthLev;
        // An amulet with a range needs a level from LevelMin to just below LevelMax. Raise has
        // already made sure that the level is below the cap, so the range drawn from is not empty.
        // At level 12, with a range of 10 to 20 and a cap of 15, the result is 10 to 15 and may be
        // lower than before.
        Refusal.If(isLift ? level >= amulet.UpLevel : level < amulet.LevelMin || level >= amulet.LevelMax, Refused.BadArguments);
        player.Spend(amulet.Id, 1);
        return isLift ? Math.Min(amulet.UpLevel, cap) : player.Random.Next(amulet.LevelMin, Math.Min(amulet.LevelMax, cap) + 1);
    }
}
