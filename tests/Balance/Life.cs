using Sixways.LocalServer;
using static BaseEntity.Types;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Balance;

/// <summary>
/// One of the economy's players lives among the others: grows from day to day as the sheet says, and fights with the commands that the game
/// would send.
/// </summary>
internal sealed class Life : IDisposable
{
    private const int ArenaFights = 5, SummitFights = 10, TeamFights = 5, ChapterFights = 4, PaidChapters = 2,
        BossFights = 3, WarFights = 5;
    private const int HeroesNeeded = 6;

    /// <summary>Whoever shows at most so many times the own power is tried.</summary>
    private const double Daring = 1.03;

    private const int Saturday = 6, Sunday = 7, Minute = 60;
    private const string Guild = "way";

    private readonly TestServer server = new();
    private readonly IReadOnlyList<DayPlayer> ages;
    private readonly Bot bot;

    /// <summary>The modes whose last fight was won.</summary>
    private readonly HashSet<string> victories = [];
    private bool isBold = true;
    private int today;
    private int chapterLevel = 1;

    /// <param name="slowness">How many days the player needs for one of the sheet's.</param>
    public Life(string who, int slowness)
    {
        ages = [.. DayPlayer.Load("tests/Balance/players.tsv").Where(player => player.Who == who)
            .Select((player, place) => place == 0 ? player : player with { Day = player.Day * slowness })];
        bot = server.NewPlayer();
        bot.Do(CHANGE_USER_NAME, new() { ["name"] = TestGame.PlayerName });
    }

    /// <summary>
    /// By the name of a mode: the fights since somebody last asked, and those that were won. "again": of those that follow a victory.
    /// </summary>
    public Dictionary<string, (int Won, int Fought)> Fights { get; } = [];

    /// <summary>How many the guild held after the player's last attack.</summary>
    public int WarPoints { get; private set; }

    /// <summary>At the end of the last week of score matches.</summary>
    public int SummitRank { get; private set; }

    /// <summary>What all these modes have brought so far, by item.</summary>
    public Dictionary<int, long> Earned { get; } = [];

    private int Hero => Read(player => player[Roster.Heroes][0].GetInt("heroId"));

    public void Dispose() => server.Dispose();

    public T Read<T>(Func<LocalServer.Player, T> read) => server.Running.Read(read, bot.PlayerId);

    /// <param name="pace">How fast the player gains experience, against a keen one.</param>
    public void Live(int day, double pace)
    {
        today = day;
        if (day > 1)
            bot.Console($"day {day}");
        Grow(day, pace);
        Earn(TakeLetters);
        Earn(FightInTheArena);
        Earn(FightTheWorldBoss);
        Earn(ServeTheGuild);
        Earn(FightInTeams);
        Earn(ClimbTheSummit);
        if (Read(player => player.Turn.Calendar.Weekday) == Saturday)
            Earn(FightTheWar);
        bot.Pushes.Clear();
    }

    private void Grow(int day, double pace)
    {
        if (ages.FirstOrDefault(age => age.Day == day) is { } age)
        {
            bot.Console($"grow {Math.Max(age.Level, Read(player => player.Level))}");
            server.Running.Change(player =>
            {
                age.Take(player);
                // The console is more generous.
                player[Roster.Heroes].RemoveAll(hero => age.Heroes.All(own => own.Id != hero.GetInt("heroId")));
                Profile.ReckonPower(player);
            }, bot.PlayerId);
        }
        server.Running.Change(player =>
        {
            var experience = Math.Max(0, Age.At(day * pace)["experience"] - player.Count(KnapsackType.PlayerExp));
            player.Give(KnapsackType.PlayerExp, experience);
            // Each battle on the road trains both.
            player.Give(KnapsackType.SuzerainExp, experience);
            // Everywhere the best are sent.
            player[Formations.Saved] = JsonValue.Array();
        }, bot.PlayerId);
    }

