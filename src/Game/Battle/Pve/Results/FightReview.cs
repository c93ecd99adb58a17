namespace Sixways.Game.Battle;

/// <summary>
/// What a fight looks like afterwards: how near it was, who got past, and the first thing that the player himself could have done better.
/// The pages of a defeat and of a missing star only show it.
/// </summary>
internal static class FightReview
{
    /// <summary>From these shares on, a boss's shield, its mending, or skills that were spent on others are worth a word.</summary>
    private const float MuchInVain = 0.25f, MuchMended = 0.1f, FewStruck = 0.25f;

    private const int MostNames = 2;

    /// <summary>A skill that was cast at the right moment strikes so many strays.</summary>
    private const int Crowd = 2;

    /// <summary>The kind of damage that a hero deals; the others are physical.</summary>
    private const int Magic = 2;

    /// <summary>How much health the one had left who has won; null where it was no single one.</summary>
    public static string? HowNear => Victor is { } victor ? TellOf("battle_lost_to", victor, victor.HpOnArrival)
        : Fight.Boss is { } boss ? TellOf("battle_lost_beside", boss, boss.curHp)
        : null;

    public static string HealthKept => Fight.mainHeroAgent is { } lord
        ? LanguageTool.GetText("full_star_kept", (int)(lord.ShareLeft * 100)) : LanguageTool.GetText("full_star_rule");

    /// <summary>The worst who have reached the lord; empty if there was nobody.</summary>
    public static string GotPast
    {
        get
        {
            var kinds = KindsPast.Select(static kind => (kind.Key, Count: kind.Count())).ToList();
            var names = kinds.Select(static kind => kind.Count > 1 ? $"{kind.Count} × {kind.Key}" : kind.Key);
            var worst = string.Join(", ", names.Take(MostNames));
            return kinds.Count == 0 ? ""
                : kinds.Count <= MostNames ? LanguageTool.GetText("full_star_past", worst)
                : LanguageTool.GetText("full_star_past_more", worst, kinds.Skip(MostNames).Sum(static kind => kind.Count));
        }
    }

    /// <summary>Who did all that he could has to grow.</summary>
    public static string AdviceAfterDefeat
    {
        get
        {
            var plan = BattleManager.Instance.plan;
            return Missed is var (key, count) ? LanguageTool.GetText($"battle_lose_{key}", count)
                : (Victor ?? Fight.Boss) is { } boss && WhyItStood(boss) is { } reason ? reason
                : plan.Advice != "" ? plan.Advice
                : LanguageTool.GetText(Victor is null ? "battle_lose_advice" : "battle_lose_boss");
        }
    }

    /// <inheritdoc cref="AdviceAfterDefeat"/>
    public static string AdviceAfterVictory
    {
        get
        {
            if (Missed is var (key, count))
                return LanguageTool.GetText($"full_star_{key}", count);
            var worst = KindsPast.FirstOrDefault();
            return (worst?.First() as AgentMonster)?.monsterEntity.GetArmour() switch
            {
                Armour.Physical when MostDeal(magic: false) => LanguageTool.GetText("full_star_physical", worst!.Key),
                Armour.Magic when MostDeal(magic: true) => LanguageTool.GetText("full_star_magic", worst!.Key),
                _ when GameMgr.Instance is null || FightCreatHeroControl.HasFreeBase => LanguageTool.GetText("full_star_bend"),
                _ => LanguageTool.GetText(IsTooWeak || WasTimely ? "full_star_grow" : "full_star_moment"),
            };
        }
    }

    private static AgentManager Fight => BattleManager.Instance.agentManager;

    /// <summary>Whoever has felled the lord with a single blow.</summary>
    private static AgentMonster? Victor => Fight.mainHeroAgent is { attackAgent: AgentMonster stray } lord
        && lord.IsDie() && Fight.FellsLord(stray.GetAttack()) ? stray : null;

