namespace Sixways.Game.Battle;

/// <summary>
/// What a fight looks like afterwards: how near it was, who got past, and the first thing that the player himself could have done better.
/// The pages of a defeat and of a missing star only show it.
/// </summary>
internal static class FightReview
{
    /// <summary>From these shares on, a boss's shield, its mending, or skills that were spent on others are worth a word.</summary>
    private const float MuchInVain = 0.25f, MuchMended = 0.1f, FewStruck = 0.25f;

    /// <summary>A good hand misses up to a fifth of its chances to cast, and whoever only looks now and then about half of them.</summary>
    private const float ManyChances = 1f / 3;

    private const int MostNames = 2;

    /// <summary>Of his lord's health, where nine tenths earn all stars.</summary>
    private const float NearlyEnough = 0.7f;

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
    public static string AdviceAfterDefeat => LeftEmpty("battle_lose_empty") ?? KeptWaiting("battle_lose_uncast") ?? WhyItWasLost
        ?? (BestStep is { } step
            ? LanguageTool.GetText(Victor is null ? "battle_lose_step" : "battle_lose_boss_step", step)
            : LanguageTool.GetText(Victor is null ? "battle_lose_advice" : "battle_lose_boss"));

    /// <summary>What would have earned the missing stars, and whether that is growth: only then do the ways to grow stand below.</summary>
    public static (string Text, bool IsToGrow) AdviceAfterVictory
    {
        get
        {
            if ((LeftEmpty("full_star_empty") ?? KeptWaiting("full_star_uncast") ?? BetterByHand) is { } better)
                return (better, false);
            var (battle, lord) = (BattleManager.Instance, Fight.mainHeroAgent);
            // Where little was missing, the same heroes can do it.
            var isClose = lord?.curHp >= NearlyEnough * lord?.GetMaxHp();
            var advice = battle.plan.Advice != "" ? battle.plan.Advice
                : isClose ? LanguageTool.GetText("full_star_close")
                : BestStep ?? LanguageTool.GetText("full_star_grow");
            return (advice, !isClose);
        }
    }

    /// <summary>
    /// The same advice for the line-up of the next try, as far as the player can follow it there; null if it is none of these. The field
    /// itself shows which milestones are free.
    /// </summary>
    public static string? ForNextTry(bool isWin) =>
        LeftEmpty("full_star_empty") is not null ? null : KeptWaiting("full_star_uncast") ?? (isWin ? BetterByHand : WhyItWasLost);

    private static AgentManager Fight => BattleManager.Instance.agentManager;

    /// <summary>What can be done at once for those who have fought, and brings them most; null if nothing.</summary>
    private static string? BestStep =>
        HeroManager.Instance.StepToRaise(Fight.Fought, BattleManager.Instance.plan.HasBoss)?.Advice;

    private static IEnumerable<AgentHero> Heroes => Fight.agentHeroList.OfType<AgentHero>();

    /// <summary>Whoever has felled the lord with a single blow.</summary>
    private static AgentMonster? Victor => Fight.mainHeroAgent is { attackAgent: AgentMonster stray } lord
        && lord.IsDie() && Fight.FellsLord(stray.GetAttack()) ? stray : null;

    /// <summary>Those who have reached the lord, by name and the worst first.</summary>
    private static IEnumerable<IGrouping<string, Agents>> KindsPast => Fight.Arrived
        .GroupBy(NameOf).OrderByDescending(static kind => kind.Sum(stray => stray.GetAttack()));

    /// <summary>Most have never cast their greatest skill, or not again.</summary>
    private static bool AreKept
    {
        get
        {
            var heroes = Heroes.ToList();
            return heroes.Count(static hero => hero.HasGreatest) > heroes.Count / 2;
        }
    }

    private static int Casts => Heroes.Sum(static hero => hero.Casts);

    /// <summary>In how many of their chances to cast a skill the heroes stood there with one ready, as a share of them all.</summary>
    private static float ChancesMissed
    {
        get
        {
            var heroes = Heroes.ToList();
            return heroes.Sum(static hero => hero.ChancesMissed) / MathF.Max(1, heroes.Sum(static hero => hero.Chances));
        }
    }

    private static string? WhyItWasLost
    {
        get
        {
            var advice = BattleManager.Instance.plan.Advice;
            return (Victor ?? Fight.Boss) is { } boss && WhyItStood(boss) is { } reason ? reason
                : advice != "" ? advice
                : Victor is null ? BetterNextTime : null;
        }
    }

    private static string? BetterByHand =>
        BetterNextTime ?? (BattleManager.Instance.selfmotionBattle ? LanguageTool.GetText("full_star_byhand") : null);

