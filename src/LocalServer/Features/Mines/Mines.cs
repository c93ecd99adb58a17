namespace Sixways.LocalServer;

/// <summary>
/// The mines: a shift takes twelve hours, chests come up on the way, and others may be quicker. What is left at the end comes home with a
/// letter.
/// </summary>
public static class Mines
{
    private static readonly Section Opened = new("minePlunderCount", "0") { Daily = true };
    private static readonly Section Fights = new("mineOccupyCount", "0") { Daily = true };
    private static readonly Tally Collections = new(40);

    [Command(NetProtocol.LOAD_MINE_PAGE)]
    private static void ShowPage(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Mine);
        MineLife.Begin(player);
        var (area, page) = (args.Int("area"), args.Int("page"));
        player.Tell(NetCall.LOAD_MINE_PAGE, List(Mine.HeldOn(player.Turn, area, page)));
    }

    /// <summary>The client asks at every login, whether the player has been to the mines or not.</summary>
    [Command(NetProtocol.LOAD_MY_MINE)]
    private static void ShowOwn(Player player, Arguments args) => player.Tell(NetCall.UPDATE_MY_MINE, Own(player));

    [Command(NetProtocol.LOAD_MINE_INFO)]
    private static void ShowOne(Player player, Arguments args) => Show(player, Mine.Of(player, args));

    /// <summary>Asked when a shift is over. By then the letter is on its way, and the mine may be somebody else's.</summary>
    [Command(NetProtocol.GET_MINE_MSG)]
    private static void ConfirmEnd(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Mine);
        player.Tell(NetCall.UPDATE_MY_MINE, Own(player));
    }

    [Command(NetProtocol.LOAD_SOCIETY_MINE)]
    private static void CountMates(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Mine);
        var mates = Guild.Of(player)?.Members.GetKeys() ?? [];
        var pages = Mine.Held(player.Turn).Where(mine => mates.Contains(mine.Holder)).CountBy(mine => (mine.Area, mine.Page));
        player.Tell(NetCall.LOAD_SOCIETY_MINE, JsonValue.Array(pages.Select(page => new JsonValue
        {
            ["societyMine"] = new JsonValue { ["area"] = page.Key.Area, ["page"] = page.Key.Page },
            ["num"] = page.Value,
        })));
    }

    [Command(NetProtocol.UPGRADE_MINE)]
    private static void Upgrade(Player player, Arguments args)
    {
        var mine = Mine.Of(player, args);
        Refusal.Unless(mine.IsHeld && mine.Holder == player.Id, Refused.NotOwned);
        var upgrades = mine.Shift.GetInt("upgradeProgress");
        Refusal.If(upgrades >= MineRows.LastUpgrade, Refused.AtHighestLevel);
        player.Spend(mine.Row.CostType, mine.Row.UpgradeCost(upgrades));
        mine.Shift["upgradeProgress"] = upgrades + 1;
        Show(player, mine);
    }

    /// <summary>A chest belongs to whoever opens it first.</summary>
    [Command(NetProtocol.GET_BOX_REWARD)]
    private static void Open(Player player, Arguments args)
    {
        var (mine, id) = (Mine.Of(player, args), args.Int("boxId"));
        var chest = mine.Chests(player.Now).Find(chest => chest.Id == id) ?? throw new Refusal(Refused.MineChestEmpty);
        Refusal.If(player[Opened].GetInt() >= player.Settings.minePlunderTimes, Refused.NoneLeftToday);
        mine.Shift["boxId"].Add(id);
        player.Add(Opened);
        player.Count(Collections);
        player.Give(WithStudies(player, chest.RewardInfo), shown: true);
        if (mine.Holder != player.Id)
            MineLog.Note(player.Turn, MineLog.Raid, mine, MineLife.CardOf(player.Turn, player.Id));
        Show(player, mine);
    }

    /// <summary>An empty mine is taken at once, any other after a battle.</summary>
    [Command(NetProtocol.MINE_FIGHT)]
    private static void Fight(Player player, Arguments args)
    {
        var mine = Mine.Of(player, args);
        Refusal.If(mine.IsHeld && mine.Holder == player.Id, Refused.BadArguments);
        player.Spend(mine.Row.CostType, mine.Row.FightCost());
        player.Add(Fights);
        if (!mine.IsHeld)
        {
            Take(player, mine);
            return;
        }
        var document = CampBattles.Document(player.Turn, PvpPlayId.Mine, CampTeams.Of(player, PvpPlayId.Mine),
            [MineLife.TeamOf(player.Turn, mine.Holder)]);
        CampBattles.Begin(player, document, new()
        {
            ["area"] = mine.Area, ["page"] = mine.Page, ["index"] = mine.Index, ["holder"] = mine.Holder,
        });
    }

    /// <summary>Somebody else may have been quicker, and has not been fought.</summary>
    [Hears]
    private static void End(Player player, CampBattleEnded battle)
    {
        if (battle is not { Play: PvpPlayId.Mine, IsWin: true })
            return;
        var mine = Mine.Of(player, new Arguments(battle.About));
        if (!mine.IsHeld || mine.Holder == battle.About.GetString("holder"))
            Take(player, mine);
        else
            Show(player, mine);
    }

    /// <summary>Whoever is in a mine has to leave it, and nobody digs in two mines of one area.</summary>
    internal static void Take(Player player, Mine mine)
    {
        if (mine.IsHeld && mine.Holder == player.Id)
            return;
        var card = MineLife.CardOf(player.Turn, player.Id);
        if (People.Find(mine.Holder) is { } person)
            SmallTalk.Remark(player, "MINE WON", person);
        if (mine.IsHeld)
            Lose(player.Turn, mine, card);
        foreach (var former in Mine.HeldBy(player.Turn, player.Id).Where(former => former.Area == mine.Area))
            Finish(player.Turn, former);
        mine.Begin(card, Math.Max(player.Now, EarlyGrowth.RestsUntil(player, GrowthOf(mine))));
        Show(player, mine);
        TellOwn(player);
    }

    /// <summary>Somebody has won the mine from its holder, who gets what was dug so far. Chests that nobody has opened are lost.</summary>
    internal static void Lose(Turn turn, Mine mine, JsonValue winner)
    {
        MineLog.Note(turn, MineLog.Conquest, mine, winner);
        if (turn.Find(mine.Holder) is { IsOfTheCast: false } loser)
        {
            Pay(loser, mine, "mine_lost", [], ("name", winner["name"].GetText()));
            if (People.Find(winner.GetString("gpId")) is { } person)
                SmallTalk.Remark(loser, "MINE LOST", person);
        }
        Leave(turn, mine);
    }

    /// <summary>Whoever was paid by a fast clock for hours that are still to come digs on when they are over.</summary>
    [Hears]
    private static void Rest(Player player, ClockPutBack _)
    {
        foreach (var mine in Mine.HeldBy(player.Turn, player.Id))
        {
            var wait = Math.Max(0, EarlyGrowth.RestsUntil(player, GrowthOf(mine)) - mine.Shift.GetLong("occupyStartTime"));
            foreach (var moment in (string[])["occupyStartTime", "occupyEndTime"])
                mine.Shift[moment] = mine.Shift.GetLong(moment) + wait;
        }
    }

    /// <summary>The shifts that are over make room, and players get their letters, whether they are here or not.</summary>
    [Alarm]
    internal static long EndShifts(Turn turn)
    {
        foreach (var mine in Mine.Held(turn).Where(mine => mine.End <= turn.Now))
            Finish(turn, mine);
        return Mine.Held(turn).Select(mine => mine.End).DefaultIfEmpty(long.MaxValue).Min();
    }

    private static void Finish(Turn turn, Mine mine)
    {
        if (turn.Find(mine.Holder) is { IsOfTheCast: false } holder)
        {
            // The last chest comes up in the moment in which the shift ends. They are the holder's own, however many he has opened today.
            Pay(holder, mine, "mine", mine.Chests(turn.Now + 1));
        }
        Leave(turn, mine);
    }

    private static void Leave(Turn turn, Mine mine)
    {
        var holder = mine.Holder;
        mine.Clear();
        if (turn.Find(holder) is { IsOfTheCast: false } player)
            TellOwn(player);
    }

    /// <summary>One road for all changes, so that the last one told is how it stands.</summary>
    private static void TellOwn(Player player) => player.TellOnline(NetCall.UPDATE_MY_MINE, Own(player));

    [Hears]
    private static void TellOwn(Player player, LineRestored _) => TellOwn(player);

    private static void Pay(
        Player player, Mine mine, string letter, IEnumerable<MineBox> chests, params IEnumerable<(string Name, string Value)> values)
    {
        var start = mine.Shift.GetLong("occupyStartTime");
        var minutes = Math.Max(0, player.Now - start) / Days.Minute;
        EarlyGrowth.Take(player, GrowthOf(mine), start, minutes * Days.Minute);
        CountMembers(player.Turn, mine.Area, mine.Page);
        var bonus = player.Settings.mineNumberAddition.OfMembers(mine.Shift.GetInt("members")) / 1000d;
        var dug = (int)(minutes * mine.Row.Productivity * (1 + bonus));
        var gains = chests.SelectMany(chest => chest.RewardInfo).Append(new() { Type = KnapsackType.Coin, Num = dug })
            .GroupBy(gain => gain.Type, (type, gains) => new RewardInfo { Type = type, Num = gains.Sum(gain => gain.Num) });
        Post.Send(player, letter, WithStudies(player, gains.Where(gain => gain.Num > 0)), [("mine", mine.Name), .. values]);
        player.Count(Collections);
    }

    private static string GrowthOf(Mine mine) => $"mine {mine.Area}";

    /// <summary>
    /// Guild mates who dig on one page lend each other a hand. All shifts are equally long, so whoever joins the others is alone at the
    /// end: what counts is how many they were at best.
    /// </summary>
    internal static void CountMembers(Turn turn, int area, int page)
    {
        var held = Mine.HeldOn(turn, area, page);
        foreach (var mine in held)
        {
            if (turn.Find(mine.Holder) is { IsOfTheCast: false } player && Guild.Of(player) is { } guild)
                mine.Shift["members"] = Math.Max(mine.Shift.GetInt("members"), held.Count(other => guild.Members.HasKey(other.Holder)));
        }
    }

    private static List<RewardInfo> WithStudies(Player player, IEnumerable<RewardInfo> gains) =>
        GuildStudies.Raise(player, societyTechnologyProp.coinBattleCoin, gains);

    private static void Show(Player player, Mine mine) => player.Tell(NetCall.UPDATE_CUR_MINE, mine.Describe());

    private static JsonValue Own(Player player) => List(Mine.HeldBy(player.Turn, player.Id));

    private static JsonValue List(IEnumerable<Mine> mines) => JsonValue.Array(mines.Select(mine => mine.Describe()));
}
