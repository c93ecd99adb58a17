/*
 * Leads a player up the tower one storey at a time and keeps the whole climb in State. Challenge
 * starts a battle against the host that HostOf builds, and End hears its outcome; a victory gives
 * rewards, then Pass records it, then Offer may switch the status to choosing. While blessings
 * wait to be chosen, neither Challenge nor Sweep is possible until Choose has settled them all.
 * Reset returns to the first storey but keeps the best results, on which Sweep and the reward
 * boxes depend.
 */
namespace Sixways.LocalServer;

/// <summary>The magic tower: eighty storeys, each at three difficulties, and blessings bought with the stars that they bring.</summary>
public static class MagicTower
{
    /// <summary>So many teams could keep a storey.</summary>
    private const int SeedsPerStorey = 10;

    /// <summary>Of the hosts, by difficulty.</summary>
    private static readonly double[] strengths = [1, 1.15, 1.3];

    /// <summary>
    /// The first two are values of "status" in State. MostStars also serves as the highest
    /// difficulty that may be asked for.
    /// </summary>
    private const int Challenging = 1, Choosing = 2, MostStars = 3, BlessingsOffered = 3;

    /// <summary>
    /// Two kinds of values lie side by side. curStorey, curStars, stars, status, isSweep, buffProp
    /// and chooseBuff belong to the present climb and are cleared by Reset; maxStars, maxStorey,
    /// storeyInfo, fullStarStorey and firstWinRecvInfo outlast it.
    /// </summary>
    private static readonly Section State = new("magicTowerInfo",
        """{"curStorey":1,"curStars":0,"stars":0,"maxStars":0,"maxStorey":0,"storeyInfo":""" +
        """{},"fullStarStorey":0,"status":1,"isSweep":0,"buffProp":[],"chooseBuff":[],"firstWinRecvInfo":[]}""");

    private static readonly Section Resets = new("magicTowerResetCount", "0") { Daily = true };
    private static readonly Tally Fought = new(71);

    /// <summary>
    /// One number per storey, joined from all lines of the sheet in their order, so storey 1 is at
    /// index 0. Read once, at first use.
    /// </summary>
    private static readonly Lazy<List<int>> keepers = new(() =>
        [.. Sheet.Lines("tower_keepers").SelectMany(line => line["keepers"].Split(' ')).Select(int.Parse)]);

    [Counts(26)]
    public static long HighestStorey(Player player) =>
        player.IsOfTheCast ? Cast.Reached(player, "tower") : player[State].GetLong("maxStorey");

    /// <summary>
    /// Stars of the cast are derived, since they play no climbs: up to one star per storey is
    /// missing, depending on their place. Storey 20 and place 25 give 60 - 25 % 21 = 56. Real
    /// players have their best total.
    /// </summary>
    public static TowerResult ResultOf(Player player)
    {
        var storey = HighestStorey(player);
        return new(storey, People.Find(player.Id) is { } person
            ? MostStars * storey - person.Place % (storey + 1)
            : player[State].GetLong("maxStars"));
    }

    [Command(NetProtocol.MAGIC_TOWER_CHALLENGE)]
    private static void Challenge(Player player, Arguments args)
    {
        player.RequireOpen(WndType.MagicTower);
        var (state, level) = (player[State], args.Int("level", 1, MostStars));
        var row = Row(player, args.Int("storey"), level) ?? throw new Refusal(Refused.BadArguments);
        // Only the next storey of the climb can be fought, and only when no blessing is waiting.
        Refusal.Unless(row.Storey == state.GetInt("curStorey") && state.GetInt("status") == Challenging, Refused.NotOpen);

        var own = CampTeams.Of(player, PvpPlayId.MagicTower);
        var blessings = state["buffProp"].Select(gain => new Blessing(gain.GetInt("attr"), gain.GetDouble("value"))).ToList();
        own.ForEach(team => CampTeams.Bless(player.Settings, team, blessings));
        var document = CampBattles.Document(player.Turn, PvpPlayId.MagicTower, own, [HostOf(player, row)]);
        // Storey and level travel with the battle and come back to End as battle.About, because
        // State does not remember which difficulty was chosen.
        CampBattles.Begin(player, document, new JsonValue { ["storey"] = row.Storey, ["level"] = level });
    }

