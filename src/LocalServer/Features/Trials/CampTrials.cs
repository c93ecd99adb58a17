/*
 * Takes a player through the waves of the day's house and, beside that, through lessons that pay a
 * reward at once. The date handler chooses the house by the day, sees that each house has a
 * progress record and draws a first lesson. The battle command builds the enemy from the house's
 * current wave and sends house and wave along with the battle; the handler for its end reads them
 * back and moves the progress on. Plain waves pay there, while a master's reward waits until the
 * box is opened.
 */
namespace Sixways.LocalServer;

/// <summary>
/// The time temple: three houses, of which one is open on each day, with sixty waves each, and hours with heroes besides.
/// </summary>
public static class CampTrials
{
    private const double MasterStrength = 1.1;

    // Three in front, three behind.
    private static readonly int[] Seats = [0, 5, 10, 1, 6, 11];

    private static readonly Section State = new("timeTempleInfo", """{"currTrial":0,"trialInfo":[]}""");
    private static readonly Section PassedToday = new("timeTemplePassedWave", "0") { Daily = true };
    private static readonly Section Lessons =
        new("timeCultivationInfo", """{"id":0,"refreshCount":0,"cultivationCount":0}""") { Daily = true };

    /// <summary>
    /// Adds up the progress of all houses: 12, 7 and 0 passed waves count as 19.
    /// </summary>
    [Counts(53)]
    public static long WavesPassed(Player player) => player.IsOfTheCast
        ? Cast.Reached(player, "temple")
        : player[State]["trialInfo"].Sum(house => house.GetLong("passedWave"));

    [Command(NetProtocol.ON_BATTLE_TIME_TEMPLE)]
    private static void Begin(Player player, Arguments args)
    {
        player.RequireOpen(WndType.TimeTemple);
        // Only a win raises this count, in End, so a lost battle does not use up one of the day's
        // battles.
        Refusal.If(player[PassedToday].GetInt() >= player.Settings.timeTempleMaxBattleCount, Refused.NoneLeftToday);
        var house = OpenHouse(player);
        // After the last wave is won, currWave points past the table, no row is found and the
        // battle is refused.
        var wave = Wave(player, house, house.GetInt("currWave")) ?? throw new Refusal(Refused.NotOpen);
        var document = CampBattles.Document(
            player.Turn, PvpPlayId.CampTrial, CampTeams.Of(player, PvpPlayId.CampTrial), [EnemyOf(player, wave)]);
        CampBattles.Begin(player, document, new JsonValue { ["house"] = wave.TrialType, ["wave"] = wave.Id });
    }

    public static JsonValue EnemyOf(Player player, TimeTempleWaveEntity wave)
    {
        var strength = Strength.Of(player.Turn, "trial", wave.Id);
        // The same wave always gets the same seed: wave 15 of house 2 gives 2015. Houses share no
        // seeds as long as wave ids stay below 1000.
        var seed = wave.TrialType * 1000 + wave.Id;
        // A master's factor is raised by a tenth, so 2.0 becomes 2.2. Zip stops at the shorter
        // list, so at most six enemies are seated, the first three in front.
        return Opponents.Make(
            player.Turn, seed, wave.IsBoss > 0 ? strength with { Factor = strength.Factor * MasterStrength } : strength,
            Seats.Zip(wave.Enemy));
    }

    [Hears]
    private static void End(Player player, CampBattleEnded battle)
    {
        if (battle.Play != PvpPlayId.CampTrial || !battle.IsWin)
            return;
        var (house, wave) = (House(player, battle.About.GetInt("house")), battle.About.GetInt("wave"));
        // A result for a wave that is no longer the current one is dropped, so that a wave neither
        // pays twice nor sets the progress back.
        if (house.GetInt("currWave") != wave)
            return;
        (house["passedWave"], house["currWave"]) = (wave, wave + 1);
        player.Add(PassedToday);
        if (Wave(player, house, wave) is { IsBoss: 0 } row)
            player.Give(row.RewardInfo);
    }

    /// <summary>Every fifth wave has a master, and his gifts wait in the box.</summary>
    [Command(NetProtocol.ON_RECEIVE_TIME_TEMPLE_REWARD)]
    private static void OpenBox(Player player, Arguments args)
    {
        player.RequireOpen(WndType.TimeTemple);
        var house = OpenHouse(player);
        var master = Waves(player, house).FirstOrDefault(wave => wave.IsBoss > 0 && wave.Id > house.GetInt("receivedWave"));
        // With no master left the comparison is against null and therefore false, which refuses
        // too. With masters at 5 and 10, receivedWave 5 and passedWave 9, the box stays shut until
        // wave 10 is won.
        Refusal.Unless(master?.Id <= house.GetInt("passedWave"), Refused.NotOpen);
        house["receivedWave"] = master!.Id;
        player.Give(master.RewardInfo, shown: true);
    }

