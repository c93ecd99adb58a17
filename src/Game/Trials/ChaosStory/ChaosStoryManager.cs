/*
 * Keeps the player's stars, boxes and daily attempts in the chaotic realm and starts, sweeps and
 * buys its battles. The two dictionaries are filled by the server's messages, while the chapters
 * and waves come from ChaosRoads. Every command goes through About, which names the battle, and
 * those that spend an attempt pass CheckCost first. Nothing is counted here when a command is
 * sent: stars and attempts change only as new data arrives.
 */
namespace Sixways.Game.Trials;

/// <summary>The chaotic realm: the story's roads walked backwards, on four difficulties, each battle a few times a day.</summary>
public sealed class ChaosStoryManager : FeatureManager<ChaosStoryManager>
{
    /// <summary>
    /// A chapter's id is its difficulty times 1000 plus its number: 2003 is chapter 3 on difficulty
    /// 2. PlanOf takes it apart again with % and /.
    /// </summary>
    public const int ChaptersPerDifficulty = 1000;

    /// <summary>
    /// The keys hold the chapter too, because wave ids start again from 1 in each. A battle without
    /// a row counts as one with no stars, no box taken and nothing fought or bought today.
    /// </summary>
    private readonly Dictionary<(int Chapter, int Wave), JsonValue> progress = [], today = [];
    private ChaosRoads roads = new(Tables.Source);

    private static GlobalConfig Settings => GlobalConfig.Instance;

    public override void Init()
    {
        Clear();
        roads = new(Tables.Source);
    }

    public override void Clear()
    {
        progress.Clear();
        today.Clear();
    }

    public IReadOnlyList<ChaoticRealmEntity> GetChaosConfigs(int difficulty) => [.. roads.ChaptersOn(difficulty)];

    public IReadOnlyList<ChaoticRealmWaveEntity> GetChaosWaveConfigs(int chapter) => [.. roads.WavesOf(chapter)];

    public int StarsOf(int chapter, int wave) => progress.GetValueOrDefault((chapter, wave))?.GetInt("star") ?? 0;

    public int StarsOf(ChaoticRealmWaveEntity wave) => StarsOf(wave.ParentId, wave.Id);

    public bool IsBoxTaken(ChaoticRealmWaveEntity wave) => progress.GetValueOrDefault((wave.ParentId, wave.Id))?.GetInt("fp") > 0;

    public bool HasBox(ChaoticRealmWaveEntity wave) => StarsOf(wave) > 0 && !IsBoxTaken(wave);

    /// <summary>
    /// ChaosRoads holds the rule itself; it is lent the stars from here and the passed battles of
    /// the story.
    /// </summary>
    public bool IsOpen(ChaoticRealmWaveEntity wave) => roads.IsOpen(wave, StarsOf, StoryManager.Instance.IsPassId);

    /// <summary>
    /// A chapter is as open as its first wave, so each chapter must have a wave 1.
    /// </summary>
    public bool IsOpen(ChaoticRealmEntity chapter) => IsOpen(roads.Wave(chapter.ChapterId, 1)!);

    /// <summary>The first battle of a chapter that has not been won, or the last one.</summary>
    public ChaoticRealmWaveEntity NextWave(int chapter)
    {
        var waves = GetChaosWaveConfigs(chapter);
        // The chapter must have at least one wave, or the fallback to the last one throws.
        return waves.FirstOrDefault(wave => StarsOf(wave) == 0) ?? waves[^1];
    }

    /// <summary>The battle has been won, or is the next in its chapter. Only then can it be chosen.</summary>
    public bool IsReached(ChaoticRealmWaveEntity wave) => StarsOf(wave) > 0 || wave == NextWave(wave.ParentId);

    /// <summary>
    /// Bought attempts add to the row's own: with 3 a day, 1 bought and 2 fought, 2 are left.
    /// </summary>
    public int GetChaosStoryFightCount(ChaoticRealmWaveEntity wave) => wave.FightCount + Today(wave, "buy") - Today(wave, "count");

    public int GetChaosStoryBuyCount(ChaoticRealmWaveEntity wave) => Settings.chaoticBuyCountLimit - Today(wave, "buy");