    private void Earn(Action act)
    {
        var before = Purse();
        act();
        foreach (var (item, count) in Purse())
            Earned[item] = Earned.GetValueOrDefault(item) + count - before[item];
    }

    private Dictionary<int, long> Purse() =>
        Read(player => LifeReport.Treasures.ToDictionary(item => item.Id, item => player.Count(item.Id)));

    private void Note(string mode, bool isWon)
    {
        Count(mode, isWon);
        if (victories.Remove(mode))
            Count($"{mode} again", isWon);
        if (isWon)
            victories.Add(mode);
    }

    private void Count(string mode, bool isWon)
    {
        var (won, fought) = Fights.GetValueOrDefault(mode);
        Fights[mode] = (won + (isWon ? 1 : 0), fought + 1);
    }

    /// <summary>Those that features have sent, not the inn's own, nor what the player has left lying elsewhere.</summary>
    private void TakeLetters()
    {
        var titles = Sheet.Lines("letters").Where(line => line["when"] == "call" && line["id"] != "left")
            .Select(line => line["title"]).ToHashSet();
        var letters = bot.Do(ON_LOAD_MAIL, new() { ["lastTime"] = 0 }).Notified(NetCall.ON_MAIL_DATA).SelectMany(all => all);
        foreach (var letter in letters.Where(letter => titles.Contains(letter["title"].GetText()) && letter.GetInt("isRecv") == 0))
            bot.Send(ON_GET_MAIL, new() { ["msgId"] = letter["id"] });
    }

    /// <summary>Against the highest of those offered who shows hardly more power, or after a defeat the weakest.</summary>
    private void FightInTheArena()
    {
        for (var fight = 0; fight < ArenaFights; fight++)
        {
            var lords = bot.Do(ON_GET_ARENA_DATA, new() { ["isGuide"] = 0, ["lastLogTime"] = 0 })
                .Notified(NetCall.ON_ARENA_DATA).Single()["ranks"];
            var (own, power) = Read(player => (Ladder.RankOf(player), CampTeams.Of(player, PvpPlayId.Arena)[0].GetLong("battleSword")));
            var lord = lords.Where(lord => isBold && lord.GetLong("battleSword") <= power * Daring).MinBy(lord => lord.GetInt("rank"))
                ?? lords.MinBy(lord => lord.GetLong("battleSword"))!;
            isBold = bot.FightOut(bot.Do(ON_ARENA_BATTLE, new() { ["targetGpId"] = lord["gpId"] }));
            if (lord.GetInt("rank") < own)
                Count("arena upwards", isBold);
            Note("arena", isBold);
        }
        bot.Send(ON_ARENA_HISTORY_RANK);
        bot.Send(ON_STARS_TASK_SHARE_REWARD);
        TakeAll(ON_ARENA_HISTORY_RANK_STAGE_GET, "gear", player =>
            player.Tables.Load<GameConfigRankReward>().Root.Where(row => row.Type == RankType.historyTopRank).Select(row => row.Id));
        var gifts = CalendarEvent.All.First(occasion => occasion.Kind == EventKind.ArenaGifts).Id;
        foreach (var gear in Enumerable.Range(1, ArenaFights))
            bot.Send(GET_ACT_REWARD, new() { ["eventId"] = gifts, ["gear"] = gear });
    }

    /// <summary>Asks for each gift of a list, and gets those that are earned.</summary>
    private void TakeAll(int command, string name, Func<LocalServer.Player, IEnumerable<int>> gifts)
    {
        foreach (var gift in Read(player => gifts(player).ToList()))
            bot.Send(command, new() { [name] = gift });
    }

    /// <summary>That of the lord who has the same power.</summary>
    public static Strength StrengthOf(LocalServer.Player player) => Strength.Of(player.Turn, "arena",
        Opponents.PlaceOfPower(player.Turn, CampTeams.Of(player, PvpPlayId.Arena)[0].GetLong("battleSword")));

