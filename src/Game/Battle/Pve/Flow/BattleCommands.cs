/*
 * Builds the messages by which a battle tells the server its line-up, start and end, and reads
 * from the reply whether it was won. A table keyed by battle type holds each mode's command codes
 * and fields, and the entry is looked up by the battle type of the moment. The field values are
 * functions that run only when a command is made, so they report the battle as it stands then. The
 * plan supplies the fields that name the battle and the mode's extras, so it must be in place
 * before anything is sent.
 */
namespace Sixways.Game.Battle;

/// <summary>What one type of battle tells the server of its line-up, its start and its end, and where the verdict stands.</summary>
public sealed record BattleCommands
{
    /// <summary>
    /// Stands in for types without an entry, such as Main after a battle is left: sending then does
    /// nothing and Read gives null.
    /// </summary>
    private static readonly BattleCommands None = new();

    /// <summary>
    /// Must stay above the table: static fields are initialised in textual order, and its entries
    /// use both while it is built.
    /// </summary>
    private static readonly Field BattleId = new("battleId", () => Battle.battleId), RemainHp = new("remainHp", () => LordHp);

    /// <summary>
    /// Modes without a LineUp entry send their team with the start instead. A Verdict without a key
    /// makes any result a victory; with "star", 0 is a defeat and 2 a victory. Purgatory's Unsaid
    /// of 1 turns a result that lacks "isWin" into a victory, where the others would read a defeat.
    /// </summary>
    private static readonly Dictionary<BattleType, BattleCommands> ByType = new()
    {
        [BattleType.PveInstance] = new()
        {
            LineUp = new(NetProtocol.ON_UPDATE_EMBATTLE_INFO, Team("team")),
            Start = new(NetProtocol.ON_STORY_FIGHT),
            End = new(NetProtocol.ON_SERVER_BATTLE_CHECK, RemainHp, BattleId),
            Verdict = new(NetCall.ON_BATTLE_END_REWARD, "star"),
        },
        [BattleType.PveEndless] = new()
        {
            LineUp = new(NetProtocol.LOST_CLOISTER_BATTLE_ARRAY, Team("heroIds")),
            Start = new(NetProtocol.LOST_CLOISTER_BATTLE_START),
            End = new(NetProtocol.LOST_CLOISTER_BATTLE_SAVA,
                new("energyArray", Angers), new("monsterInfo", Monsters), new("buffInfo", Cards), BattleId),
            Verdict = new(NetCall.ON_LOST_CLOISTER_BATTLE_RESULT, "isWin"),
        },
        [BattleType.Purgatory] = new()
        {
            Start = new(NetProtocol.ON_PURGATORY_EMBATTLE, Team("team")),
            BeginsUnanswered = true,
            End = new(NetProtocol.ON_PURGATORY_BATTLE_FINISH, RemainHp with { Key = "reduceHp" }),
            Verdict = new(NetCall.ON_UPDATE_PURGATORY1, "isWin", Unsaid: 1),
        },
        [BattleType.TrialStory] = new()
        {
            LineUp = new(NetProtocol.TRIAL_STORY_EMBATTLE, Team("team")),
            Start = new(NetProtocol.TRIAL_STORY_FIGHT),
            End = new(NetProtocol.TRIAL_STORY_SUBMIT, RemainHp, BattleId, new("dogShit", () => TrialGold)),
            Verdict = new(NetCall.LOAD_TRIAL_STORY_RESULT, "star"),
        },
        [BattleType.PveWorldBoss] = new()
        {
            LineUp = new(NetProtocol.WORLD_BOSS_EMBATTLE, Team("team"), new("index", () => Battle.assistHeroAgent?.towerBottomId ?? -1)),
            Start = new(NetProtocol.WORLD_BOSS_BATTLE),
            End = new(NetProtocol.WORLD_BOSS_BATTLE_OVER,
                new("injury", () => Agents.agentHeroList.Sum(hero => hero.heroHurtVaule)),
                new("assistantid", () => Battle.GetAssistantid())),
            Verdict = new(NetCall.ON_BATTLE_END_REWARD),
        },
        [BattleType.PveHeroTrail] = new()
        {
            Start = new(NetProtocol.HERO_TRIAL_ON_BATTLE, Team("teamInfo")),
            End = new(NetProtocol.HERO_TRIAL_SUBMIT_BATTLE_RESULT, new("score", () => (long)Battle.GetHeroTrialIntegral()), BattleId),
            Verdict = new(NetCall.HERO_TRIAL_UPDATE_RANK_INFO),
        },
        [BattleType.PveGuildInstance] = new()
        {
            LineUp = new(NetProtocol.ON_SOCIETY_BOSS_EMBATTLE, Team("teams")),
            Start = new(NetProtocol.ON_SOCIETY_BATTLE_START, Team("teams")),
            End = new(NetProtocol.ON_SOCIETY_BATTLE_OVER, BossDamage("injury"), BattleId),
            Verdict = new(NetCall.ON_BATTLE_END_REWARD),
        },
        [BattleType.PveRandomCheckpoint] = new()
        {
            Start = new(NetProtocol.ON_RANDOMPOINT_BATTLE_START, Team("teamInfo")),
            End = new(
                NetProtocol.ON_SUBMIT_BATTLE_RESULT, new("damageInfo", () => new() { ["killPercent"] = Battle.KillPercent }), BattleId),
            Verdict = new(NetCall.ON_RANDOM_BATTLE_END_REWARD),
        },
        [BattleType.PveWildBoss] = new()
        {
            LineUp = new(NetProtocol.ON_WILD_BOSS_EMBATTLE, Team("team")),
            Start = new(NetProtocol.ON_WILD_BOSS_BATTLE, Team("battleArray")),
            End = new(NetProtocol.ON_WILD_BOSS_BATTLE_END, BossDamage("damage"), BattleId),
            Verdict = new(NetCall.ON_WILD_BOSS_RESULT),
        },
        [BattleType.PveChaosInstance] = new()
        {
            LineUp = new(NetProtocol.ON_CHAOS_EMBATTLE, Team("team")),
            Start = new(NetProtocol.ON_CHAOS_BATTLE_START),
            End = new(NetProtocol.ON_CHAOS_BATTLE_FINISH, RemainHp, BattleId),
            Verdict = new(NetCall.ON_CHAOS_STORY_BATTLE_REWARD, "star"),
        },
        [BattleType.PveStarBattlefieldInstance] = new()
        {
            LineUp = new(NetProtocol.ON_STAR_BATTLEFIELD_EMBATTLE, Team("teamInfo")),
            Start = new(NetProtocol.ON_STAR_BATTLEFIELD_BATTLE),
            End = new(NetProtocol.ON_SUBMIT_STAR_BATTLEFIELD_RESULT, new("isWin", () => LordHp > 0 ? 1 : 0), BattleId),
            Verdict = new(NetCall.ON_STAR_BATTLEFIELD_BATTLE_RESULT, "isWin"),
        },
    };

