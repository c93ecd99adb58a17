namespace Sixways.Game.Battle;

/// <summary>A hero in the battle screen's row, with its kind of damage and what the mode says of it.</summary>
public sealed class FightHeroIcon : Component
{
    /// <summary>Below a mark a portrait is so much smaller, and higher by what that leaves: no mark covers a face.</summary>
    private const float SizeWithMark = 0.82f, RiseWithMark = 8;

    private SceneObject portrait = null!;
    private HeroItemCtrl icon = null!;
    private Sprite damageTypeIcon = null!;
    private Badge mark = null!;

    public AgentHero agent { get; private set; } = null!;

    public static string GetDamageTypeIcon(int damageType) =>
        damageType switch { 1 => "ty_wugong", 2 => "ty_mogong", 3 => "ty_shuangxiu", _ => "" };

    public void Init(AgentHero hero, bool rowCanScroll)
    {
        var plan = BattleManager.Instance.plan;
        var isBarred = plan.BarredHeroes.Contains(hero.id);
        (agent, Object.Get<HeroIconDrag>()!.IsForEmbattle) = (hero, rowCanScroll);
        if (BattleManager.Instance.Rules.IsHeroTrial)
            icon.SetInfo(hero.id, level: 0, grade: 1, starLevel: 0);
        else
            icon.ShowFighter(hero.id, hero.isAssist);
        icon.SetIconState(!isBarred);
        damageTypeIcon.SpriteName = GetDamageTypeIcon(hero.heroEntity.DamageType);
        Object.Get<HoverTip>()!.Text = LanguageTool.GetText(hero.name);
        mark.Hue = isBarred ? Hue.Ruby : Hue.Azure;
        mark.Text = isBarred ? LanguageTool.GetText(BattleManager.Instance.Rules.BarredKeys.Mark)
            : hero.isAssist ? LanguageTool.GetText("world_boss_help_num_1")
            : plan.HeroSeconds.TryGetValue(hero.id, out var seconds) ? $"{seconds}s"
            : plan.Rule?.Mark(hero.id) ?? "";
        var hasMark = mark.Text != "";
        portrait.Transform.LocalScale = new(hasMark ? SizeWithMark : 1);
        portrait.Transform.LocalPosition = new(0, hasMark ? RiseWithMark : 0, 0);
    }
}
