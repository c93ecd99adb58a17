/*
 * Lets guild members fight the boss they share, and officers manage it. Each command goes through
 * Enter, which checks that the feature is open and fetches the boss of the caller's guild. The
 * commands that prepare, start and end a fight go through EnterToFight, which also asks for a
 * fight left today. Hit points and damage lists belong to the guild's record, while the fights,
 * purchases and chests counted here belong to the player and last a day. A fight is counted,
 * struck and paid only when it ends.
 */
namespace Sixways.LocalServer;

/// <summary>Fights against the guild's boss: a few a day are free, some more are sold, and each day's number opens chests.</summary>
public static class GuildBossFights
{
    /// <summary>
    /// Saving, reading, beginning and ending a fight must all pass this same key, or they would not
    /// mean the same line-up and battle.
    /// </summary>
    private const string Mode = "guild boss";
    private const int LastHour = 23;

    /// <summary>
    /// Fights ended today, not fights begun. Both the daily limit and the chests go by it.
    /// </summary>
    private static readonly Section Today = new("societyBossBattleCount", "0") { Daily = true };
    private static readonly Section Bought = new("societyBossBuyCount", "0") { Daily = true };
    private static readonly Section ChestsTaken = new("societyBossDailyBoxes", "[]") { Daily = true };
    private static readonly Tally Fights = new(48);

    [Command(NetProtocol.ON_SOCIETY_STORY_LOAD_BOSS_INFO)]
    private static void Load(Player player, Arguments args)
    {
        var boss = Enter(player);
        player.Tell(NetCall.ON_SOCIETY_STORY_LOAD_BOSS_INFO, new()
        {
            ["bossId"] = boss.Row.Id,
            ["level"] = boss.Level,
            ["hp"] = boss.Hp,
            ["buyCount"] = player[Bought],
            ["doubleInjuryTime"] = boss.DoubleFrom,
            ["isDoubleInjurySet"] = boss.IsHourSet ? 1 : 0,
            ["isLowered"] = boss.IsLowered ? 1 : 0,
            ["openDailyBoxInfo"] = player[ChestsTaken].DeepCopy(),
        });
    }

    /// <summary>All members, by what they have done to the bosses: whoever shares out the warehouse goes by this.</summary>
    [Command(NetProtocol.ON_SOCIETY_STORY_LOAD_BOSS_DAMAGE_RANK)]
    private static void Rank(Player player, Arguments args)
    {
        // A member who has never struck a boss has no entry in the deeds and stands at the end
        // with 0.
        var (guild, deeds) = (Guild.Require(player), Enter(player).Deeds);
        var fighters = guild.Players.OrderByDescending(member => deeds.GetLong(member.Id));
        player.Tell(NetCall.ON_SOCIETY_STORY_LOAD_BOSS_DAMAGE_RANK,
            JsonValue.Array(fighters.Select((member, place) => Profile.Summary(member)
                .Add("rank", place + 1)
                .Add("duty", (int)guild.DutyOf(member.Id))
                .Add("contribute", guild.Members[member.Id]["contribution"])
                .Add("injury", deeds.GetLong(member.Id)))));
    }

    /// <summary>After the sharing out, the next list may begin.</summary>
    [Command(NetProtocol.ON_SOCIETY_STORY_CLEAR_BOSS_DAMAGE_RANK)]
    private static void ClearRank(Player player, Arguments args)
    {
        GuildSettings.RequireOfficer(player);
        // Only the long-running list is emptied. The damage done to the present boss is kept
        // apart, so its fighters still get their part when it falls.
        Enter(player).Deeds.Clear();
        Rank(player, args);
    }

    [Command(NetProtocol.ON_SOCIETY_LOAD_EMBATTLE_INFO)]
    private static void Prepare(Player player, Arguments args) =>
        player.Tell(NetCall.SOCIETY_EMBATTLE, JsonValue.Array(LineUp(player, EnterToFight(player))));

    /// <summary>
    /// Enter is enough here: a line-up can be saved even when no fight is left today.
    /// </summary>
    [Command(NetProtocol.ON_SOCIETY_BOSS_EMBATTLE)]
    private static void SaveLineUp(Player player, Arguments args) =>
        TowerBattles.SaveLineUp(player, Mode, args.Ints("teams"), Enter(player).Row.Tower.Count);

    [Command(NetProtocol.ON_SOCIETY_BATTLE_START)]
    private static void Start(Player player, Arguments args)
    {
        var boss = EnterToFight(player);
        // Saved first, because LineUp on the next line reads back what was stored. The number of
        // towers comes from the present boss's row, which changes with his level.
        TowerBattles.SaveLineUp(player, Mode, args.Ints("teams"), boss.Row.Tower.Count);
        TowerBattles.Begin(player, Mode, LineUp(player, boss));
    }

