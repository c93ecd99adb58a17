using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>
/// A hero or a piece of gear before and after a new grade or star. A tap anywhere closes it. A hero's growth fills the screen, that of a
/// piece a card.
/// </summary>
public sealed class GrowShowController : UIComponent
{
    private const int MostInOneColumn = 3, WidthOfTwoColumns = 600;
    private const float CheerAfter = .4f;

    /// <summary>In the middle.</summary>
    private static readonly Vector3 Alone = new(-278, 0, 0);

    private SceneObject card = null!, light = null!;
    private Burst rays = null!;
    private HeroView heroView = null!;
    private HeroStars stars = null!;
    private Label title = null!, powerGain = null!, awakenVal = null!;
    private HeroItemCtrl lastHero = null!, curHero = null!;
    private KnapsackItemCtr lastEquip = null!, curEquip = null!;
    private AttributeRows rows = null!;
    private int unLockSkillId;

    /// <param name="type">A new grade or a new star.</param>
    public static GrowShowController CreateByHero(HeroInfo oldInfo, HeroInfo info, GrowShowType type)
    {
        var isStar = type == GrowShowType.starUpLevel;
        var screen = Open(isStar ? "grow_show_up_star" : "grow_show_up_grade");
        screen.lastHero.Object.Active = screen.curHero.Object.Active = true;
        screen.ShowHero(info, isStar);
        screen.lastHero.Init(oldInfo);
        screen.curHero.Init(info);
        screen.ShowRows(isStar
            ? [.. Changes(GlobalConfig.Instance.heroUpStarShowAttr, oldInfo, info), .. GrowthRows(info)]
            : [.. GradeRow(oldInfo, info), .. Changes(GlobalConfig.Instance.heroUpGradeShowAttr, oldInfo, info)]);
        screen.powerGain.Text = PowerGained(oldInfo.battleSword, info.battleSword);
        if (!isStar)
            screen.ShowGrade(oldInfo, info);
        return screen;
    }

    public static GrowShowController CreateByEquip(EquipInfo oldEquipInfo, EquipInfo curEquipInfo)
    {
        var screen = Open("grow_show_up_star");
        screen.lastEquip.Object.Active = screen.curEquip.Object.Active = true;
        screen.light.Active = false;
        screen.card.Transform.LocalPosition = Alone;
        screen.lastEquip.Init(oldEquipInfo);
        screen.curEquip.Init(curEquipInfo);
        screen.powerGain.Text = PowerGained(oldEquipInfo.swordVal, curEquipInfo.swordVal);
        var power = new AttributeFact("sign_power", LanguageTool.GetText(LanguageConstant.FIGHTING_POWER), $"{oldEquipInfo.swordVal:N0}",
            $"{curEquipInfo.swordVal:N0}");
        screen.ShowRows([power, .. oldEquipInfo.Attributes.Base.Keys.Where(attr => curEquipInfo.GetAttrDicByType(attr) > 0)
            .Select(attr => AttributeFact.Change(attr, oldEquipInfo.GetAttrDicByType(attr), curEquipInfo.GetAttrDicByType(attr)))]);
        return screen;
    }

    /// <summary>The news of the skill belongs to the screen below.</summary>
    public override void BackEnd()
    {
        var skill = unLockSkillId;
        EndThen(skill > 0 ? () => GrowShowTipsCtr.CreateBySkillUnlock(skill) : null);
    }

    /// <summary>How much power has come, and what share that is: sixty points may be a twentieth of a piece. Empty when none has.</summary>
    private static string PowerGained(long before, long now) => now <= before
        ? ""
        : LanguageTool.GetText("grow_show_power_share", $"{now - before:N0}", $"{100f * (now - before) / Math.Max(1, before):0.#}");

    private static IEnumerable<AttributeFact> Changes(IEnumerable<int> shown, HeroInfo oldInfo, HeroInfo info) => shown
        .Select(id => (AttributeType)id).Select(attr => AttributeFact.Change(attr, oldInfo.GetAttrValue(attr), info.GetAttrValue(attr)));

    private static GrowShowController Open(string titleKey)
    {
        GrowShowTipsCtr.HidePanel();
        var screen = Create<GrowShowController>("GrowShow");
        screen.title.Text = LanguageTool.GetText(titleKey);
        return screen;
    }

    /// <summary>What each level brings, under the last star and under the new one.</summary>
    private static IEnumerable<AttributeFact> GrowthRows(HeroInfo hero)
    {
        var before = HeroManager.Instance.GetHeroStarConfig(hero.heroId, hero.starLevel - 1)?.WholeGrowth;
        var after = HeroManager.Instance.GetHeroStarConfig(hero.heroId, hero.starLevel)?.WholeGrowth;
        if (before == null || after == null || !LanguageManager.GetInstance().IsForeignLanguages())
            return [];
        return before.Zip(after, (old, now) => AttributeFact.Change(old.Attr, old.Value, now.Value, point: 1))
            .Select(fact => fact with { Name = $"{fact.Name} {LanguageTool.GetText("grow_up")}" });
    }

    private void ShowHero(HeroInfo hero, bool isStar)
    {
        rays.Quality = (int)hero.config.Quality;
        heroView.Object.Active = true;
        heroView.Show(hero.config);
        stars.Level = hero.starLevel;
        After(CheerAfter, heroView.Rejoice, TimeKind.Real);
        if (isStar)
            After(CheerAfter, stars.Pop, TimeKind.Real);
    }

    /// <summary>Nothing for a further step of the same grade.</summary>
    private static IEnumerable<AttributeFact> GradeRow(HeroInfo oldInfo, HeroInfo info) =>
        info.grade > oldInfo.grade ? [new("sign_up", LanguageTool.GetText("military_rank"), $"{oldInfo.grade}", $"{info.grade}")] : [];

    /// <summary>Many rows stand in two columns, the first half of them at the left.</summary>
    private void ShowRows(AttributeFact[] facts)
    {
        var lines = facts.Length > MostInOneColumn ? (facts.Length + 1) / 2 : facts.Length;
        if (lines < facts.Length)
            (rows.Columns, rows.Width) = (2, WidthOfTwoColumns);
        rows.Show(facts.Index().OrderBy(entry => entry.Index % lines).Select(entry => entry.Item));
    }

    private void ShowGrade(HeroInfo oldInfo, HeroInfo info)
    {
        var awakened = info.awakenValue - oldInfo.awakenValue;
        if (awakened >= 1)
            awakenVal.Text = $"{LanguageTool.GetText("hero_awaken_title")} {WidgetUtility.GetTextWithColor(Palette.Good, $"+{awakened}")}";
        var climbed = HeroManager.Instance.GetHeroGradeConfigByHeroId(info.heroId, oldInfo.grade, oldInfo.gradeStep);
        if (info.gradeStep == 0 && climbed != null)
            unLockSkillId = climbed.UnlockSkillId;
    }
}
