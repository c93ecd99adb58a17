/*
 * Keeps one progress record per opened token and, apart from it, the lists of what was taken and
 * bought. Reckon opens the records and refreshes their numbers; it runs at login, on loading,
 * after a purchase and after commands other than the heartbeat, so the handlers can refuse a token
 * without a record as not open. Steps are taken grade by grade: the last free step of the current
 * grade raises it, which in turn opens the next grade's steps and its luxury edition for sale.
 */
namespace Sixways.LocalServer;

/// <summary>
/// Three roads of gifts for what one does anyway: daily quests, the Time Temple, the Star Atlas. Each grade has a luxury edition to buy,
/// and all luxury editions sold on this server bring gifts for their owners.
/// </summary>
public static class WarTokens
{
    /// <summary>
    /// Token numbers as the tables and the records use them. They decide where currValue comes
    /// from: points added by CountPoints for quests, values read in Reckon for the other two.
    /// </summary>
    private const int OfQuests = 1, OfCamps = 2, OfStars = 3;
    private const int SoldAtFirst = 3;

    /// <summary>
    /// Shared by the whole server, with the token number as key and the editions sold as value.
    /// </summary>
    private const string SoldByPlayers = "warTokensSold";

    /// <summary>
    /// The lists hold different kinds of number: ids of steps, order types of the grades bought,
    /// and ids of the gifts for server-wide sales.
    /// </summary>
    private static readonly Section Taken = new("warTokenInfo", """{"recvItems":[],"boughtItems":[],"recvWelfareItems":[]}""")
    {
        Notify = Notify.Whole(NetCall.ON_UPDATE_WAR_TOKEN_INFO),
    };

    /// <summary>A record for each token that has opened.</summary>
    private static readonly Section Progress = new("warTokens", "[]") { Notify = Notify.Whole(NetCall.ON_WAR_TOKEN_INFO) };

    [Command(NetProtocol.ON_LOAD_WAR_TOKEN_INFO)]
    private static void Load(Player player, Arguments args)
    {
        Reckon(player);
        player.Tell(NetCall.ON_WAR_TOKEN_INFO, player[Progress]);
    }

    [Command(NetProtocol.ON_GET_WAR_TOKEN_REWARD)]
    private static void Take(Player player, Arguments args)
    {
        var step = player.Tables.Load<GameConfigWarToken>().Root.FirstOrDefault(row => row.Id == args.Int("id"));
        // An unknown id ends here as a bad argument, and a token not yet opened is refused by
        // Owned.
        var token = Owned(player, step?.Type ?? throw new Refusal(Refused.BadArguments));
        Refusal.If(step.Grade > token.GetInt("grade"), Refused.NotOpen);
        // Luxury steps need the edition of their own grade; having bought another grade doesn't
        // help.
        Refusal.Unless(step.Edition == (int)WarTokenType.Normal || IsBought(player, GradeRow(player, step.Type, step.Grade)),
            Refused.NotOwned);
        Refusal.If(player[Taken]["recvItems"].Contains(step.Id), Refused.AlreadyClaimed);
        Refusal.If(token.GetLong("currValue") < step.Target, Refused.NotFinished);
        player[Taken]["recvItems"].Add(step.Id);
        player.Give(step.RewardInfo, shown: true);
        // Runs after the step is noted, so that HasAllFreeSteps counts it too. Taking up a step of
        // an earlier grade moves nothing, and the last grade stays because no row follows it.
        if (step.Grade == token.GetInt("grade") && HasAllFreeSteps(player, step) && GradeRow(player, step.Type, step.Grade + 1) != null)
            token["grade"] = step.Grade + 1;
    }

    [Command(NetProtocol.ON_GET_WAR_TOKEN_WELFARE_REWARD)]
    private static void TakeOfTheServer(Player player, Arguments args)
    {
        var gift = player.Tables.Load<GameConfigWarTokenWelfare>().Root.FirstOrDefault(row => row.Id == args.Int("id"));
        var token = Owned(player, gift?.TokenId ?? throw new Refusal(Refused.BadArguments));
        // Here an edition of any grade of the token will do, unlike for the steps.
        Refusal.Unless(player.Tables.Load<GameConfigWarTokenGrade>().Root.Any(row => row.TokenId == gift.TokenId && IsBought(player, row)),
            Refused.NotOwned);
        Refusal.If(player[Taken]["recvWelfareItems"].Contains(gift.Id), Refused.AlreadyClaimed);
        Refusal.If(token.GetLong("boughtCount") < gift.Target, Refused.NotFinished);
        player[Taken]["recvWelfareItems"].Add(gift.Id);
        player.Give(gift.RewardInfo, shown: true);
    }

