namespace Sixways.LocalServer;

/// <summary>
/// The arena's star of the day: a camp whose heroes are to win there. Once they have, the star helps all heroes of the player in the arena
/// until midnight. It can be shared with one friend, which pays a little more.
/// </summary>
public static class StarTask
{
    private const int CountsVictories = 2, MostApplicants = 3, SoonestAnswer = 5, LatestAnswer = 40, ApplicationMessage = 20;
    private const string Applies = "applies", Offers = "offers";

    /// <summary>Empty until the player first comes to the arena on a day.</summary>
    private static readonly Section Star = new("starBuffInfo", "{}") { Daily = true };
    private static readonly Section SharedAt = new("starBuffShareTime", "0");

    /// <summary>The ids of friends who want to share the star.</summary>
    private static readonly Section Applicants = new("starApplicants", "[]") { Notify = Notify.Private, Daily = true };

    /// <summary>Only camps of which the player has enough heroes are asked for.</summary>
    internal static void Deal(Player player)
    {
        if (player[Star].GetLength() > 0 || player.IsOfTheCast)
            return;
        var rows = Rows(player.Tables).Where(row => HasHeroesFor(player, row)).ToList();
        if (rows.DrawByWeight(row => row.Rate, player.Random.Next) is not { } star)
            return;
        player[Star] = Document(player, star);
        // One of the friends who are here has a star to share, too.
        if (Friends.Named(player, Friends.All).Find(friend =>
            People.Find(friend.Id)?.IsHere(player.Turn) == true && ReasonAgainst(player, StarOf(friend)) == 0) is { } friend)
            Plan(player, friend, Offers);
    }

    /// <summary>A fight of the arena is over.</summary>
    /// <param name="camps">Those of the player's heroes in it.</param>
    internal static void Count(Player player, IEnumerable<int> camps, bool isWin)
    {
        if (RowOf(player) is not { } row || (!isWin && row.TaskType == CountsVictories)
            || camps.Count(camp => camp == row.Camp) < row.HeroCount)
            return;
        player[Star]["schedule"] = player[Star].GetInt("schedule") + 1;
    }

    /// <summary>What a finished task does for the player's heroes.</summary>
    internal static JsonValue Help(Player player, JsonValue team)
    {
        if (RowOf(player) is not { } row || !IsDone(player, row))
            return team;
        foreach (var hero in team["teamHeros"])
        {
            var attributes = new AttributeSet();
            foreach (var attribute in hero["battleProp"])
                attributes.Add((AttributeType)attribute.GetInt("attr"), attribute.GetDouble("value"));
            Roster.WriteAttributes(hero, attributes.Add(row.BattleProp).Settled(), hero.GetInt("battleSword"));
        }
        return team;
    }

    private static IEnumerable<StarBuffEntity> Rows(PackagedTables tables) => tables.Load<GameConfigStarBuff>().Root;

    private static StarBuffEntity? RowOf(Player player) => RowOf(player.Tables, player[Star]);

    private static StarBuffEntity? RowOf(PackagedTables tables, JsonValue star) =>
        Rows(tables).FirstOrDefault(row => row.Camp == star.GetInt("camp") && row.Quality == star.GetInt("quality"));

    private static bool IsDone(Player player, StarBuffEntity row) => player[Star].GetInt("schedule") >= row.WinCount;

    private static bool HasHeroesFor(Player player, StarBuffEntity row)
    {
        var heroes = player.Tables.Lookup<HeroGrowth>().Heroes;
        return player[Roster.Heroes].Count(hero => heroes[hero.GetInt("heroId")].Camp == row.Camp) >= row.HeroCount;
    }

    /// <summary>
    /// Why a friend's star can't take the place of the player's own: a finished one is earned, with its reward and its help.
    /// </summary>
    /// <returns>0 when it can.</returns>
    private static int ReasonAgainst(Player player, JsonValue star) =>
        RowOf(player) is { } own && IsDone(player, own) ? Refused.StarFinished
        : RowOf(player.Tables, star) is { } row && HasHeroesFor(player, row) ? 0
        : Refused.StarLacksHeroes;

    private static bool IsShared(Player player) => player[Star].HasKey("shareTo");

    private static JsonValue Document(Player creator, StarBuffEntity row) => new()
    {
        ["buffId"] = $"{creator.Id}.{creator.Turn.Today}",
        ["creator"] = PlayerCards.Summary(creator),
        ["camp"] = row.Camp,
        ["quality"] = row.Quality,
        ["schedule"] = 0,
        ["rewardPlayers"] = JsonValue.Array(),
    };

    /// <summary>The star of anybody today; the others' are the same whenever one asks.</summary>
    private static JsonValue StarOf(Player player)
    {
        if (!player.IsOfTheCast)
            return player[Star];
        var rows = Rows(player.Tables).ToList();
        return Document(player, rows[(int)((People.Find(player.Id)!.Place * 7 + player.Turn.Today) % rows.Count)]);
    }

    /// <summary>Without names the star is offered to all friends; with names their wish to share it is declined.</summary>
    [Command(NetProtocol.ON_STARS_TASK_SHARE)]
    private static void Share(Player player, Arguments args)
    {
        if (args.Has("friends"))
        {
            var declined = args.Texts("friends");
            Refusal.Unless(declined.Count > 0 && declined.TrueForAll(id => player[Applicants].Contains(id)), Refused.BadArguments);
            player[Applicants].RemoveAll(id => declined.Contains(id.GetString()));
            return;
        }
        var row = RowOf(player) ?? throw new Refusal(Refused.NotOpen);
        Refusal.If(IsShared(player) || IsDone(player, row), Refused.AlreadyClaimed);
        Refusal.If(player.Now < player[SharedAt].GetLong() + player.Settings.starBuffShareCdTime, Refused.NotOpen);
        player[SharedAt] = player.Now;
        var friends = Friends.Named(player, Friends.All);
        Chat.OfferStar(player, friends.Where(friend => !friend.IsOfTheCast && ReasonAgainst(friend, player[Star]) == 0), player[Star]);
        foreach (var friend in friends.Where(friend => friend.IsOfTheCast).OrderBy(_ => player.Random.Next()).Take(MostApplicants))
            Plan(player, friend, Applies);
    }

