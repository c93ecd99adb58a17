/*
 * Stages a rehearsal of the arena battle between one chosen hero and one or more copies of a
 * defender. Build begins the rehearsal with the first hero and loads a scene that creates the
 * PvpScheduler; Load begins another and hands it to that same scheduler, so it works only after
 * the scene is up. Begin writes both teams as the JSON of a battle record, and FieldFor moves the
 * starting places to suit the attacker's reach. Casts go to the first player of either camp.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Tools;

/// <summary>The camp battle's stage: two heroes face each other, as far apart as the one reaches, and cast when they are told to.</summary>
public sealed class PvpSkillStage : SkillStage
{
    private const int FirstDefender = 70002, Health = 200_000, MiddleRoad = 5;

    /// <summary>
    /// Made from the tables when the first hero is written, then kept for all stages. A reset of
    /// the run state drops it, so that the next hero reads the tables again.
    /// </summary>
    private static HeroGrowth? growth;

    static PvpSkillStage() => RunState.OnReset(() => growth = null);

    public int DefenderId { get; set; } = FirstDefender;

    public int Defenders { get; set; } = 1;

    private static PvpBattleManager Battle => PvpScheduler.Instance!.Battle;

    private static PvpLogicPlayer Attacker => Battle.GetAttackCamp().GetCampRoadPlayers()[0];

    public override bool Uses(SkillTypeEnum type) => type is >= SkillTypeEnum.BattleNormalAttack and <= SkillTypeEnum.BattleTalentSkill;

    public override void Build(Action built)
    {
        // The rehearsal comes before the scene, because OnPostLoad asks PvpBattleLogManager for
        // the battle's entity without saying which.
        Begin(FirstHero);
        SVSceneManager.GetInstance().LoadScene(new PvpEditorScene(built));
    }

    /// <summary>
    /// DefenderId and Defenders are read as a rehearsal begins, so a change to them shows only
    /// after the next Load.
    /// </summary>
    public override void Load(int heroId) => PvpScheduler.Instance!.Rehearse(Begin(heroId));

    public override bool Cast(SkillLevelEntity skill)
    {
        Cast(Attacker, skill);
        return true;
    }

    public void GiveBuffs(SkillLevelEntity skill) => Battle.GiveBuffs(Attacker, skill);

    /// <summary>The first defender casts.</summary>
    public void StrikeBack(SkillLevelEntity skill) => Cast(Battle.GetDefendCamp().GetCampRoadPlayers()[0], skill);

    /// <summary>A talent has no cast of its own: it gives its buffs.</summary>
    private static void Cast(PvpLogicPlayer caster, SkillLevelEntity skill)
    {
        if (SkillManager.Instance.TypeOf(skill) == SkillTypeEnum.BattleTalentSkill)
            Battle.GiveBuffs(caster, skill);
        else
            Battle.Tell(caster, skill);
    }

    private PvpBattleManager Begin(int heroId) => PvpBattleLogManager.Instance.BeginRehearsal(
        new()
        {
            ["id"] = PvpPlayId.Arena,
            ["battleSeed"] = 1,
            ["isVideo"] = 1,
            ["attack"] = Team(heroId, 1),
            ["defend"] = Team(DefenderId, Defenders),
        },
        FieldFor(heroId));

    /// <summary>The field's middle road, on which the two stand as far from each other as the attacker reaches.</summary>
    private static PvpField FieldFor(int heroId)
    {
        var field = PvpBattleLogManager.Instance.Rows!.FieldOf(PvpBattleLogManager.Instance.GetPvpBattleFunctionEntity(PvpPlayId.Arena)!);
        var spacing = Vector3.Distance(field.Path2[0], field.Path2[1]);
        // The hero needs at least one normal attack, since Max throws on an empty sequence. A
        // skill without a row for level 1 counts as 0.
        var reach = HeroManager.Instance.GetHeroConfigById(heroId)!.SkillIds
            .Where(skill => SkillManager.Instance.GetSkillConfigById(skill)?.Type == SkillTypeEnum.BattleNormalAttack)
            .Max(skill => SkillManager.Instance.GetSkillLevelConfig(skill, 1)?.AttackRange ?? 0);
        // The first two points' distance stands for every step of the road. With 21 points 10
        // apart and a reach of 40, front is (20 - 4) / 2 = 8: eight steps in from either end leave
        // four between the two, which is 40. The cast drops the fraction, so the gap can come out
        // a little longer than the reach. A reach below 2 counts as 2.
        var front = (int)((field.Path2.Count - 1 - MathF.Max(2, reach) / spacing) / 2);
        return field with { Index2 = [front, front, front - 2, front - 4, front - 6, front - 8] };
    }

    /// <summary>
    /// One player who holds count copies of the same hero, in slots from 5 upwards: a count of 3
    /// fills 5, 6 and 7.
    /// </summary>
    private static JsonValue Team(int heroId, int count) => new()
    {
        ["playerList"] = JsonValue.Array(new JsonValue
        {
            ["teamHeros"] = JsonValue.Array(Enumerable.Range(MiddleRoad, count).Select(slot => Hero(heroId, slot))),
        }),
    };

    private static JsonValue Hero(int heroId, int slot)
    {
        var row = HeroManager.Instance.GetHeroConfigById(heroId)!;
        // The amounts are those of a hero at HeroLevel, except that maximum health is set to
        // 200,000 on both sides.
        var attributes = (growth ??= new(Tables.Source)).Attributes(new HeroProgress(heroId, HeroLevel)).Amounts
            .Select(sum => new JsonValue { ["attr"] = (int)sum.Key, ["value"] = sum.Key == AttributeType.MaxHp ? Health : sum.Value });
        return new()
        {
            ["heroId"] = heroId,
            ["modelId"] = row.ModelId,
            ["camp"] = row.Camp,
            ["level"] = HeroLevel,
            ["index"] = slot,
            ["skill"] = JsonValue.Array(row.SkillIds.Select(skill => new JsonValue { ["skillId"] = skill, ["level"] = 1 })),
            ["battleProp"] = JsonValue.Array(attributes),
        };
    }

    /// <summary>The scene of all camp battles, without the battle's own screen.</summary>
    private sealed class PvpEditorScene : SVScene
    {
        private readonly Action built;

        public PvpEditorScene(Action built)
        {
            this.built = built;
            Init("PvpBattleScene", isLoadDirect: true);
            Type = SVSceneType.BattleEditorScene;
        }

        public override bool IsBattleScene() => true;

        public override void OnPostLoad(SVScene lastScene)
        {
            var play = PvpBattleLogManager.Instance.GetPvpBattleFunctionEntity()!;
            // The scheduler must exist before built runs, because Load and Cast reach the battle
            // through PvpScheduler.Instance.
            SceneObject.Create(nameof(PvpScheduler)).Add<PvpScheduler>().Init(play.MapScene[0]);
            built();
        }
    }
}