    /// <summary>The damage goes to whichever boss stands there now: others may have felled the one that the fight began with.</summary>
    [Command(NetProtocol.ON_SOCIETY_BATTLE_OVER)]
    private static void End(Player player, Arguments args)
    {
        // The damage is what the client reports, so it is capped at the most this player could do.
        // A negative number is refused before anything is counted; zero passes and uses up a
        // fight.
        var (boss, damage) = (EnterToFight(player), Math.Min(args.Long("injury"), TowerBattles.MostDamage(player)));
        Refusal.If(damage < 0, Refused.BadArguments);
        TowerBattles.End(player, args, Mode);
        player.Add(Today);
        player.Count(Fights);
        // Drawn before the strike: Gifts follows the boss's level, and a fall raises that level,
        // so a later draw would use the next boss's row.
        var rewards = GuildStudies.Raise(
            player, societyTechnologyProp.societyBattleCoin,
            player.Random.DrawEach(StoryProgress.Rows(player).Drops[boss.Gifts.BattleDropId].DropInfo));
        boss.Strike(player, damage);
        // Must be read before Fall, which puts the next boss in place with full hit points.
        var isFelled = boss.Hp == 0;
        if (isFelled)
            rewards.AddRange(boss.Fall(player));
        player.Give(rewards);
        player.Tell(NetCall.ON_BATTLE_END_REWARD, new()
        {
            ["rewardInfo"] = Json.Items(rewards),
            ["isFelled"] = isFelled ? 1 : 0,
        });
    }

    [Command(NetProtocol.ON_SOCIETY_STORY_BUY_BATTLE_COUNT)]
    private static void Buy(Player player, Arguments args)
    {
        Enter(player);
        // The number already bought picks the price, so the day's first purchase costs entry 0 of
        // the list. Raising the count before this line would skip a price.
        player.Spend(KnapsackType.Diamond, player.Settings.societyBossBattleCost.AtOrLast(player[Bought].GetInt()));
        player.Add(Bought);
        player.Tell(NetCall.ON_SOCIETY_STORY_UPDATE_BOSS_INFO, new() { ["buyCount"] = player[Bought] });
    }

    [Command(NetProtocol.ON_GET_SOCIETY_BOSS_BOX_REWARD)]
    private static void OpenChest(Player player, Arguments args)
    {
        Enter(player);
        var chest = player.Tables.Lookup<QuestRows>().Boxes.GetValueOrDefault(args.Int("boxId"));
        // An unknown id gives null, which fails this comparison too, so the chest is certainly
        // there on the lines below.
        Refusal.Unless(chest?.Type == ScoreBoxType.GuildBoss, Refused.BadArguments);
        Refusal.If(player[ChestsTaken].Contains(chest!.Id), Refused.AlreadyClaimed);
        Refusal.If(player[Today].GetInt() < chest.TargetScore, Refused.NotOpen);
        Open(player, chest);
    }

    /// <summary>
    /// Opens the chests that were earned but not taken. The daily sections must still hold the old
    /// day's values when this runs.
    /// </summary>
    [Hears]
    private static void TakeWhatIsLeft(Player player, DayOver _)
    {
        foreach (var chest in player.Tables.Lookup<QuestRows>().Boxes.Values.Where(chest => chest.Type == ScoreBoxType.GuildBoss))
        {
            if (chest.TargetScore <= player[Today].GetInt() && !player[ChestsTaken].Contains(chest.Id))
                Open(player, chest);
        }
    }

    private static void Open(Player player, TaskScoreBoxEntity chest)
    {
        // Both ways of opening a chest come through here, so each one leaves the mark that keeps
        // it from being opened twice.
        player[ChestsTaken].Add(chest.Id);
        player.Give(GuildStudies.Raise(player, societyTechnologyProp.societyBattleCoin, chest.RewardInfo), shown: true);
    }

    [Command(NetProtocol.ON_SOCIETY_STORY_SET_DOUBLE_DAMAGE_TIME)]
    private static void SetDoubleHour(Player player, Arguments args)
    {
        GuildSettings.RequireOfficer(player);
        Enter(player).SetDoubleHour(args.Int("beginHour", 1, LastHour));
        Load(player, args);
    }

    [Command(NetProtocol.ON_SOCIETY_STORY_SET_BOSS_LEVEL)]
    private static void Lower(Player player, Arguments args)
    {
        GuildSettings.RequireOfficer(player);
        var boss = Enter(player);
        // The second bound keeps the boss at level 1 or above: at level 3 he can go down by 2 at
        // most. Level 0 would mean to GuildBoss.Of that there is no boss yet. Lowering also
        // restores his hit points and empties his damage list.
        boss.Lower(args.Int("level", 1, Math.Min(player.Settings.societyStoryBossMaxDownLevel, boss.Level - 1)));
        Load(player, args);
    }

    private static GuildBoss Enter(Player player)
    {
        player.RequireOpen(WndType.SocietyStory);
        return GuildBoss.Of(Guild.Require(player), player.Turn);
    }

    private static GuildBoss EnterToFight(Player player)
    {
        var boss = Enter(player);
        // With 3 free fights and 1 bought, a player who has ended 4 is refused. End asks again,
        // since the count rises only there.
        Refusal.If(player[Today].GetInt() >= player.Settings.societyBossFreeBattleCount + player[Bought].GetInt(), Refused.NoneLeftToday);
        return boss;
    }

    private static List<int> LineUp(Player player, GuildBoss boss) => TowerBattles.LineUp(player, Mode, boss.Row.Tower.Count);
}