    [Command(NetProtocol.ON_STARS_TASK_SHARE_APPLY_MEMBER_LOAD)]
    private static void TellApplicants(Player player, Arguments args) => player.Tell(
        NetCall.ON_STARS_SHEAR_LOAD_MEMBER, JsonValue.Array(Friends.Named(player, Applicants).Select(friend => PlayerCards.Summary(friend)
            .Add("battleArray", JsonValue.Array(CampTeams.Of(friend, PvpPlayId.Arena)[0]["teamHeros"].Select(PlayerCards.Known))))));

    [Command(NetProtocol.ON_STARS_TASK_SHARE_APPLY_MEMBER)]
    private static void Agree(Player player, Arguments args)
    {
        var friend = Friends.Named(player, Applicants).Find(friend => friend.Id == args.Text("targetGpId"));
        Refusal.If(friend == null || IsShared(player), Refused.BadArguments);
        player[Star]["shareTo"] = PlayerCards.Summary(friend);
        player[Applicants] = JsonValue.Array();
        if (!friend.IsOfTheCast && !IsShared(friend) && ReasonAgainst(friend, player[Star]) == 0)
            Take(friend, player[Star]);
    }

    /// <summary>
    /// A friend's star takes the place of one's own that is not finished. One of the others agrees at once; a player is asked.
    /// </summary>
    [Command(NetProtocol.ON_STARS_TASK_SHARE_ACCEPT)]
    private static void Accept(Player player, Arguments args)
    {
        var star = args.Text("taskId");
        var friend = Friends.Named(player, Friends.All).Find(friend => StarOf(friend).GetString("buffId") == star);
        Refusal.If(friend == null || IsShared(player), Refused.BadArguments);
        if (ReasonAgainst(player, StarOf(friend)) is > 0 and var reason)
            throw new Refusal(reason);
        if (friend.IsOfTheCast)
            Take(player, StarOf(friend));
        else
            Apply(friend, player);
    }

    [Command(NetProtocol.ON_STARS_TASK_SHARE_REWARD)]
    private static void TakeReward(Player player, Arguments args)
    {
        var row = RowOf(player) ?? throw new Refusal(Refused.BadArguments);
        Refusal.Unless(IsDone(player, row), Refused.NotOpen);
        Refusal.If(player[Star]["rewardPlayers"].Contains(player.Id), Refused.AlreadyClaimed);
        Pay(player, row);
    }

    [Hears]
    private static void TakeWhatIsLeft(Player player, DayOver _)
    {
        if (RowOf(player) is { } row && IsDone(player, row) && !player[Star]["rewardPlayers"].Contains(player.Id))
            Pay(player, row);
    }

    private static void Pay(Player player, StarBuffEntity row)
    {
        player[Star]["rewardPlayers"].Add(player.Id);
        var share = IsShared(player) ? 1 + player.Settings.shareStarBuffExtraReward : 1;
        player.Give(row.RewardInfo.Select(item =>
            new RewardInfo { Type = item.Type, Num = (int)Math.Ceiling(Math.Round(item.Num * share, 3)) }), shown: true);
    }

    private static void Take(Player player, JsonValue star)
    {
        var taken = star.DeepCopy();
        (taken["schedule"], taken["rewardPlayers"], taken["shareTo"]) = (0, JsonValue.Array(), PlayerCards.Summary(player));
        player[Star] = taken;
    }

    /// <summary>
    /// Whoever was not answered applies again, for the client opens its list only when somebody does. A player who is away is told later.
    /// </summary>
    private static void Apply(Player player, Player friend)
    {
        if (IsShared(player))
            return;
        if (!player[Applicants].Contains(friend.Id))
            player[Applicants].Add(friend.Id);
        player.Tell(NetCall.ON_SYNC_MESSAGE, JsonValue.Array(PlayerCards.Summary(friend).Add("type", ApplicationMessage)));
    }

    private static JsonValue Planned(Turn turn) => turn.Shared("stars").EnsureArray("planned");

    private static void Plan(Player player, Player friend, string deed)
    {
        var at = player.Now + player.Random.Next(SoonestAnswer, LatestAnswer);
        Planned(player.Turn).Add(new JsonValue { ["to"] = player.Id, ["who"] = friend.Id, ["does"] = deed, ["at"] = at });
        player.Turn.Wake(Act, at);
    }

    [Alarm(MakesUp = Days.Hour)]
    private static long Act(Turn turn)
    {
        var planned = Planned(turn);
        foreach (var deed in planned.Where(deed => deed.GetLong("at") <= turn.Now).ToList())
        {
            planned.RemoveAll(other => ReferenceEquals(other, deed));
            var (player, friend) = (turn.Find(deed.GetString("to"))!, turn.Find(deed.GetString("who"))!);
            if (deed.GetString("does") == Applies)
                Apply(player, friend);
            else
                Chat.OfferStar(friend, [player], StarOf(friend));
        }
        return planned.Select(deed => deed.GetLong("at")).DefaultIfEmpty(long.MaxValue).Min();
    }
}