    private void FightTheWorldBoss()
    {
        for (var fight = 0; fight < BossFights; fight++)
        {
            if (bot.Send(WORLD_BOSS_LOAD_EMTEAM, new() { ["targetId"] = "" }).GetInt("sc") != 0)
                return;
            bot.Do(WORLD_BOSS_EMBATTLE, new() { ["team"] = JsonValue.Array(Hero), ["index"] = -1 });
            bot.Do(WORLD_BOSS_BATTLE);
            bot.Console($"wait {Minute}");
            var damage = Read(player => (long)BossDamage.Of(
                StrengthOf(player), WorldBossCrowd.RatioOn(player.Turn, player.Turn.Calendar.Weekday), BossDamage.ToWorldBoss));
            bot.Do(WORLD_BOSS_BATTLE_OVER, new() { ["injury"] = damage, ["assistantid"] = "" });
            bot.Console($"wait {Minute}");
        }
    }

    private void ServeTheGuild()
    {
        if (Read(player => LocalServer.Guild.Of(player)) is null
            && bot.Send(ON_SOCIETY_APPLY, new() { ["societyId"] = Guild }).GetInt("sc") != 0)
            return;
        bot.Send(ON_SOCIETY_SIGN_IN, new() { ["status"] = 1 });
        for (var fight = 0; fight < BossFights; fight++)
        {
            if (bot.Send(ON_SOCIETY_LOAD_EMBATTLE_INFO).GetInt("sc") != 0)
                return;
            var begun = bot.Do(ON_SOCIETY_BATTLE_START, new() { ["teams"] = JsonValue.Array(Hero) });
            var battle = begun.Notified(NetCall.ON_LOAD_PVP_BATTLE_INFO).Single();
            bot.Console($"wait {Minute}");
            var damage = Read(player =>
                (long)BossDamage.Of(StrengthOf(player), GuildBoss.Of(LocalServer.Guild.Of(player)!, player.Turn).Row.CrowdRatio));
            bot.Do(ON_SOCIETY_BATTLE_OVER, new() { ["injury"] = damage, ["battleId"] = battle["battleId"] });
        }
        TakeAll(ON_GET_SOCIETY_BOSS_BOX_REWARD, "boxId", player => player.Tables.Load<GameConfigTaskScoreBox>().Root.Select(box => box.Id));
        TakeAll(SOCIETY_BOX_REWARD, "boxId", player => player.Tables.Load<GameConfigTaskScoreBox>().Root.Select(box => box.Id));
    }

    /// <summary>In a chapter and in the team arena, with whoever comes to help.</summary>
    private void FightInTeams()
    {
        // Only victories count for the day's rewards, so whoever has lost tries again, with an easier one.
        for (var (fight, won) = (0, 0); fight < ChapterFights && won < PaidChapters; fight++)
        {
            var chapter = Read(player => player.Tables.Load<GameConfigTeamChapter>().Root.Where(row => row.OpenLevel <= player.Level
                && row.OpenTime.Contains(player.Turn.Calendar.Weekday) && row.Difficulty <= chapterLevel).MaxBy(row => row.Difficulty));
            if (chapter == null)
                break;
            var isWon = FightTogether("chapter", TEAM_CTREATE, new() { ["instanceId"] = chapter.Id, ["level"] = chapter.Difficulty });
            won += isWon ? 1 : 0;
            chapterLevel = Math.Max(1, chapter.Difficulty + (isWon ? 1 : -1));
        }
        foreach (var (type, mode) in ((string[])["teams", "teams of five"]).Index())
        {
            for (var fight = 0; fight < TeamFights; fight++)
                FightTogether(mode, PVP_TEAM_CTREATE, new() { ["type"] = type });
        }
    }

