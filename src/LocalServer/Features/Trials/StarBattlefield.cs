/*
 * Leads a player through chapters of waves, each open once the one before is won. AskForFight
 * shows the line-up and notes the rule of the moment, Start holds the team to that noted rule, and
 * End records a victory and opens what comes next. State holds the present chapter, the day's rule
 * and a record per chapter with the waves won and the chests taken. NextWave, like the commands
 * that don't use it, goes through Enter first, which settles the weekly chest and begins a new day
 * when one is due.
 */
namespace Sixways.LocalServer;

/// <summary>The star battlefield: chapters of battles, won one after the other under a rule that changes every day.</summary>
public static class StarBattlefield
{
    /// <summary>
    /// The saved line-up goes by this name alone and so is shared by all waves; a battle's name
    /// adds chapter and wave.
    /// </summary>
    private const string Mode = "star";

    private static readonly Section State = new("starChapter", "{}")
    {
        Notify = Notify.Whole(NetCall.ON_UPDATE_STAR_BATTLEFIELD_INFO),
        DailyCounts = ["conditionRefreshCount"],
    };

    // Whoever lines up over midnight still fights under the rule that he has read.
    private static readonly Section RuleOfFight = new("starRuleOfFight", "0") { Notify = Notify.Private };

    [Command(NetProtocol.ON_LOAD_STAR_BATTLEFIELD_INFO)]
    private static void Load(Player player, Arguments args)
    {
        // Comes before the answer, so that the client gets today's rule and not yesterday's.
        Enter(player);
        player.Tell(NetCall.ON_LOAD_STAR_BATTLEFIELD_INFO, player[State].DeepCopy());
    }

    [Command(NetProtocol.ON_LOAD_STAR_BATTLEFIELD_EMBATILE)]
    private static void AskForFight(Player player, Arguments args)
    {
        player.Tell(NetCall.ON_LOAD_STAR_BATTLEFIELD_EMBATILE, JsonValue.Array(LineUp(player, NextWave(player))));
        // Has to follow NextWave, which may begin a new day and draw another rule. Read earlier,
        // this would note the old one.
        player[RuleOfFight] = player[State].GetInt("conditionId");
    }

    /// <summary>
    /// The rule is not looked at here; a team that breaks it can be saved, but Start refuses it.
    /// </summary>
    [Command(NetProtocol.ON_STAR_BATTLEFIELD_EMBATTLE)]
    private static void SaveLineUp(Player player, Arguments args) =>
        TowerBattles.SaveLineUp(player, Mode, args.Ints("teamInfo"), NextWave(player).Tower.Count);

    [Command(NetProtocol.ON_STAR_BATTLEFIELD_BATTLE)]
    private static void Start(Player player, Arguments args)
    {
        var wave = NextWave(player);
        var team = LineUp(player, wave).Where(hero => hero != 0).ToList();
        // Without a rule the left side is null, which is not false, so any team may fight.
        Refusal.Unless(RuleFor(player)?.IsKept(team) != false, Refused.BadArguments);
        TowerBattles.Begin(player, NameOf(wave), team);
    }

    [Command(NetProtocol.ON_SUBMIT_STAR_BATTLEFIELD_RESULT)]
    private static void End(Player player, Arguments args)
    {
        // The wave must be fetched before the victory is recorded, because the number of waves won
        // decides which one is next. Its name has to match the one that Start gave the battle.
        var (wave, isWin) = (NextWave(player), args.Int("isWin", 0, 1));
        TowerBattles.End(player, args, NameOf(wave));
        if (isWin == 1)
        {
            // This moves the player on: NextWave uses the length of this list as its index.
            Record(player, wave.ChapterId)["waves"].Add(wave.Id);
            player.Give(wave.RewardInfo);
            OpenNext(player);
        }
        player.Tell(NetCall.ON_STAR_BATTLEFIELD_BATTLE_RESULT, new JsonValue
        {
            ["isWin"] = isWin,
            ["rewardInfo"] = isWin == 1 ? Json.Items(wave.RewardInfo) : JsonValue.Array(),
        });
    }

