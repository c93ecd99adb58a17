namespace Sixways.Game.Battle;

/// <summary>A hero in the battle screen's row, with its kind of damage and what the mode says of it.</summary>
public sealed class FightHeroIcon : Component
{
    /// <summary>Below a mark a portrait is so much smaller, and higher by what that leaves: no mark covers a face.</summary>
    private const float SizeWithMark = 0.82f, RiseWithMark = 8;

    private SceneObject portrait = null!, better = null!;
    private HeroItemCtrl icon = null!;
    private Sprite damageTypeIcon = null!;
    private Badge mark = null!, recruit = null!;
    private HeroInfo? bettered;

    public AgentHero agent { get; private set; } = null!;

    public static string GetDamageTypeIcon(int damageType) =>
        damageType switch { 1 => "ty_wugong", 2 => "ty_mogong", 3 => "ty_shuangxiu", _ => "" };

    /// <summary>Somebody else's hero may bear the name of one's own.</summary>
    public static string HintOf(AgentHero hero) =>
        (hero.isAssist ? HeroManager.Instance.assistHero : HeroManager.Instance.GetHeroInfoById(hero.id)) is { } record
            ? HeroHint.OnTheRoad(record)
            : "";

    /// <param name="weakest">Of those who stand, the one whose place he would fill better; null for nobody.</param>
    public void Init(AgentHero hero, bool rowCanScroll, HeroInfo? weakest)
    {
        var plan = BattleManager.Instance.plan;
        var isBarred = plan.BarredHeroes.Contains(hero.id);
        (agent, Object.Get<HeroIconDrag>()!.IsForEmbattle) = (hero, rowCanScroll);
        bettered = weakest;
        icon.ShowFighter(hero.id, hero.isAssist);
        icon.SetIconState(!isBarred);
        damageTypeIcon.SpriteName = GetDamageTypeIcon(hero.heroEntity.DamageType);
        var hint = Object.Get<HoverTip>()!;
        hint.Text = HintOf(hero);
        hint.Note = weakest == null ? null : TeamSign.NoteOn(HeroManager.Instance.GetOwnHero(hero.id)!, weakest);
        better.Active = weakest != null;
        mark.Hue = isBarred ? Hue.Ruby : Hue.Azure;
        mark.Text = isBarred ? LanguageTool.GetText(BattleManager.Instance.Rules.BarredKeys.Mark)
            : hero.isAssist ? LanguageTool.GetText("world_boss_help_num_1")
            : plan.HeroSeconds.TryGetValue(hero.id, out var seconds) ? $"{seconds}s"
            : plan.Rule?.Mark(hero.id) ?? "";
        var hasMark = mark.Text != "";
        portrait.Transform.LocalScale = new(hasMark ? SizeWithMark : 1);
        portrait.Transform.LocalPosition = new(0, hasMark ? RiseWithMark : 0, 0);
        recruit.Text = HeroManager.Instance.IsRecruit(hero.id) ? LanguageTool.GetText("roster_new") : "";
    }

    private void OnPress() => FightWnd.Instance?.OnPressed(agent, bettered);
}