    /// <summary>Who keeps a storey at one of its difficulties. Gifts make the hosts different; their power stays.</summary>
    public static JsonValue HostOf(Player player, MagicTowerEntity row)
    {
        // The storey's keeper number picks the seed: storey 12 with keeper 3 gives 123. The same
        // storey thus has the same seed at all difficulties.
        var seed = row.Storey * SeedsPerStorey + keepers.Value[row.Storey - 1];
        var host = Opponents.Make(player.Turn, seed, Strength.Of(player.Turn, "tower", row.Storey));
        // Must be read before the gifts are applied, as the factor below is measured against it.
        var power = host.GetDouble("battleSword");
        CampTeams.Bless(player.Settings, host, row.HostGifts.Select(gift => new Blessing((int)gift.Attr, gift.Value)));
        var studied = GuildStudies.Bonus(player, societyTechnologyProp.strongEnemyAttack) / 100;
        // The first quotient takes out what the gifts added, then difficulty and guild studies are
        // applied. With power 1000, 1250 after gifts, level 2 and studies of 10 percent, the
        // factor is 0.8 * 1.15 * 0.9 = 0.828.
        CampTeams.Strengthen(host, power / host.GetDouble("battleSword") * strengths[row.Level - 1] * (1 - studied));
        return host;
    }

    [Hears]
    private static void End(Player player, CampBattleEnded battle)
    {
        if (battle.Play != PvpPlayId.MagicTower)
            return;
        // Counted before the outcome is looked at, so defeats count as well.
        player.Count(Fought);
        var row = Row(player, battle.About.GetInt("storey"), battle.About.GetInt("level"));
        // A reset may have come between.
        if (!battle.IsWin || row is null || row.Storey != player[State].GetInt("curStorey"))
            return;
        // Rewards come before Pass, because RewardsOf recognises a first victory by maxStorey,
        // which Pass raises.
        player.Give(RewardsOf(player, row));
        Pass(player, row);
        Offer(player, isSweep: false);
    }

    /// <summary>Passes the storeys that were won with all stars, from the present one on.</summary>
    [Command(NetProtocol.MAGIC_TOWER_SWEEP)]
    private static void Sweep(Player player, Arguments args)
    {
        player.RequireOpen(WndType.MagicTower);
        var state = player[State];
        Refusal.Unless(state.GetInt("status") == Challenging && state.GetInt("curStorey") <= state.GetInt("fullStarStorey"),
            Refused.NotOpen);
        List<RewardInfo> rewards = [];
        // Has to be worked out before the loop moves curStorey: from storey 3 to 7 it is 5
        // battles.
        player.Count(Fought, state.GetInt("fullStarStorey") - state.GetInt("curStorey") + 1);
        // Pass moves curStorey on by one each time, which ends the loop. Blessings gather on the
        // way and are offered together afterwards.
        while (state.GetInt("curStorey") <= state.GetInt("fullStarStorey"))
        {
            var row = Row(player, state.GetInt("curStorey"), MostStars)!;
            rewards.AddRange(RewardsOf(player, row));
            Pass(player, row);
        }
        player.Give(rewards.Heaped(), shown: true);
        Offer(player, isSweep: true);
    }