    [Command(NetProtocol.ON_STAR_BATTLEFIELD_REFRESH_CONDITION)]
    private static void ChangeCondition(Player player, Arguments args)
    {
        Enter(player);
        var made = player[State].GetInt("conditionRefreshCount");
        Refusal.If(made >= player.Settings.starConditionRefreshMaxCount, Refused.NoneLeftToday);
        // The count of changes made today is the index of the price: the first change pays the
        // first price, and those beyond the list pay the last.
        player.Spend(KnapsackType.Diamond, player.Settings.starConditionRefreshCost.AtOrLast(made));
        player[State]["conditionRefreshCount"] = made + 1;
        // A fight already being prepared keeps its rule, since RuleOfFight changes only when the
        // client asks for the line-up again.
        DrawCondition(player);
    }

    /// <summary>A chapter's chest; the last one fills again every week.</summary>
    [Command(NetProtocol.ON_STAR_BATTLEFIELD_GET_PASS_REWARD)]
    private static void TakeChest(Player player, Arguments args)
    {
        Enter(player);
        var row = player.Tables.Load<GameConfigStarChapter>().Root.FirstOrDefault(row => row.ChapterId == args.Int("chapterId"))
            ?? throw new Refusal(Refused.BadArguments);
        var record = player[State]["chapterInfo"].Find("chapterId", row.ChapterId) ?? throw new Refusal(Refused.TooFewStars);
        Refusal.Unless(IsPassed(player, record), Refused.TooFewStars);
        var isFirst = record.GetInt("recvChapter") == 0;
        // The first reward is taken once. After that recvChapter is 1, and only a repeat that
        // FillLastChest has allowed and that is not yet taken gets through.
        Refusal.Unless(isFirst || (record.GetInt("canRecvRepeat") == 1 && record.GetInt("recvRepeat") == 0), Refused.AlreadyClaimed);
        record[isFirst ? "recvChapter" : "recvRepeat"] = 1;
        player.Give(isFirst ? row.ChapterReward : row.RepeatReward, shown: true);
    }

    /// <summary>To one battle of a chapter, as if all before it had been won.</summary>
    [Command(NetProtocol.CONSOLE_STAR_BATTLEFIELD_JUMP)]
    private static void Jump(Player player, Arguments args)
    {
        DeveloperConsole.Require(player);
        Enter(player);
        var (chapter, wave) = (args.Int("chapterId"), args.Int("waveId"));
        Refusal.Unless(WavesOf(player, chapter).Exists(row => row.Id == wave), Refused.BadArguments);
        // Every chapter is rewritten, later ones to no victories. A jump to wave 203 of chapter 2
        // leaves chapter 1 fully won, chapter 2 won for ids below 203, and chapter 3 empty. Chests
        // already taken stay taken.
        foreach (var row in player.Tables.Load<GameConfigStarChapter>().Root)
        {
            var won = WavesOf(player, row.ChapterId)
                .Where(other => row.ChapterId < chapter || (row.ChapterId == chapter && other.Id < wave));
            Record(player, row.ChapterId)["waves"] = JsonValue.Array(won.Select(other => other.Id));
        }
        OpenNext(player);
    }

    [Counts(52)]
    private static long BattlesPassed(Player player) => player[State]["chapterInfo"].Sum(record => record["waves"].GetLength());

    /// <summary>For whoever has been here before, though he may not look in this week.</summary>
    [Hears]
    private static void FillLastChest(Player player, NewDay _)
    {
        // Enter sets refreshTime on the first visit, so its absence means that the player has
        // never been here.
        if (player[State].HasKey("refreshTime"))
            FillLastChest(player);
    }

    /// <summary>Fills it once a week. What was still in it comes by letter.</summary>
    private static void FillLastChest(Player player)
    {
        int? week = player[State].HasKey("week") ? Periods.Numbers(player).ReadWeek(player[State].GetLong("week")) : null;
        var isNewWeek = Periods.BeginWeek(player, "star battlefield", before: week);
        // The last row of the table counts as the last chapter, so the order of the rows matters.
        var chapter = player.Tables.Load<GameConfigStarChapter>().Root[^1];
        if (!isNewWeek || player[State]["chapterInfo"].Find("chapterId", chapter.ChapterId) is not { } record)
            return;
        // Must happen before the flags are set anew, or the unclaimed reward would be lost.
        if (record.GetInt("canRecvRepeat") == 1 && record.GetInt("recvRepeat") == 0)
            player.GiveByLetter(() => player.Give(chapter.RepeatReward));
        (record["canRecvRepeat"], record["recvRepeat"]) = (IsPassed(player, record) ? 1 : 0, 0);
    }