    /// <summary>Those of the present battle.</summary>
    public static BattleCommands Current => ByType.GetValueOrDefault(Battle.battleType, None);

    /// <summary>The fight begins as the start is sent.</summary>
    public bool BeginsUnanswered { get; private init; }

    private static BattleManager Battle => BattleManager.Instance;

    /// <summary>
    /// Fetched at each use, because BattleManager.Clear replaces the manager; a stored one would
    /// belong to the last battle.
    /// </summary>
    private static AgentManager Agents => Battle.agentManager;

    /// <summary>
    /// Without a lord on the field this is 0, which the star battlefield reports as "isWin" 0.
    /// </summary>
    private static float LordHp => Agents.mainHeroAgent?.curHp ?? 0;

    /// <summary>An unhurt lord earns all of it, whatever the coins have added up to.</summary>
    private static int TrialGold => LordHp == Agents.mainHeroAgent?.preHp ? Battle.plan.Gold : ShowGoldManager.Instance.allTrailHurtGold;

    /// <summary>
    /// Null where the mode has no separate message for its line-up; SendLineUp then does nothing.
    /// </summary>
    private Command? LineUp { get; init; }

    private Command? Start { get; init; }

    private Command? End { get; init; }

    /// <summary>
    /// Names the item of the reply that Read looks for, and the member in it that decides the
    /// victory.
    /// </summary>
    private ResultItem? Verdict { get; init; }

    /// <summary>
    /// Passes no callbacks and no mode fields, so the command carries just the plan's names and the
    /// table's fields.
    /// </summary>
    public void SendLineUp()
    {
        var command = LineUp?.Make([], null, null);
        // Has to be set before Send. The start and the end keep the command's own default.
        command?.BlockType = BlockType.NoBlock;
        command?.Send();
    }