    private bool FightTogether(string mode, int command, JsonValue room)
    {
        if (bot.Send(command, room).GetInt("sc") != 0)
            return false;
        Afford(settings => settings.teamUnlockRobotCost);
        bot.Do(TEAM_UNLOCK_ROBOT);
        bot.Do(TEAM_INVITATION_ONE);
        bot.Console("wait 12");
        bot.Do(TEAM_BATTLE_BEGIN);
        if (command == PVP_TEAM_CTREATE)
        {
            bot.Console("wait 5");
            bot.Do(TEAM_BAN_HERO, new() { ["heroId"] = Spared() });
        }
        bot.Do(TEAM_ARRAY_READY);
        var isWon = bot.FightOut(bot.Console("wait 20"));
        Note(mode, isWon);
        bot.Do(TEAM_LEAVE);
        return isWon;
    }

    /// <summary>What a fight costs does not count against what it brings.</summary>
    private void Afford(Func<GameSettings, List<CostInfo>> price) => server.Running.Change(player =>
        price(player.Settings).ForEach(cost => player.Give(cost.Type, cost.Num)), bot.PlayerId);

    /// <summary>One of the rarest whom rivals of that day have and the player does not need.</summary>
    private int Spared() => Read(player =>
    {
        var needed = player[Roster.Heroes].OrderByDescending(hero => hero.GetLong("battleSword")).Take(HeroesNeeded)
            .Select(hero => hero.GetInt("heroId"));
        var rare = player.Tables.Lookup<HeroGrowth>().Heroes.Values
            .Where(hero => KnapsackType.IsHero(hero.Id) && (int)hero.Quality == (int)Age.At(today)["rare"]);
        return player.Random.GetItems([.. rare.Select(hero => hero.Id).Except(needed)], 1)[0];
    });

    /// <summary>Each time against the middle one of the three who are offered.</summary>
    private void ClimbTheSummit()
    {
        for (var fight = 0; fight < SummitFights; fight++)
        {
            var offer = bot.Send(UPDATE_SCORE_ARENA_ENEMY_INFO);
            if (offer.GetInt("sc") != 0)
                return;
            Afford(settings => settings.scoreMatchFightCost);
            var lord = offer.Notified(NetCall.ON_LOAD_PEAK_SCORE_INFO).Single()["enemyInfo"][1];
            Note("summit", bot.FightOut(bot.Do(PEAK_GAME_SCORE_START_BATTLE, new() { ["targetGpId"] = lord["gpId"] })));
        }
        if (Read(player => player.Turn.Calendar.Weekday) == Sunday)
            SummitRank = Read(ScoreBoard.RankOf);
        TakeAll(GET_PEAK_GAME_SCORE_ACTIVITY_REWARD, "id",
            player => player.Tables.Load<GameConfigSummitActiveReward>().Root.Select(row => row.Id));
    }

    /// <summary>With a full team, first against the keep in the middle, and after a defeat against lesser points.</summary>
    private void FightTheWar()
    {
        bot.Console("war");
        var keep = Read(player => new GuildWar(player.Turn).Rows.Count);
        for (var (fight, best) = (0, keep); fight < WarFights; fight++)
        {
            // What the guild holds already cannot be attacked.
            var point = Enumerable.Range(1, best).Reverse()
                .FirstOrDefault(point => bot.Send(SOCIETY_WAR_FIGHT, new() { ["pointId"] = point }).GetInt("sc") == 0);
            if (point == 0)
                break;
            bot.Do(TEAM_INVITATION_ONE);
            bot.Console("wait 12");
            // Somebody else of the guild may have taken the point meanwhile.
            if (bot.Send(TEAM_BATTLE_BEGIN).GetInt("sc") != 0)
                continue;
            var isWon = Read(player => new GuildWar(player.Turn).HolderOf(point)?.Id == Guild);
            Note(point == keep ? "the keep" : "war", isWon);
            best = isWon ? best : point - 1;
            bot.Send(TEAM_LEAVE);
        }
        WarPoints = Read(player => new GuildWar(player.Turn).HeldBy(LocalServer.Guild.Of(player)!).Count());
        bot.Console("war");
        bot.Send(SOCIETY_BATTLE_RANK_REWARD);
        bot.Send(JOIN_SOCIETY_BATTL_EREWARD);
    }
}