    /// <summary>Begins anew below. The best results stay, for the sweep.</summary>
    [Command(NetProtocol.MAGIC_TOWER_RESET)]
    private static void Reset(Player player, Arguments args)
    {
        player.RequireOpen(WndType.MagicTower);
        Refusal.If(player[State].GetInt("maxStorey") < player.Settings.magicTowerResetLayerLimit, Refused.NotOpen);
        Refusal.If(player[Resets].GetInt() >= player.Settings.magicTowerDefaultResetCount, Refused.NoneLeftToday);
        // At the first storey there is nothing to begin anew, and the refusal comes before one of
        // the day's resets is used up.
        Refusal.If(player[State].GetInt("curStorey") <= 1, Refused.BadArguments);
        player.Add(Resets);
        var state = player[State];
        (state["curStorey"], state["curStars"], state["stars"], state["status"], state["isSweep"]) = (1, 0, 0, Challenging, 0);
        (state["buffProp"], state["chooseBuff"]) = (JsonValue.Array(), JsonValue.Array());
    }

    /// <summary>One blessing for each storey that offers some; 0 keeps the stars.</summary>
    [Command(NetProtocol.MAGIC_TOWER_CHOOSE_BUFF)]
    private static void Choose(Player player, Arguments args)
    {
        var state = player[State];
        // Choices are handled in turn, each paying from the stars the earlier ones left: with 5
        // stars, a second blessing at 3 is refused.
        foreach (var choice in args.Objects("buffInfos"))
        {
            var offer = state["chooseBuff"].Find("storey", choice.Int("storey")) ?? throw new Refusal(Refused.BadArguments);
            var id = choice.Int("buffId");
            if (id != 0)
                Buy(state, Blessings(player).FirstOrDefault(row => row.Id == id) ?? throw new Refusal(Refused.BadArguments), offer);
            state["chooseBuff"].RemoveAll(other => other.GetInt("storey") == choice.Int("storey"));
        }
        // The climb goes on only when every offer has been answered; a partial answer leaves the
        // status at choosing.
        if (state["chooseBuff"].GetLength() == 0)
            (state["status"], state["isSweep"]) = (Challenging, 0);
    }

    [Command(NetProtocol.MAGIC_TOWER_REWARD_BOX)]
    private static void TakeBox(Player player, Arguments args)
    {
        var (state, storey) = (player[State], args.Int("storey"));
        // The box is read from the row of the lowest difficulty. A missing row fails the check
        // below just like an empty box.
        var row = Row(player, storey, 1);
        Refusal.Unless(row?.BoxRewardInfo.Count > 0 && storey <= state.GetInt("maxStorey"), Refused.BadArguments);
        // Neither maxStorey nor this list is cleared by Reset, so a box can be opened after a
        // reset but not twice.
        Refusal.If(state["firstWinRecvInfo"].Any(taken => taken.GetInt() == storey), Refused.AlreadyClaimed);
        state["firstWinRecvInfo"].Add(storey);
        player.Give(row!.BoxRewardInfo, shown: true);
    }

    [Hears]
    private static void TellStorey(Player player, AskingRank asked) => asked.Storey = (int)HighestStorey(player);

    /// <summary>
    /// Passes storeys with the rows of the highest difficulty, up to and including the one named or
    /// until the table ends. No rewards are given.
    /// </summary>
    [Console("tower", "storey")]
    private static void Climb(Player player, Arguments args)
    {
        while (player[State].GetInt("curStorey") <= args.Int("storey")
            && Row(player, player[State].GetInt("curStorey"), MostStars) is { } row)
            Pass(player, row);
        Offer(player, isSweep: true);
    }

    private static void Buy(JsonValue state, MagicTowerBuffEntity blessing, JsonValue offer)
    {
        // The blessing must be among those drawn for this very storey, not merely exist in the
        // table.
        Refusal.Unless(offer["buffs"].Any(id => id.GetInt() == blessing.Id), Refused.BadArguments);
        Refusal.If(state.GetInt("stars") < blessing.StarCost, Refused.BadArguments);
        // Only the purse shrinks; curStars keeps all that the climb has brought, so buying does
        // not spoil the best total.
        state["stars"] = state.GetInt("stars") - blessing.StarCost;
        // One entry per attribute: 5 and later 10 of the same one make 15.
        if (state["buffProp"].Find("attr", blessing.AttrType) is { } known)
            known["value"] = known.GetInt("value") + blessing.AttrValue;
        else
            state["buffProp"].Add(new JsonValue { ["attr"] = blessing.AttrType, ["value"] = blessing.AttrValue });
    }