    /// <summary>Goes to a battle, or says what is missing for it.</summary>
    public void StartChaosBattle(ChaoticRealmWaveEntity wave, Action? begun = null)
    {
        // The cost is checked before anything is sent, and the battle opens only when the reply
        // comes.
        if (CheckCost(wave))
            About(wave, new(NetProtocol.ON_LOAD_CHAOS_EMBATTLE_INFO, Open)).Send();

        void Open(JsonValue reply)
        {
            // The caller hears of the start before the battle opens, and not at all when the check
            // has refused it.
            begun.Call();
            BattleManager.Instance.Open(PlanOf(wave), reply);
        }
    }

    public void Sweep(ChaoticRealmWaveEntity wave)
    {
        if (CheckCost(wave))
            About(wave, new(NetProtocol.ON_CHAOS_BATTLE_SWEEP, ShowRewards)).Send();

        // A reply without reward data still opens the result screen, with an empty list.
        void ShowRewards(JsonValue reply) => StorySweepResultController.CreateWithChaos(
            GameUtil.GetServerJsonToData(reply, NetCall.ON_CHAOS_STORY_SWEEP_REWARD) ?? JsonValue.Array(), drop: null);
    }

    public void TakeBox(ChaoticRealmWaveEntity wave) => About(wave, new(NetProtocol.ON_GET_CHAOS_FIRST_REWATD)).Send();

    public void BuyFight(ChaoticRealmWaveEntity wave)
    {
        var command = About(wave, new(NetProtocol.ON_BUY_CHAOS_FIGHT_COUNT));
        command["count"] = 1;
        command.Send();
    }

    private static SocketIOCommand About(ChaoticRealmWaveEntity wave, SocketIOCommand command)
    {
        command.BlockType = BlockType.BlockAndMask;
        (command["id"], command["parentId"]) = (wave.Id, wave.ParentId);
        return command;
    }

    private int Today(ChaoticRealmWaveEntity wave, string member) => today.GetValueOrDefault((wave.ParentId, wave.Id))?.GetInt(member) ?? 0;

    /// <summary>
    /// Attempts come before goods, and either refusal shows its own tip, so callers need only stop
    /// on false.
    /// </summary>
    private bool CheckCost(ChaoticRealmWaveEntity wave)
    {
        if (GetChaosStoryFightCount(wave) > 0)
            return KnapsackManager.Instance.IsItemEnoughWithTip(wave.CostInfo);
        WeakTipCtrl.Refuse(Refused.NoAttemptsLeft);
        return false;
    }

    /// <summary>
    /// Again and Next go back through StartChaosBattle, so that attempts and costs are checked anew
    /// for each battle. After the chapter's last wave there is no row with the following id, and
    /// Next is null.
    /// </summary>
    private BattlePlan PlanOf(ChaoticRealmWaveEntity wave) => BattlePlan.Chaos(wave) with
    {
        Title = LanguageTool.GetText("chaos_battle_name", wave.ParentId % ChaptersPerDifficulty, wave.Id),
        Costs = wave.CostInfo,
        Names = [("id", wave.Id), ("parentId", wave.ParentId)],
        Again = () => StartChaosBattle(wave),
        Next = roads.Wave(wave.ParentId, wave.Id + 1) is { } next ? () => StartChaosBattle(next) : null,
        Page = new((int)WndType.ChaosStory, wave.ParentId / ChaptersPerDifficulty),
    };

    [Reads("chaoticRealmInfo")]
    private void LoadChaosInfo(JsonValue chapters)
    {
        foreach (var chapter in chapters)
            UpdateChaosInfo(chapter);
    }

    [Push(NetCall.ON_UPDATE_CHAOS_STORY_INFO, Member = NetStatus.DATA)]
    private void UpdateChaosInfo(JsonValue chapter)
    {
        // Each row replaces the former one for its wave as a whole; waves that the message leaves
        // out keep theirs.
        foreach (var wave in chapter["waves"])
            progress[(chapter.GetInt("chapterId"), wave.GetInt("id"))] = wave;
    }

    /// <summary>A new day begins with an empty list.</summary>
    [Reads("chaoticDailyCountInfo")]
    private void LoadChaosFightCount(JsonValue counts)
    {
        // Only an empty list clears the counts. One with rows is merged, and battles that it
        // doesn't name keep their counts.
        if (counts.GetLength() == 0)
            today.Clear();
        foreach (var count in counts)
            today[(count.GetInt("parentId"), count.GetInt("id"))] = count;
    }
}