    /// <summary>Begins a day, with another rule.</summary>
    private static void Enter(Player player)
    {
        player.RequireOpen(WndType.StarBattlefield);
        // Stands before the early return below, so that the week is checked at every visit and not
        // just at the first of a day.
        FillLastChest(player);
        var state = player[State];
        state.EnsureArray("chapterInfo");
        // Still the same day. On the first visit there is no time yet, which reads as 0, and a day
        // begins.
        if (state.GetLong("refreshTime") > player.Now)
            return;
        state["refreshTime"] = player.Turn.StartOfDay(player.Now) + Days.Day;
        DrawCondition(player);
        // Needed on the first visit too: it sets the present chapter, which NextWave reads.
        OpenNext(player);
    }

    private static void DrawCondition(Player player)
    {
        var heroes = player[Roster.Heroes].Select(hero => hero.GetInt("heroId")).ToList();
        var rows = player.Tables.Load<GameConfigStarChapterCondition>().Root;
        var before = player[State].GetInt("conditionId");
        // The present rule is left out, so that a change is a real one, and so are rules that the
        // player's heroes could not keep.
        var fitting = rows.Where(row => row.Id != before && Condition(player, row).CanBeKeptBy(heroes)).ToList();
        // 0 when no rule fits. RuleFor then finds no row, as long as none has that id, and the
        // fight is free.
        player[State]["conditionId"] = fitting.DrawByWeight(row => row.Weight, player.Random.Next)?.Id ?? 0;
    }

    private static StarCondition Condition(Player player, StarChapterConditionEntity row) =>
        new(row, player.Tables.Lookup<HeroGrowth>().Heroes.GetValueOrDefault);

    /// <summary>
    /// Reads the rule noted for the fight, not the one in State, which may have changed since.
    /// </summary>
    private static StarCondition? RuleFor(Player player) =>
        player.Tables.Load<GameConfigStarChapterCondition>().Root.FirstOrDefault(row => row.Id == player[RuleOfFight].GetInt()) is { } row
            ? Condition(player, row)
            : null;

    private static List<StarChapterWaveEntity> WavesOf(Player player, int chapter) =>
        [.. player.Tables.Load<GameConfigStarChapterWave>().Root.Where(row => row.ChapterId == chapter)];

    /// <summary>
    /// Compares numbers only, not ids, so a chapter without waves counts as passed.
    /// </summary>
    private static bool IsPassed(Player player, JsonValue record) =>
        record["waves"].GetLength() >= WavesOf(player, record.GetInt("chapterId")).Count;

    /// <summary>The first chapter that is not passed becomes the present one; after the last, that stays.</summary>
    private static void OpenNext(Player player)
    {
        var chapters = player.Tables.Load<GameConfigStarChapter>().Root.Select(row => row.ChapterId).ToList();
        // Stops at the first chapter not passed. Looking at a chapter creates its record, so later
        // chapters get none from here.
        var next = chapters.FirstOrDefault(chapter => !IsPassed(player, Record(player, chapter)), chapters[^1]);
        player[State]["currChapterId"] = next;
    }

    private static JsonValue Record(Player player, int chapter)
    {
        if (player[State]["chapterInfo"].Find("chapterId", chapter) is { } known)
            return known;
        player[State]["chapterInfo"].Add(new JsonValue
        {
            ["chapterId"] = chapter,
            ["waves"] = JsonValue.Array(),
            ["recvChapter"] = 0,
            ["recvRepeat"] = 0,
            ["canRecvRepeat"] = 0,
        });
        // Looked up again after adding, so that the caller gets the record held in State and can
        // change it.
        return player[State]["chapterInfo"].Find("chapterId", chapter)!;
    }

    private static StarChapterWaveEntity NextWave(Player player)
    {
        Enter(player);
        var chapter = player[State].GetInt("currChapterId");
        // With three waves won, index 3 is the fourth wave. When the last chapter is passed there
        // is no such row, and the fight is refused.
        return WavesOf(player, chapter).ElementAtOrDefault(Record(player, chapter)["waves"].GetLength())
            ?? throw new Refusal(Refused.NotOpen);
    }

    private static List<int> LineUp(Player player, StarChapterWaveEntity wave) => TowerBattles.LineUp(player, Mode, wave.Tower.Count);

    /// <summary>
    /// Wave 5 of chapter 2 gives "star 2 5". Start and End both build the name here, so that End
    /// finds the battle that Start began.
    /// </summary>
    private static string NameOf(StarChapterWaveEntity wave) => $"{Mode} {wave.ChapterId} {wave.Id}";
}