    /// <summary>Those who have reached the lord, by name and the worst first.</summary>
    private static IEnumerable<IGrouping<string, Agents>> KindsPast => Fight.Arrived
        .GroupBy(static stray => LanguageTool.GetText(stray.name)).OrderByDescending(static kind => kind.Sum(stray => stray.GetAttack()));

    /// <summary>What the player has left undone, as the end of a text's key, and how often: empty milestones, or uncast skills.</summary>
    private static (string Key, int Count)? Missed
    {
        get
        {
            var battle = BattleManager.Instance;
            if (GameMgr.Instance is null)
                return null;
            if (battle.plan.Rule is null && FightWnd.RoomForMore() is > 0 and var free)
                return ("empty", free);
            return !battle.selfmotionBattle && Uncast is > 0 and var uncast ? ("uncast", uncast) : null;
        }
    }

    /// <summary>
    /// How many heroes had a skill ready that should have been cast: at least while most of those came past who have reached the lord.
    /// Whoever keeps skills for a boss has left them undone only if there were more of them than he has cast at all. A single hero, or a
    /// few when one stray came, may just have become ready.
    /// </summary>
    private static int Uncast
    {
        get
        {
            var heroes = Fight.agentHeroList.OfType<AgentHero>().ToList();
            var (arrived, most) = (Fight.Arrived.Count, heroes.Count / 2);
            if (arrived == 0 || BattleManager.Instance.plan.HasBoss)
            {
                var ready = heroes.Count(static hero => hero.CanUseSpecialSkill());
                return ready > Math.Max(most, heroes.Sum(static hero => hero.Casts)) ? ready : 0;
            }
            var idle = heroes.Count(hero => hero.LetPast > arrived / 2);
            return idle > most || (idle > 1 && arrived > 1) ? idle : 0;
        }
    }

    /// <summary>The player's heroes are below the strays' level, as far as those have one.</summary>
    private static bool IsTooWeak => Fight.Fought.Select(HeroManager.Instance.GetHeroInfoById).OfType<HeroInfo>()
        .Select(static hero => hero.level).DefaultIfEmpty(int.MaxValue).Average() < BattleManager.Instance.plan.MonsterLevel;

    /// <summary>No stray came past a ready skill, and those that were cast have struck many before they were at the door.</summary>
    private static bool WasTimely
    {
        get
        {
            var heroes = Fight.agentHeroList.OfType<AgentHero>().ToList();
            return heroes.TrueForAll(static hero => !hero.WasLate)
                && heroes.Sum(static hero => hero.Caught) >= heroes.Sum(static hero => hero.Casts) * Crowd;
        }
    }

    private static string TellOf(string key, Agents stray, float left) =>
        LanguageTool.GetText(key, LanguageTool.GetText(stray.name), $"{MathF.Max(1, left * 100 / stray.GetMaxHp()):0}");

    /// <summary>What has become of the player's skills in this fight; null if the boss has felt most of them.</summary>
    private static string? WhyItStood(AgentMonster boss)
    {
        var cast = Fight.agentHeroList.OfType<AgentHero>().Sum(static hero => hero.Casts);
        var (struck, vain) = boss.SkillsTaken;
        var mended = boss.Mended / boss.GetMaxHp();
        var name = LanguageTool.GetText(boss.name);
        return struck < cast * FewStruck ? LanguageTool.GetText("battle_lose_elsewhere", name, struck, cast)
            : vain > 0 && vain >= struck * MuchInVain ? LanguageTool.GetText("battle_lose_vain", name, vain, struck)
            : mended >= MuchMended ? LanguageTool.GetText("battle_lose_mended", name, $"{mended * 100:0}")
            : null;
    }

    private static bool MostDeal(bool magic) => Fight.Fought.Count(
        hero => HeroManager.Instance.GetHeroConfigById(hero)?.DamageType == Magic == magic) > Fight.Fought.Count / 2;
}
