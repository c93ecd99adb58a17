namespace Sixways.Game.Battle;

/// <summary>A fighter of the tower battle: who it is and how it stands. What it does is its controller's business.</summary>
public abstract partial class Agents(AgentType type)
{
    public static readonly Vector3 HeroFacing = new(0, 150, 0);

    /// <summary>Stands in for a model without a row.</summary>
    private const int SpareModelId = 705;

    /// <summary>Whoever is as wide as that is seen anyway, and would hide others.</summary>
    private const float GiantWidth = 1.4f;

    /// <summary>
    /// Strays lean back for whoever looks down on them, and people face him. So on the picture their heads are so many times as high as
    /// those of upright figures.
    /// </summary>
    private const float LeaningHeight = 1.6f, FacingHeight = 2.14f;

    /// <summary>How much higher than their boxes figures are painted, with hair and hats.</summary>
    private const float WithHat = 1.15f;

    private const float HeroStature = 1.25f, StrayStature = 1.2f, GiantStature = 1.1f;

    /// <summary>Strays up to this width have their health over their heads.</summary>
    private const float WidestWithBar = 1.6f;

    /// <summary>Large signs come nearer to the head: above a boss who stands, the picture ends.</summary>
    private const float SinksWithSize = 0.45f;

    private readonly Dictionary<(BuffType Type, int EffectId), SceneObject> buffEffectDic = [];
    private Vector3? leftAt;

    /// <summary>How many times larger than on others a sign has to be, or the body hides it.</summary>
    private float signSize = 1;

    public AgentType agentType { get; } = type;

    /// <summary>The key in the registry and the name of the model's object; new each time the agent is put on the map.</summary>
    public string gpid { get; private set; } = "";

    /// <summary>The id of its row.</summary>
    public int id { get; protected init; }

    /// <summary>The key of its name.</summary>
    public string name { get; protected init; } = "";

    public bool isBattle { get; set; }

    /// <summary>Lent for this battle, not the player's own.</summary>
    public bool isAssist { get; protected init; }

    public bool isWorldBoss { get; protected init; }

    public Vector3 birthPos { get; set; }

    public Vector3 birthDir { get; set; }

    /// <summary>-1 for none.</summary>
    public int towerBottomId { get; set; } = -1;

    public ModelEntity modelEntity { get; private set; } = new();

    public string templateName => modelEntity.ModelPath;

    public float modelScale => modelEntity.ModelScale;

    /// <summary>
    /// How many times larger it is drawn than it is, so that one sees who it is. Its reach, and who reaches it, stay the same.
    /// </summary>
    public float Stature { get; private set; } = 1;

    /// <summary>How wide and high one sees it, in the model's own space; null for a tower, which turns to nobody.</summary>
    public Vector2? SeenSize { get; private set; }

    /// <summary>From its feet to its bar.</summary>
    public Vector3 offset { get; private set; }

    public BattleProp baseBattleProp { get; } = new();

    public List<SkillLevelEntity> skills { get; protected set; } = [];

    /// <summary>May fall below 0.</summary>
    public float curHp { get; set; }

    /// <summary>The hit points before the last deduction; for the lord, those that he began with.</summary>
    public float preHp { get; set; }

    public float CurAnger { get; set; }

    /// <summary>Anger gained every <see cref="angerBaseRecSpeed"/> seconds.</summary>
    public int renewalAnger { get; protected init; }

    public float angerBaseRecSpeed { get; protected init; } = 1;

    /// <summary>The damage that this hero has dealt in the battle.</summary>
    public long heroHurtVaule { get; set; }

    /// <summary>Null before it is put on the map. Once it has left, the model may be somebody else's.</summary>
    public SceneObject? obj { get; private set; }

    public AgentBaseController? agentController { get; private set; }

    public Transform Transform => obj!.Transform;

    /// <summary>Where it stands, or stood when it left.</summary>
    public Vector3 Position => leftAt ?? obj?.Transform.Position ?? birthPos;

    /// <summary>The middle of its body, where shots are aimed.</summary>
    public Vector3 Middle => PointAt(EffectOffsetType.MIDDLE);

    public bool ActiveSelf => IsOnField && obj!.Active;

    public bool IsOnField => leftAt is null && obj.Alive();

    protected static BattleManager Battle => BattleManager.Instance;

    public bool IsDie() => curHp <= 0;

    public Vector3 PointAt(EffectOffsetType height) => Position + CalculateManager.SetEffectPos(modelEntity, height) * Stature;

    /// <summary>The part of the model with that name; without one, the model itself.</summary>
    public SceneObject HangPoint(string part) => (part == "" ? null : obj!.Find(part)) ?? obj!;

    /// <summary>How many times larger than its row says such a figure is drawn on the road.</summary>
    public static float StatureOf(ModelEntity model, AgentType type) => type switch
    {
        AgentType.MONSTER => BattlePlan.Point(model.ColliderSize).X < GiantWidth ? StrayStature : GiantStature,
        AgentType.ASSIST_TOWER => 1,
        _ => HeroStature,
    };

    /// <summary>A figure that looks like the agent and does nothing.</summary>
    public SceneObject? CreateLikeness(SceneObject parent)
    {
        var figure = PveResources.Load(templateName)?.Create(parent);
        figure?.Transform.LocalEuler = birthDir;
        GiveSize(figure);
        return figure;
    }

