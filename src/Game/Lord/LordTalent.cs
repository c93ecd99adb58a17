namespace Sixways.Game.Lord;

/// <summary>One of the lord's talents as it stands now.</summary>
public readonly record struct LordTalent(int Id)
{
    public string Name => GameUtil.GetTalentSkillNameByID(Id);

    public int Level => Players.GetPlayerTalentLevelById(Id);

    public string LevelText => $"{Level}/{Players.GetPlayerTalentCountById(Id)}";

    /// <summary>Null while it is not learnt.</summary>
    public PlayerMainTalentLevelEntity? Current => Players.GetCurTalentConfigById(Id);

    /// <summary>Null at its last level.</summary>
    public PlayerMainTalentLevelEntity? Next => Players.GetPlayerTalentConfig(Id, Level + 1);

    public string Icon => (Current ?? Next)?.Icon ?? "";

    /// <summary>The lord's level from which a point can be spent on it.</summary>
    public int LordLevel => Players.GetPlayerTalentConfig(Id, 1)?.PlayerLevel ?? 0;

    /// <summary>What the next level waits for besides its price; empty when nothing.</summary>
    public string Obstacle => Next switch
    {
        not null when GotoFucManager.Instance.GetFunctionConfigOfId((int)WndType.MainSkill) is { } book
            && PlayerInfo.Instance.Level < book.OpenLevel =>
            LanguageTool.GetText("lord_talent_needs_level", book.OpenLevel),
        { PreTalentInfo: [var before, ..] } when Players.GetPlayerTalentLevelById(before.Id) < before.Level =>
            LanguageTool.GetText("main_hero_level_full", GameUtil.GetTalentSkillNameByID(before.Id), before.Level),
        { Level: 1 } first when PlayerInfo.Instance.Level < first.PlayerLevel =>
            LanguageTool.GetText("lord_talent_needs_level", first.PlayerLevel),
        _ => "",
    };

    public bool IsLocked => Level == 0 && Obstacle != "";

    private static PlayerManager Players => PlayerManager.Instance;

    /// <summary>What a level does, in words.</summary>
    public static string EffectOf(PlayerMainTalentLevelEntity? row)
    {
        if (row == null)
            return LanguageTool.GetText("main_hero_talent_tips_eff_not");
        if (row.AddBattleProp is [var bonus, ..])
            return LanguageTool.GetText(row.Desc, GameUtil.GetAttributeAmount(bonus.Attr, bonus.Value));
        var amounts = (SkillManager.Instance.GetSkillLevelConfig(row.SkillId, row.Level)?.BuffId ?? [])
            .Select(HeroManager.Instance.GetBuffConfigById).OfType<BuffEntity>()
            .Select(buff => LordPowerManager.GetBuffVal('A', buff).TrimEnd('%'));
        return string.Join('\n', amounts.DefaultIfEmpty("").Select(amount => LanguageTool.GetText(row.Desc, amount)).Distinct());
    }
}
