namespace Sixways.Game.Tools;

/// <summary>The groups of effects that a skill level names.</summary>
public enum EffectGroup { Skill = 1, Hit, Prepare, AttackPrepare }

/// <summary>
/// The skill levels and effects that are being edited. They are the very rows that both battles read, so the next cast shows every change;
/// what was changed here goes into the editors' files.
/// </summary>
public sealed class EffectEditorMgr
{
    private readonly SortedDictionary<(int Skill, int Level), SkillLevelEntity> ownLevels = [];
    private readonly SortedDictionary<int, EffectEntity> ownEffects = [];

    /// <exception cref="InvalidDataException">A saved file cannot be used; the message names the place.</exception>
    public EffectEditorMgr()
    {
        foreach (var (record, named) in ProjectTables.Load<SkillLevelEntity>(EditedRows.SkillLevels))
        {
            if (SkillManager.Instance.GetSkillLevelConfig(record.SkillId, record.Level) is not { } row)
                continue;
            EditedRows.SkillLevels.Apply(record, named, row);
            ownLevels[(row.SkillId, row.Level)] = row;
        }
        foreach (var (record, named) in ProjectTables.Load<EffectEntity>(EditedRows.Effects))
        {
            var row = ViewManager.Instance.GetEffectEntityById(record.Id) ?? new() { Id = record.Id };
            EditedRows.Effects.Apply(record, named, row);
            Take(row);
        }
        IsSaved = true;
    }

    public bool IsSaved { get; private set; }

    /// <summary>The ids of a group; a hit has one effect at most.</summary>
    public static IReadOnlyList<int> EffectsOf(SkillLevelEntity skill, EffectGroup group) =>
        group == EffectGroup.Hit ? skill.BeAttackerEffect == 0 ? [] : [skill.BeAttackerEffect] : ListOf(skill, group);

    /// <summary>The number of a skill's own effect, counted from 1 in its group.</summary>
    public static int GetId(int skillId, EffectGroup group, int index)
    {
        const int PerSkill = 100, PerHero = 1000, SkillsPerHero = 10_000;
        return skillId % 10 * PerSkill + skillId / SkillsPerHero * PerHero + (int)group + (index - 1) * 10;
    }

    public void Touch(SkillLevelEntity skill)
    {
        ownLevels[(skill.SkillId, skill.Level)] = skill;
        IsSaved = false;
    }

    public void Touch(EffectEntity effect) => Take(effect);

    /// <summary>All levels of the skill look and sound like this one.</summary>
    public void CopyToAllLevels(SkillLevelEntity skill)
    {
        foreach (var level in SkillManager.Instance.GetSkillLevelConfigById(skill.SkillId)!.Values)
        {
            EditedRows.SkillLevels.Apply(skill.Clone(), EditedRows.SkillLevels.Fields, level);
            Touch(level);
        }
    }

    /// <summary>Adds an effect of the skill's own, under the first free number.</summary>
    public void AddEffect(SkillLevelEntity skill, EffectGroup group, string path)
    {
        var index = 1;
        while (ViewManager.Instance.GetEffectEntityById(GetId(skill.SkillId, group, index)) is not null)
            index++;
        var effect = new EffectEntity
        {
            Id = GetId(skill.SkillId, group, index),
            Path = path,
            LifeTime = 1,
            EffectOffset = (int)(group == EffectGroup.Hit ? EffectOffsetType.MIDDLE : EffectOffsetType.DOWN),
        };
        Take(effect);
        if (group == EffectGroup.Hit)
            skill.BeAttackerEffect = effect.Id;
        else
            ListOf(skill, group).Add(effect.Id);
    }

    /// <summary>The skill no longer shows the effect; its row stays for others.</summary>
    public void RemoveEffect(SkillLevelEntity skill, EffectGroup group, int index)
    {
        if (group == EffectGroup.Hit)
            skill.BeAttackerEffect = 0;
        else
            ListOf(skill, group).RemoveAt(index);
    }

    public void Save()
    {
        ProjectTables.Save(EditedRows.SkillLevels, [.. ownLevels.Values]);
        ProjectTables.Save(EditedRows.Effects, [.. ownEffects.Values]);
        IsSaved = true;
    }

    private static Google.Protobuf.Collections.RepeatedField<int> ListOf(SkillLevelEntity skill, EffectGroup group) => group switch
    {
        EffectGroup.Prepare => skill.PrepareEffect,
        EffectGroup.AttackPrepare => skill.AttackPrepareEffect,
        _ => skill.SkillEffect,
    };

    private void Take(EffectEntity effect)
    {
        ownEffects[effect.Id] = effect;
        ViewManager.Instance.SetEffectEntity(effect);
        IsSaved = false;
    }
}