    /// <summary>Makes a model as large as the agent.</summary>
    public void GiveSize(SceneObject? model)
    {
        model?.Transform.LocalScale = new(modelScale);
        model?.Below<Model>()?.Transform.LocalScale = new(Stature);
    }

    /// <summary>Puts the agent on the map. It is registered before its controller starts, so that talents find it.</summary>
    public T CreatObj<T>(string newGpid) where T : AgentBaseController, new()
    {
        ResetBuff();
        (gpid, leftAt) = (newGpid, null);
        obj = EntityMgr.LoadEntity(templateName) ?? throw new InvalidDataException($"Agent {id} has no model.");
        obj.Name = gpid;
        obj.SetParent(null);
        (Transform.LocalPosition, Transform.LocalEuler) = (birthPos, birthDir);
        GiveSize(obj);
        obj.Get<AgentBaseController>()?.Dismiss();
        var controller = obj.Add<T>();
        agentController = controller;
        Battle.agentManager.AddAgent(agentType, gpid, this);
        controller.InitData(this);
        return controller;
    }

    public virtual void SetAnger(float value, bool killEnemy) { }

    public virtual void ClearAnger() => CurAnger = 0;

    /// <summary>Shows a buff's effect on the model, once for each type and effect.</summary>
    public void CreatBuffEffect(int effectId, BuffType buffType)
    {
        if (effectId == 0 || !IsOnField || buffEffectDic.ContainsKey((buffType, effectId)))
            return;
        if (ViewManager.Instance.GetEffectEntityById(effectId) is not { } row)
            WQDebug.Log($"Effect {effectId} has no row.");
        else if (Wear(row.Path, (EffectOffsetType)row.EffectOffset) is { } effect)
            buffEffectDic[(buffType, effectId)] = effect;
    }

    /// <summary>While another buff of the type runs, its effects stay; they all go with the last.</summary>
    public void RemoveBuffEffect(BuffType buffType)
    {
        if (HasBuff(buffType))
            return;
        foreach (var (key, effect) in buffEffectDic)
        {
            if (key.Type == buffType && buffEffectDic.Remove(key))
                CalculateManager.ReclaimEffect(effect);
        }
    }

    /// <summary>Ends all its buffs, and forgets whatever they or anybody else have changed.</summary>
    public virtual void ResetBuff()
    {
        Battle.bufferManager.GetBuffer(gpid)?.SetEnd();
        // The beaten hear of no buff's end, but the world boss walks on.
        Reverse(false);
        ResetModifiers();
        isCrit = isOpenShield = TriggerPassiveSkill = UseStopSkill = Invincible = false;
        isStopMove = isActionMotionless = isStrikeFly = false;
        foreach (var effect in buffEffectDic.Values)
            CalculateManager.ReclaimEffect(effect);
        buffEffectDic.Clear();
        if (IsOnField)
            agentController?.Clear();
    }

    /// <summary>A pooled effect that goes along with the model. The caller returns it, or gives it a life time.</summary>
    public SceneObject? Wear(string path, EffectOffsetType at)
    {
        // Figures lean back, and what hangs on their bodies stays over their heads. Where a stray's health is, it stands below that.
        var body = at == EffectOffsetType.UP && !(agentType == AgentType.MONSTER && SeenSize?.X < WidestWithBar)
            ? obj!.Below<Model>()?.Object : null;
        var place = PointAt(at) - (body is null ? 0 : SinksWithSize * (signSize - 1)) * Vector3.UnitY;
        var effect = CalculateManager.LoadEntity(path, place, Transform, body ?? obj);
        effect?.Transform.LocalScale = new(signSize / (body?.Transform.LocalScale.X ?? 1));
        return effect;
    }

    internal void Leave()
    {
        ResetBuff();
        leftAt = Position;
    }

    /// <summary>Strays and towers learn nothing.</summary>
    protected static List<SkillLevelEntity> FirstLevels(IEnumerable<int> skillIds) =>
        [.. skillIds.Select(skillId => SkillManager.Instance.GetSkillLevelConfig(skillId, 1)).OfType<SkillLevelEntity>()];

    protected void SetModel(int modelId)
    {
        modelEntity = ViewManager.Instance.GetModelConfigById(modelId) ?? ViewManager.Instance.GetModelConfigById(SpareModelId) ?? new();
        SetStature(share: 1);
    }

    /// <param name="share">How large it is drawn, beside others of its kind.</param>
    protected void SetStature(float share)
    {
        Stature = StatureOf(modelEntity, agentType) * share;
        var size = BattlePlan.Point(modelEntity.ColliderSize) * Stature;
        SeenSize = agentType == AgentType.ASSIST_TOWER ? null : new(size.X, size.Y * WithHat);
        var seen = agentType switch { AgentType.ASSIST_TOWER => 1, AgentType.MONSTER => LeaningHeight, _ => FacingHeight };
        offset = BattlePlan.Point(modelEntity.HpOffset) * (Stature * seen);
        signSize = agentType == AgentType.MONSTER ? MathF.Max(1, size.X / StrayStature) : 1;
    }

    private bool HasBuff(BuffType buffType) => Battle.bufferManager.HaveSameTypeBuff(gpid, buffType);
}