    /// <summary>The first other lesson of a day is free.</summary>
    [Command(NetProtocol.ON_TIME_TRIAL_REFRESH)]
    private static void ChangeLesson(Player player, Arguments args)
    {
        player.RequireOpen(WndType.TimeTemple);
        var (lessons, settings) = (player[Lessons], player.Settings);
        var made = lessons.GetInt("refreshCount");
        Refusal.If(made >= settings.timeCultivationDailyRefreshCount, Refused.NoneLeftToday);
        Refusal.If(lessons.GetInt("cultivationCount") >= settings.timeCultivationMaxCount, Refused.NoneLeftToday);
        // The price is looked up by the changes already made: the first costs nothing, the second
        // reads index 1.
        if (made > 0)
            player.Spend(KnapsackType.Diamond, settings.timeCultivationRefreshCostMoney.AtOrLast(made));
        lessons["refreshCount"] = made + 1;
        DrawLesson(player);
    }

    [Command(NetProtocol.ON_TIME_TRIAL)]
    private static void Learn(Player player, Arguments args)
    {
        player.RequireOpen(WndType.TimeTemple);
        var lessons = player[Lessons];
        Refusal.If(lessons.GetInt("cultivationCount") >= player.Settings.timeCultivationMaxCount, Refused.NoneLeftToday);
        // The reward must be given before DrawLesson replaces the id that it is looked up by.
        player.Give(LessonRows(player).First(row => row.Id == lessons.GetInt("id")).RewardInfo, shown: true);
        lessons["cultivationCount"] = lessons.GetInt("cultivationCount") + 1;
        DrawLesson(player);
    }

    /// <summary>The houses open by turns.</summary>
    [Hears]
    private static void Begin(Player player, TellingDate _)
    {
        var houses = player.Tables.Load<GameConfigTimeTemple>().Root;
        // Days are counted through and wrapped by the number of houses: with three, day 20000
        // leaves 2 and opens the third row.
        var day = player.Turn.StartOfDay(player.Now) / Days.Day;
        player[State]["currTrial"] = houses[(int)(day % houses.Count)].Id;
        foreach (var house in houses)
            House(player, house.Id);
        // Id 0 means that no lesson is drawn yet; one that is already there stays.
        if (player[Lessons].GetInt("id") == 0)
            DrawLesson(player);
    }

    private static void DrawLesson(Player player)
    {
        // The current lesson is left out, so a draw always brings a different one; the table needs
        // at least one other row.
        var others = LessonRows(player).Where(row => row.Id != player[Lessons].GetInt("id")).ToList();
        player[Lessons]["id"] = others.DrawByWeight(row => row.Weight, player.Random.Next)!.Id;
    }

    /// <summary>The wave of today's house that is fought next.</summary>
    [Console("setTimeWave", "waveId")]
    private static void GoTo(Player player, Arguments args)
    {
        var (house, wave) = (OpenHouse(player), args.Int("waveId"));
        // Only a wave that the house has is accepted. Going to 21 sets passedWave to 20;
        // receivedWave stays, so boxes already opened do not open again.
        Refusal.If(Wave(player, house, wave) is null, Refused.BadArguments);
        (house["currWave"], house["passedWave"]) = (wave, wave - 1);
    }

    private static JsonValue OpenHouse(Player player) => House(player, player[State].GetInt("currTrial"));

    private static JsonValue House(Player player, int id)
    {
        // A house met for the first time starts at wave 1 with nothing passed. Callers record
        // progress by writing into the returned record.
        if (player[State]["trialInfo"].Find("trialType", id) is null)
            player[State]["trialInfo"].Add(
                new JsonValue { ["trialType"] = id, ["passedWave"] = 0, ["currWave"] = 1, ["receivedWave"] = 0 });
        return player[State]["trialInfo"].Find("trialType", id)!;
    }

    private static IEnumerable<TimeTempleWaveEntity> Waves(Player player, JsonValue house) =>
        player.Tables.Load<GameConfigTimeTempleWave>().Root.Where(wave => wave.TrialType == house.GetInt("trialType"));

    private static TimeTempleWaveEntity? Wave(Player player, JsonValue house, int wave) =>
        Waves(player, house).FirstOrDefault(row => row.Id == wave);

    private static IReadOnlyList<TimeCultivationEntity> LessonRows(Player player) => player.Tables.Load<GameConfigTimeCultivation>().Root;
}