    /// <summary>What the same player can do better with the heroes that he has; null if nothing.</summary>
    private static string? BetterNextTime
    {
        get
        {
            if (GameMgr.Instance is null || Fight.Arrived.Count == 0)
                return null;
            var worst = KindsPast.First();
            return (worst.First() as AgentMonster)?.monsterEntity.GetArmour() switch
            {
                Armour.Physical when ShouldBring(magic: true) => LanguageTool.GetText("full_star_physical", worst.Key),
                Armour.Magic when ShouldBring(magic: false) => LanguageTool.GetText("full_star_magic", worst.Key),
                _ => WhoWastesSkills,
            };
        }
    }

    /// <summary>Where a boss comes, a skill for him alone is well spent.</summary>
    private static string? WhoWastesSkills
    {
        get
        {
            var (hero, (skill, lone, casts)) = Heroes.Select(static hero => (hero, hero.Wasted))
                .OrderByDescending(static hasty => hasty.Wasted.Lone).FirstOrDefault();
            if (BattleManager.Instance is not { selfmotionBattle: false, plan.HasBoss: false } || lone <= casts / 2)
                return null;
            var name = LanguageTool.GetText(SkillManager.Instance.GetSkillConfigById(skill)!.Name);
            return LanguageTool.GetText("full_star_lone", NameOf(hero), lone, casts, name);
        }
    }

    /// <summary>He by whom most of those have walked who got past, while his skill lay ready; null if these were few.</summary>
    /// <param name="since">Of whom came earlier nothing is said.</param>
    private static string? WhoLetThemBy(float since)
    {
        var past = Fight.Arrived.OfType<AgentMonster>().Where(stray => stray.RoundBegan >= since).ToList();
        var (hero, count) = Heroes.Select(hero => (Hero: hero, Count: past.Count(hero.HasLetBy)))
            .OrderByDescending(static hero => hero.Count).FirstOrDefault();
        return count > past.Count * ManyChances ? LanguageTool.GetText("battle_advice_let_by", NameOf(hero), count) : null;
    }

    /// <summary>Milestones on which nobody stood; null if none.</summary>
    private static string? LeftEmpty(string key) =>
        GameMgr.Instance is not null && BattleManager.Instance.plan.Rule is null && FightWnd.Instance?.LeftEmpty is > 0 and var free
            ? LanguageTool.GetText(key, free) : null;

    /// <summary>Skills that lay ready, though the player casts them himself; null if few.</summary>
    private static string? KeptWaiting(string key)
    {
        var battle = BattleManager.Instance;
        if (GameMgr.Instance is null || battle.selfmotionBattle)
            return null;
        // Whoever was told to keep his skills has done well to wait until those came for whom they were, but not until the end.
        return battle.plan.SavesSkillsFor is { } awaited && !AreKept ? WhoLetThemBy(awaited.ConditionParam)
            : WhoLetThemBy(since: 0) ?? (ChancesMissed > ManyChances ? LanguageTool.GetText(key) : null);
    }

    private static string NameOf(Agents who) => LanguageTool.GetText(who.name);

    private static string TellOf(string key, Agents stray, float left) =>
        LanguageTool.GetText(key, NameOf(stray), $"{MathF.Max(1, left * 100 / stray.GetMaxHp()):0}");

    /// <summary>What has become of the player's skills in this fight; null if the boss has felt most of them.</summary>
    private static string? WhyItStood(AgentMonster boss)
    {
        var (struck, vain) = boss.SkillsTaken;
        var mended = boss.Mended / boss.GetMaxHp();
        var name = NameOf(boss);
        var elsewhere = BattleManager.Instance.selfmotionBattle ? "battle_lose_auto" : "battle_lose_elsewhere";
        return struck < Casts * FewStruck ? LanguageTool.GetText(elsewhere, name, struck, Casts)
            : vain > 0 && vain >= struck * MuchInVain ? LanguageTool.GetText("battle_lose_vain", name, vain, struck)
            : mended >= MuchMended ? LanguageTool.GetText("battle_lose_mended", name, $"{mended * 100:0}")
            : null;
    }

    /// <summary>Most of those who have fought deal the other kind of damage, and somebody who deals this one has stayed at home.</summary>
    private static bool ShouldBring(bool magic) => Fight.Fought.Count(hero => !Deals(hero, magic)) > Fight.Fought.Count / 2
        && HeroManager.Instance.GetHeroInfoList().Exists(hero => Deals(hero.heroId, magic)
            && !Fight.Fought.Contains(hero.heroId) && !BattleManager.Instance.plan.BarredHeroes.Contains(hero.heroId));

    private static bool Deals(int hero, bool magic) => HeroManager.Instance.GetHeroConfigById(hero)?.DealsMagic == magic;
}
