using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>A skill's picture with its name or kind below: locked while the hero's grade is too low, shining once it is awakened.</summary>
public sealed class SkillItem : Pressable
{
    private const float BadgeShare = .34f, HaloShare = 1.7f;

    private SkillLevelEntity? skillLevelInfo;
    private Action<int, int>? backFun;
    private bool isAwakened, showsType;

    public int skillId { get; private set; }

    /// <summary>The level that tips should describe; 0 for a skill that the hero lacks.</summary>
    public int tipsLevel { get; private set; }

    public bool Locked { get; set => Set(ref field, value); }

    public bool Selected { get; set => Set(ref field, value); }

    /// <summary>False where the name stands elsewhere.</summary>
    public bool ShowsCaption { get; set => Set(ref field, value); } = true;

    protected override bool TakesTouches => backFun != null;

    /// <param name="isOutType">The caption is the kind of skill, not its name.</param>
    /// <param name="grade">The hero's grade; -1 locks nothing.</param>
    /// <param name="h_id">0 for no hero.</param>
    /// <param name="level">The level to tell of where there is no hero.</param>
    public void SetInfo(int id, bool isOutType, Action<int, int>? fun, int grade, int h_id, bool isAddLevel = false, int level = 1)
    {
        var hero = HeroManager.Instance.GetHeroInfoById(h_id);
        skillId = hero?.GetExclusiveSkillId(id) ?? id;
        tipsLevel = hero?.GetSkillLevel(skillId, isAddLevel) ?? level;
        skillLevelInfo = SkillManager.Instance.GetSkillLevelConfig(skillId, 1);
        Locked = grade != -1 && !(grade >= skillLevelInfo?.UnlockGrade);
        (backFun, isAwakened, showsType) = (fun, hero?.IsHeroSkillAwaken(skillId) ?? false, false);
        Text = isOutType ? KindOf(skillId) : LanguageTool.GetText(skillLevelInfo?.Name ?? "");
        if (fun != null)
            Object.GetOrAdd<HoverTip>().Text = HintOf(SkillManager.Instance.GetSkillLevelConfig(skillId, Math.Max(1, tipsLevel)));
        Refresh();
    }

    /// <summary>The skill's name, and what it does at this level.</summary>
    public static string HintOf(SkillLevelEntity? row) => row == null ? ""
        : $"{WidgetUtility.GetTextWithColor(Palette.Honey, LanguageTool.GetText(row.Name))}\n{LanguageTool.GetText(row.Desc)}";

    /// <summary>"Attack", "Golden Skill" and so on.</summary>
    public static string KindOf(int skillId) =>
        LanguageTool.GetTextOf(LanguageConstant.SKILL_OUTPUT_TYPE, (int?)SkillManager.Instance.GetSkillConfigById(skillId)?.Type ?? 0);

    /// <summary>Shows the badge of the kind of damage.</summary>
    public void SetSkillTypeStatus(bool show) => Set(ref showsType, show);

    protected override void ComposeBody()
    {
        if (isAwakened)
            DrawSquare("halo", "glow", 0, 0, Width * HaloShare).Colour = Palette.Honey;
        var picture = Part<SkillPicture>("icon", 0, 0, Width, Height);
        (picture.Picture, picture.Text) = (skillLevelInfo?.Icon ?? "", ShowsCaption ? Text : "");
        (picture.Locked, picture.Selected) = (Locked, Selected);
        if (showsType && skillLevelInfo is { AttackEffectType: not AttackEffectType.None and var type })
            DrawSquare("type", $"ty_attack_{(int)type}", Left + Width * .12f, Top - Height * .12f, Width * BadgeShare, Locked);
    }

    protected override void OnClicked()
    {
        base.OnClicked();
        if (skillId != 0)
            backFun.Call(skillId, tipsLevel);
    }
}