    /// <summary>
    /// The first reward is added when the storey lies above the highest passed so far, and comes
    /// from the lowest difficulty's row whichever was fought.
    /// </summary>
    private static IEnumerable<RewardInfo> RewardsOf(Player player, MagicTowerEntity row) => row.RewardInfo.Concat(
        row.Storey > player[State].GetInt("maxStorey") ? Row(player, row.Storey, 1)!.FirstRewardInfo : []);

    private static void Pass(Player player, MagicTowerEntity row)
    {
        var (state, storey) = (player[State], $"{row.Storey}");
        state["storeyInfo"][storey] = Math.Max(row.Star, state["storeyInfo"].GetInt(storey));
        foreach (var purse in (string[])["curStars", "stars"])
            state[purse] = state.GetInt(purse) + row.Star;
        state["maxStars"] = Math.Max(state.GetInt("maxStars"), state.GetInt("curStars"));
        state["maxStorey"] = Math.Max(state.GetInt("maxStorey"), row.Storey);
        state["curStorey"] = row.Storey + 1;
        // Moves over the unbroken run of storeys with all stars. With 3, 3, 2, 3 it stands at 2;
        // once the third storey has 3 stars, it jumps to 4.
        while (state["storeyInfo"].GetInt($"{state.GetInt("fullStarStorey") + 1}") == MostStars)
            state["fullStarStorey"] = state.GetInt("fullStarStorey") + 1;
        if (row.IsBuff > 0)
            state["chooseBuff"].Add(new JsonValue { ["storey"] = row.Storey, ["buffs"] = JsonValue.Array(DrawBlessings(player)) });
    }

    /// <summary>
    /// Does nothing when no offer is waiting, so the status stays as it was and the next storey can
    /// be fought at once.
    /// </summary>
    private static void Offer(Player player, bool isSweep)
    {
        if (player[State]["chooseBuff"].GetLength() > 0)
            (player[State]["status"], player[State]["isSweep"]) = (Choosing, isSweep ? 1 : 0);
    }

    /// <summary>A small one, a good one and a great one, of different attributes.</summary>
    private static IEnumerable<int> DrawBlessings(Player player)
    {
        // Blessings are grouped by price, and the three cheapest prices each give one.
        var sizes = Blessings(player).GroupBy(row => row.StarCost).OrderBy(size => size.Key).Take(BlessingsOffered).ToList();
        HashSet<int> drawn = [];
        // The filter runs only when the loop reaches a group, and so sees the attributes drawn
        // before. Evaluating all groups in advance would allow the same attribute twice. Each
        // group needs at least one row with an attribute not yet drawn.
        foreach (var fresh in sizes.Select(size => size.Where(row => !drawn.Contains(row.AttrType)).ToList()))
        {
            var blessing = fresh[player.Random.Next(fresh.Count)];
            drawn.Add(blessing.AttrType);
            yield return blessing.Id;
        }
    }

    private static IReadOnlyList<MagicTowerBuffEntity> Blessings(Player player) => player.Tables.Load<GameConfigMagicTowerBuff>().Root;

    /// <summary>
    /// Null when the table has no such storey and difficulty, as above the top storey; callers use
    /// this to refuse or to stop.
    /// </summary>
    private static MagicTowerEntity? Row(Player player, int storey, int level) =>
        player.Tables.Load<GameConfigMagicTower>().Root.FirstOrDefault(row => (row.Storey, row.Level) == (storey, level));
}
