using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>The player's codes, and the rules that the player wishes for.</summary>
public sealed partial class DaduruCodeMgr : FeatureManager<DaduruCodeMgr>
{
    /// <summary>What codes can give: these are listed first, and also while they are 0.</summary>
    private static readonly AttributeType[] Promised =
    [
        AttributeType.MaxHp, AttributeType.Attack, AttributeType.MaxHpPer, AttributeType.AttackPer,
        AttributeType.Exterminate1, AttributeType.Resist1, AttributeType.Exterminate2, AttributeType.Resist2,
        AttributeType.Exterminate3, AttributeType.Resist3, AttributeType.Exterminate4, AttributeType.Resist4,
        AttributeType.Exterminate5, AttributeType.Resist5, AttributeType.Exterminate6, AttributeType.Resist6,
    ];

    private readonly Dictionary<int, DaduruCodeInfo> mDaduruCodeInfoDic = [];
    private readonly OrderedDictionary<(int Code, int Rule), int> likeDic = [];
    private CodeGrowth? growth;

    public CodeGrowth Growth => growth ??= new(Tables.Source);

    public int TotalValue => mDaduruCodeInfoDic.Values.Sum(code => code.codePoint);

    private static KnapsackManager Bag => KnapsackManager.Instance;

    private static string LikeFile => RoleRecord.Name("daduru_code_like_{0}_{1}");

    public override void Clear()
    {
        mDaduruCodeInfoDic.Clear();
        likeDic.Clear();
        growth = null;
    }

    /// <summary>Null for a code of which nothing is known yet.</summary>
    public DaduruCodeInfo? GetDaduruCodeInfo(int codeId) => mDaduruCodeInfoDic.GetValueOrDefault(codeId);

    public int StarOfRule(int codeId, int ruleId) =>
        GetDaduruCodeInfo(codeId)?.avtivatedDic.GetValueOrDefault(ruleId, CodeGrowth.Unknown) ?? CodeGrowth.Unknown;

    public int StarOfSkill(int codeId, int skillId) =>
        GetDaduruCodeInfo(codeId)?.skillDic.GetValueOrDefault(skillId, CodeGrowth.Unknown) ?? CodeGrowth.Unknown;

    /// <summary>What one code gives, or all of them.</summary>
    public OrderedDictionary<AttributeType, float> GetTotalProp(int codeId = 0)
    {
        var sum = new OrderedDictionary<AttributeType, float>(Promised.Select(type => KeyValuePair.Create(type, 0f)));
        foreach (var code in mDaduruCodeInfoDic.Values.Where(code => codeId == 0 || code.id == codeId))
        {
            foreach (var bonus in Growth.Bonuses(code.avtivatedDic, code.skillDic))
                sum[bonus.Attr] = sum.GetValueOrDefault(bonus.Attr) + bonus.Value;
        }
        return sum;
    }

    public bool IsAttrRed(int codeId, int ruleId) =>
        Growth.Rules.TryGetValue((ruleId, StarOfRule(codeId, ruleId) + 1), out var next) && Bag.IsCostEnough(next.CostInfo);

    public bool IsSkillRed(int codeId, int skillId) =>
        Growth.Skills.TryGetValue((skillId, StarOfSkill(codeId, skillId) + 1), out var next)
        && GetDaduruCodeInfo(codeId)?.codePoint >= next.CodePoint && Bag.IsCostEnough(next.CostInfo);

    public bool IsRedByCode(DaduruCodeEntity code) =>
        code.Attrs.Any(rule => IsAttrRed(code.Id, rule)) || code.SkillIds.Any(skill => IsSkillRed(code.Id, skill));

    [Lights(WndType.DaduruCode, SceneEvent.ON_KNAPSACK_CHANGE)]
    public bool GetRed() => Growth.Codes.Values.Any(IsRedByCode);

    public bool GetLike(int codeId, int ruleId) => likeDic.GetValueOrDefault((codeId, ruleId)) > 0;

    /// <summary>Wishes are kept on this machine.</summary>
    public void SetLike(int codeId, int ruleId, bool isLiked)
    {
        likeDic[(codeId, ruleId)] = isLiked ? 1 : 0;
        var root = new DaduruCodeLikeRoot();
        root.Root.Add(likeDic.Select(like => new DaduruCodeLikeEntity { Id = like.Key.Code, AttrId = like.Key.Rule, Val = like.Value }));
        VeskDataManager.GetInstance().WriteData(LikeFile, root, VeskDataManager.DATA_LOG_FORMAT);
    }

    [Reads("daduruCode")]
    private void LoadCodeInfo(JsonValue records)
    {
        mDaduruCodeInfoDic.Clear();
        foreach (var record in records)
            UpdateCodeInfo(record);
        likeDic.Clear();
        var likes = VeskDataManager.GetInstance().LoadExteralData(LikeFile, DaduruCodeLikeRoot.Parser, VeskDataManager.DATA_LOG_FORMAT);
        foreach (var like in likes?.Root ?? [])
            likeDic[(like.Id, like.AttrId)] = like.Val;
    }

    [Push(NetCall.ON_UPDATE_DADURU_CODE_INFO, Member = "data")]
    private void UpdateCodeInfo(JsonValue record)
    {
        if (!record.IsNull())
            mDaduruCodeInfoDic[record.GetInt("id")] = new(record);
    }
}
