/*
 * Raises the lord's power in two steps: Train buys experience that fills the stars of a quality,
 * and Break, open only with all stars filled, tries for the next quality by chance. Both work on
 * the lord's record, where quality, star, experience and luck must agree with each other. Set
 * writes all four at once and is the way in for Break, the console and Lord.Raise. Lord.Reckon
 * follows each change of quality or star.
 */
namespace Sixways.LocalServer;

/// <summary>Training the stars of the lord's power, and breaking through to its next quality.</summary>
public static class LordPower
{
    private const int Once = 0, ToNextStar = 1;

    internal static void Set(Player player, int quality, int star)
    {
        var lord = player[Lord.Record];
        (lord["powerQuality"], lord["powerStar"], lord["powerLucky"]) = (quality, star, 0);
        // The experience is set to what the given star asks for, so that the next training counts
        // on from there.
        lord["powerStarExp"] = player.Tables.Lookup<LordGrowth>().ExpUpTo(quality, star);
        Lord.Reckon(player);
    }

    [Command(NetProtocol.ON_LORD_POWER_STAR)]
    private static void Train(Player player, Arguments args)
    {
        player.RequireOpen(WndType.LordPower);
        var goesOn = args.Int("type", Once, ToNextStar) == ToNextStar;
        var (growth, lord, price) = (player.Tables.Lookup<LordGrowth>(), player[Lord.Record], player.Settings.LordPowerStarUpCost1);
        var (quality, star, exp) = (lord.GetInt("powerQuality"), lord.GetInt("powerStar"), lord.GetInt("powerStarExp"));
        Refusal.If(star >= growth.StarCount, Refused.PowerStarsFull);
        // One training is always tried, and Spend decides whether it can be paid. Further ones
        // follow only while the next star is not reached and every cost is in hand, so the run
        // ends quietly when the means run out.
        do
        {
            player.Spend(price);
            exp += LordGrowth.ExpOfATraining;
        }
        while (goesOn && exp < growth.ExpUpTo(quality, star + 1) && price.All(cost => player.Count(cost.Type) >= cost.Num));
        // Experience adds up over the stars and is not used up by them. If stars 1 and 2 ask for
        // 10 and 20, an experience of 12 gives star 1 and keeps 12. The loop allows for a training
        // that passes more than one star, and the last star's need is the cap.
        while (star < growth.StarCount && exp >= growth.ExpUpTo(quality, star + 1))
            star++;
        (lord["powerStar"], lord["powerStarExp"]) = (star, Math.Min(exp, growth.ExpUpTo(quality, growth.StarCount)));
        Lord.Reckon(player);
    }

    [Command(NetProtocol.ON_LORD_POWER_BREAK)]
    private static void Break(Player player, Arguments args)
    {
        player.RequireOpen(WndType.LordPower);
        var (growth, lord) = (player.Tables.Lookup<LordGrowth>(), player[Lord.Record]);
        var next = growth.QualityAfter(lord.GetInt("powerQuality")) ?? throw new Refusal(Refused.AtHighestLevel);
        Refusal.If(lord.GetInt("powerStar") < growth.StarCount, Refused.PowerStarsMissing);
        // The price is paid before the draw, so a failed attempt costs as much as a successful
        // one.
        player.Spend(next.SurmountCost);
        var luck = lord.GetInt("powerLucky");
        // Next gives 0 up to Certain - 1, so a chance equal to Certain always succeeds and one of
        // 0 never does. Each failure adds to the luck that goes into the next chance, up to
        // Certain; success clears it through Set.
        var succeeds = player.Random.Next(LordGrowth.Certain) < LordGrowth.BreakChance(next, luck);
        if (succeeds)
            Set(player, next.Quality, 0);
        else
            lord["powerLucky"] = Math.Min(LordGrowth.Certain, luck + next.AddLuckValue);
        player.Tell(NetCall.ON_LORD_POWER_BREAK_INFO, new JsonValue { ["result"] = succeeds ? 1 : 0 });
    }

    [Console("lordPower", "quality", "star")]
    private static void SetByHand(Player player, Arguments args) => Set(
        player,
        args.Int("quality", 1, player.Settings.lordPowerMaxQuality),
        args.Int("star", 0, player.Tables.Lookup<LordGrowth>().StarCount));
}