    /// <summary>
    /// In a type without a start command nothing is sent, so neither callback will be called.
    /// </summary>
    public void SendStart(Action<JsonValue>? started, Action<JsonValue>? refused) =>
        Start?.Make(Battle.plan.StartFields, started, refused).Send();

    /// <summary>
    /// Call it before the battle is cleared: the damage to a boss, the trial's points and the
    /// agents are read here and are gone after BattleManager.Clear.
    /// </summary>
    public void SendEnd(Action<JsonValue> judged, Action<JsonValue> refused) => End?.Make(Battle.plan.EndFields, judged, refused).Send();

    /// <summary>Null for a reply without the result's item.</summary>
    public (bool IsWin, JsonValue Data)? Read(JsonValue reply) =>
        Verdict is { } item && GameUtil.GetServerJsonToData(reply, item.Code) is { } data && !data.IsNull()
            ? (item.WinKey is null || data.GetInt(item.WinKey, item.Unsaid) > 0, data)
            : null;

    /// <summary>
    /// The key differs by mode, but the value is the same list of hero ids, read as the command is
    /// made.
    /// </summary>
    private static Field Team(string key) => new(key, () => JsonValue.Array(GameMgr.Instance!.battleHeros));

    /// <summary>
    /// Each hero's damage loses its fraction before the sum: 10.7 and 5.6 give 15, not 16. Fallen
    /// heroes count too, as the dictionary keeps their share.
    /// </summary>
    private static Field BossDamage(string key) => new(key, () => Battle.societyBossHeroHarmDic.Values.Sum(damage => (long)damage));

    /// <summary>
    /// One number for each hero id in line-up order, with 0 for a hero who has no agent, so that
    /// positions match those of the ids.
    /// </summary>
    private static JsonValue Angers() => JsonValue.Array(
        GameMgr.Instance!.battleHeros.Select(heroId => (int)(Agents.GetHeroAgentForId(heroId)?.CurAnger ?? 0)));

    /// <summary>
    /// Gives an empty array when the battle screen is not open.
    /// </summary>
    private static JsonValue Cards() => JsonValue.Array(FightWnd.Instance?.endlessBuffCardPanel.buffList ?? []);

    /// <summary>
    /// Saves the living strays with their place on the path. Hit points are raised to at least 1
    /// before the fraction is cut, so a stray with 0.4 left is stored with 1 and not as dead; 12.7
    /// becomes 12.
    /// </summary>
    private static JsonValue Monsters() => JsonValue.Array(
        Agents.agentMonsterList.Cast<AgentMonster>().Where(monster => !monster.IsDie()).Select(monster => new JsonValue
        {
            ["monsterId"] = monster.id,
            ["pos"] = Point(monster.Position),
            ["dir"] = Point(monster.Transform.LocalEuler),
            ["hp"] = (int)MathF.Max(1, monster.curHp),
            ["pathId"] = monster.pathId,
            ["pathIndex"] = monster.Controller.pathIndex,
            ["pathType"] = (int)monster.pathType,
        }));

    private static JsonValue Point(Vector3 point) => new() { ["x"] = point.X, ["y"] = point.Y, ["z"] = point.Z };

    /// <summary>
    /// Value is a function because the table is built once, while what it reports changes during
    /// each battle.
    /// </summary>
    private sealed record Field(string Key, Func<JsonValue> Value);

    /// <param name="WinKey">The member that is above 0 after a victory; without one, every end is a victory.</param>
    /// <param name="Unsaid">What a result means that lacks the member.</param>
    private sealed record ResultItem(int Code, string? WinKey = null, int Unsaid = 0);

    private sealed record Command(int Code, params Field[] Fields)
    {
        /// <summary>
        /// Evaluates the fields' functions now; the command holds their results and does not follow
        /// later changes.
        /// </summary>
        public SocketIOCommand Make(IEnumerable<(string, JsonValue)> ofMode, Action<JsonValue>? success, Action<JsonValue>? failure)
        {
            var command = new SocketIOCommand(Code, success, failure);
            // Keys are set in the order of the plan's names, the mode's extras and the table's
            // fields, so the table's value is written last if a key occurs twice.
            foreach (var (key, value) in Battle.plan.Names.Concat(ofMode).Concat(Fields.Select(field => (field.Key, field.Value()))))
                command[key] = value;
            return command;
        }
    }
}
