/*
 * Keeps what the player has reached in each code and answers what can be raised, what it gives and
 * what is wished for. Records come from the server, as a whole through LoadCodeInfo or one by one
 * through UpdateCodeInfo, and the commands only send. The screens join these records with the
 * tables in Growth, where the row of the present star plus one is the next step. Wishes are kept
 * apart from the records, in likes.
 */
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

    /// <summary>
    /// By code id. An update puts a new object in place of the old one, so fetch a record again
    /// instead of holding it.
    /// </summary>
    private readonly Dictionary<int, DaduruCodeInfo> mDaduruCodeInfoDic = [];

    /// <summary>The player's wishes.</summary>
    private readonly RoleRecord<DaduruCodeLikeRoot> likes = new("daduru_code_like_{0}_{1}");

    private CodeGrowth? growth;

    /// <summary>
    /// Built at the first use and kept until Clear.
    /// </summary>
    public CodeGrowth Growth => growth ??= new(Tables.Source);

    public int TotalValue => mDaduruCodeInfoDic.Values.Sum(code => code.codePoint);

    private static KnapsackManager Bag => KnapsackManager.Instance;

    public override void Clear()
    {
        mDaduruCodeInfoDic.Clear();
        likes.Forget();
        growth = null;
    }

    /// <summary>Null for a code of which nothing is known yet.</summary>
    public DaduruCodeInfo? GetDaduruCodeInfo(int codeId) => mDaduruCodeInfoDic.GetValueOrDefault(codeId);

    /// <summary>
    /// Unknown stands both for a code without a record and for a rule that its record does not
    /// name. Callers add 1 to the result to find the next row.
    /// </summary>
    public int StarOfRule(int codeId, int ruleId) =>
        GetDaduruCodeInfo(codeId)?.avtivatedDic.GetValueOrDefault(ruleId, CodeGrowth.Unknown) ?? CodeGrowth.Unknown;

    public int StarOfSkill(int codeId, int skillId) =>
        GetDaduruCodeInfo(codeId)?.skillDic.GetValueOrDefault(skillId, CodeGrowth.Unknown) ?? CodeGrowth.Unknown;

    /// <summary>In the order of their table. One that has no row at its star is left out.</summary>
    public List<int> SkillsOf(DaduruCodeEntity code) =>
    [
        .. Growth.Skills.Values.Where(row => code.SkillIds.Contains(row.SkillId) && row.Star == StarOfSkill(code.Id, row.SkillId))
            .Select(row => row.SkillId),
    ];

    /// <summary>What one code gives, or all of them.</summary>
    public OrderedDictionary<AttributeType, float> GetTotalProp(int codeId = 0)
    {
        // Starting with the promised types fixes their order; other types follow as they turn up.
        // Two codes that give 100 and 50 of one attribute add up to 150.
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

    /// <summary>
    /// Without a record the comparison with null is false, so such a skill is not red even if its
    /// row asks for 0.
    /// </summary>
    public bool IsSkillRed(int codeId, int skillId) =>
        Growth.Skills.TryGetValue((skillId, StarOfSkill(codeId, skillId) + 1), out var next)
        && GetDaduruCodeInfo(codeId)?.codePoint >= next.CodePoint && Bag.IsCostEnough(next.CostInfo);

    public bool IsRedByCode(DaduruCodeEntity code) =>
        code.Attrs.Any(rule => IsAttrRed(code.Id, rule)) || SkillsOf(code).Exists(skill => IsSkillRed(code.Id, skill));

    /// <summary>
    /// Costs are paid from the bag, so a change in the knapsack can change this answer.
    /// </summary>
    [Lights(WndType.DaduruCode, SceneEvent.ON_KNAPSACK_CHANGE)]
    public bool GetRed() => Growth.Codes.Values.Any(IsRedByCode);

    public bool GetLike(int codeId, int ruleId) => likes.Value.Root.Any(like => (like.Id, like.AttrId) == (codeId, ruleId) && like.Val > 0);

    public void SetLike(int codeId, int ruleId, bool isLiked)
    {
        // The old entry of this pair is left out before the new one is added, so a pair does not
        // pile up. A wish taken back stays as an entry with Val 0, which GetLike counts as no
        // wish.
        var others = likes.Value.Root.Where(like => (like.Id, like.AttrId) != (codeId, ruleId));
        likes.Save(new() { Root = { others, new DaduruCodeLikeEntity { Id = codeId, AttrId = ruleId, Val = isLiked ? 1 : 0 } } });
    }

    [Reads("daduruCode")]
    private void LoadCodeInfo(JsonValue records)
    {
        // Codes that the new list does not name must not survive from the old one.
        mDaduruCodeInfoDic.Clear();
        foreach (var record in records)
            UpdateCodeInfo(record);
    }

    [Push(NetCall.ON_UPDATE_DADURU_CODE_INFO, Member = "data")]
    private void UpdateCodeInfo(JsonValue record)
    {
        if (!record.IsNull())
            mDaduruCodeInfoDic[record.GetInt("id")] = new(record);
    }
}