    /// <summary>
    /// Luxury steps are left out, so the grade also rises for those who bought nothing.
    /// </summary>
    private static bool HasAllFreeSteps(Player player, WarTokenEntity taken) => player.Tables.Load<GameConfigWarToken>().Root
        .Where(row => (row.Type, row.Grade, row.Edition) == (taken.Type, taken.Grade, (int)WarTokenType.Normal))
        .All(row => player[Taken]["recvItems"].Contains(row.Id));

    [Hears]
    private static void Refuse(Player player, Ordering ordering)
    {
        // Products that match no grade row belong to other features and pass untouched.
        if (GradeRow(player, ordering.Product) is not { } grade)
            return;
        Refusal.If(grade.Grade > Owned(player, grade.TokenId).GetInt("grade"), Refused.NotOpen);
        Refusal.If(IsBought(player, grade), Refused.AlreadyClaimed);
    }

    [Hears]
    private static void Buy(Player player, Purchased purchase)
    {
        // A grade already bought is passed over, so it enters the list and the shared count only
        // once.
        if (GradeRow(player, purchase.Product) is not { } grade || IsBought(player, grade))
            return;
        player[Taken]["boughtItems"].Add(grade.OrderType);
        var sold = player.Turn.Shared(SoldByPlayers);
        sold[$"{grade.TokenId}"] = sold.GetInt($"{grade.TokenId}") + 1;
        // Lets the buyer see the new count at once; other players get it at their own next Reckon.
        Reckon(player);
    }

    private static bool IsBought(Player player, WarTokenGradeEntity? grade) =>
        grade != null && player[Taken]["boughtItems"].Contains(grade.OrderType);

    private static WarTokenGradeEntity? GradeRow(Player player, int token, int grade) =>
        player.Tables.Load<GameConfigWarTokenGrade>().Root.FirstOrDefault(row => row.TokenId == token && row.Grade == grade);

    /// <summary>
    /// Matches by product type, which is the same number that boughtItems keeps.
    /// </summary>
    private static WarTokenGradeEntity? GradeRow(Player player, Product product) =>
        player.Tables.Load<GameConfigWarTokenGrade>().Root.FirstOrDefault(row => row.OrderType == product.Type);

    private static JsonValue Owned(Player player, int token) =>
        player[Progress].Find("warTokenId", token) ?? throw new Refusal(Refused.NotOpen);

    [Hears]
    private static void CountPoints(Player player, DailyPointsEarned earned)
    {
        // Points earned before the token has a record are not counted.
        if (player[Progress].Find("warTokenId", OfQuests) is { } token)
            token["currValue"] = token.GetLong("currValue") + earned.Points;
    }

    [Hears]
    private static void Begin(Player player, LoggingIn _) => Reckon(player);

    [Hears(Order = 95)]
    private static void Follow(Player player, CommandDone command)
    {
        // Other commands may have changed the level, the waves or the stars, so the numbers are
        // read again.
        if (command.Code != NetProtocol.HEART)
            Reckon(player);
    }

    /// <summary>Opens the tokens whose level is reached, and brings their numbers up to date.</summary>
    private static void Reckon(Player player)
    {
        // The table has a row per grade, so a token would otherwise come up several times.
        foreach (var token in player.Tables.Load<GameConfigWarTokenGrade>().Root.Select(row => row.TokenId).Distinct())
        {
            if (player[Progress].Find("warTokenId", token) is not { } record)
            {
                if (!player.HasOpen(WelfareRows.FunctionOf(token)))
                    continue;
                record = new JsonValue { ["warTokenId"] = token, ["currValue"] = 0, ["grade"] = 1 };
                player[Progress].Add(record);
            }
            // With Today at 5 and 2 sold to players this gives 3 + 5 + 2 = 10, so the count also
            // grows with the days.
            Set(record, "boughtCount", SoldAtFirst + player.Turn.Today + player.Turn.Shared(SoldByPlayers).GetLong($"{token}"));
            // Waves are taken over as they are, while stars keep their highest value: 40 stays 40
            // if the atlas later gives 25. Quest points are left alone, as CountPoints adds to
            // them.
            if (token == OfCamps)
                Set(record, "currValue", CampTrials.WavesPassed(player));
            else if (token == OfStars)
                Set(record, "currValue", Math.Max(record.GetLong("currValue"), StarAtlas.PointsIn(player)));
        }
    }

    /// <summary>
    /// Writes only a changed value: Reckon runs very often, and Progress is set to notify as a
    /// whole.
    /// </summary>
    private static void Set(JsonValue record, string member, long value)
    {
        if (record.GetLong(member) != value)
            record[member] = value;
    }
}
