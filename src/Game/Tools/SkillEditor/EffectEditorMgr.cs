using static BaseEntity.Types;

namespace Sixways.Game.Tools;

/// <summary>The groups of effects that a skill level names.</summary>
public enum EffectGroup { Skill = 1, Hit, Prepare, AttackPrepare }

/// <summary>
/// The skill levels and effects that are being edited. They are the very rows that both battles read, so the next cast shows every change;
/// what was changed here goes into the editors' files.
/// </summary>
public sealed class EffectEditorMgr : IEdits
{
    /// <summary>The levels that go into the file, with the fields that were changed.</summary>
    private readonly SortedDictionary<(int Skill, int Level), HashSet<string>> ownLevels = [];
    private readonly SortedDictionary<int, EffectEntity> ownEffects = [];

    /// <exception cref="InvalidDataException">A saved file cannot be used; the message names the place.</exception>
    public EffectEditorMgr()
    {
        TakeOwnRows();
        foreach (var (record, named) in ProjectTables.Load<SkillLevelEntity>(EditedRows.SkillLevels))
        {
            // Left out, it would be missing from the file after the next saving.
            var row = SkillManager.Instance.GetSkillLevelConfig(record.SkillId, record.Level)
                ?? throw new InvalidDataException(
                    $"{EditedRows.SkillLevels.File}: there is no level {record.Level} of skill {record.SkillId}.");
            EditedRows.SkillLevels.Apply(record, named, row);
            ownLevels[(row.SkillId, row.Level)] = [.. named];
        }
        foreach (var (record, named) in ProjectTables.Load<EffectEntity>(EditedRows.Effects))
        {
            var row = ViewManager.Instance.GetEffectEntityById(record.Id) ?? new() { Id = record.Id };
            EditedRows.Effects.Apply(record, named, row);
            Take(row);
        }
        IsSaved = true;
    }

    public bool IsSaved { get; set; }

    /// <summary>The ids of a group; a hit has one effect at most.</summary>
    public static IReadOnlyList<int> EffectsOf(SkillLevelEntity skill, EffectGroup group) =>
        group == EffectGroup.Hit ? skill.BeAttackerEffect == 0 ? [] : [skill.BeAttackerEffect] : ListOf(skill, group);

    /// <summary>The skill level's field that holds the group.</summary>
    public static string FieldOf(EffectGroup group) => group switch
    {
        EffectGroup.Hit => "beAttackerEffect",
        EffectGroup.Prepare => "prepareEffect",
        EffectGroup.AttackPrepare => "attackPrepareEffect",
        _ => "skillEffect",
    };

    /// <summary>The number of a skill's own effect, counted from 1 in its group.</summary>
    public static int GetId(int skillId, EffectGroup group, int index)
    {
        const int PerSkill = 100, PerHero = 1000, SkillsPerHero = 10_000;
        return skillId % 10 * PerSkill + skillId / SkillsPerHero * PerHero + (int)group + (index - 1) * 10;
    }

    /// <summary>Why nobody could cast the skill on a road as it is; null when nothing is amiss.</summary>
    public static string? FaultOf(SkillLevelEntity skill) =>
        SkillManager.Instance.TypeOf(skill) is >= SkillTypeEnum.TowerNormalAttack and <= SkillTypeEnum.TowerBigSkill
        && ActionKind.Of(skill.Kind)?.FindLack(skill) is { } lack
            ? LanguageTool.GetText("skill_lacks", skill.SkillId, skill.Level, lack)
            : null;

    /// <param name="field">What has been changed of the skill.</param>
    public void Touch(SkillLevelEntity skill, string field)
    {
        if (!ownLevels.TryGetValue((skill.SkillId, skill.Level), out var named))
            ownLevels[(skill.SkillId, skill.Level)] = named = [];
        named.Add(field);
        IsSaved = false;
    }

    public void Touch(EffectEntity effect) => Take(effect);

    /// <summary>All levels of the skill have in this field what this one has.</summary>
    public void CopyToAllLevels(SkillLevelEntity skill, string field)
    {
        foreach (var level in SkillManager.Instance.GetSkillLevelConfigById(skill.SkillId)!.Values)
        {
            EditedRows.SkillLevels.Apply(skill.Clone(), [field], level);
            Touch(level, field);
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

    public void TakeTables()
    {
        var levels = ProjectTables.Packaged<GameConfigSkillLevel>().Root.ToDictionary(row => (row.SkillId, row.Level));
        foreach (var (own, named) in ownLevels)
            EditedRows.SkillLevels.Apply(levels[own], named, SkillManager.Instance.GetSkillLevelConfig(own.Skill, own.Level)!);
        var effects = ProjectTables.Packaged<GameConfigEffect>().Root.ToDictionary(row => row.Id);
        foreach (var own in ownEffects.Values.Where(own => effects.ContainsKey(own.Id)))
            EditedRows.Effects.Apply(effects[own.Id], EditedRows.Effects.Fields, own);

        ownLevels.Clear();
        ownEffects.Clear();
        foreach (var (record, named) in ProjectTables.LoadPackaged<SkillLevelEntity>(EditedRows.SkillLevels))
            ownLevels[(record.SkillId, record.Level)] = [.. named];
        foreach (var (record, _) in ProjectTables.LoadPackaged<EffectEntity>(EditedRows.Effects))
            ownEffects[record.Id] = ViewManager.Instance.GetEffectEntityById(record.Id)!;
        IsSaved = false;
    }

    public void Save()
    {
        var faults = SkillManager.Instance.GetSkillDic().Values.SelectMany(levels => levels.Values)
            .Where(row => ownLevels.ContainsKey((row.SkillId, row.Level)) || row.SkillEffect.Any(ownEffects.ContainsKey))
            .Select(row => FaultOf(row) ?? LooseSoundOf(row));
        if (faults.FirstOrDefault(fault => fault is not null) is { } first)
            throw new InvalidDataException(first);
        ProjectTables.Save(EditedRows.SkillLevels, ProjectTables.Packaged<GameConfigSkillLevel>().Root,
            ownLevels.Select(own =>
                ((IMessage)SkillManager.Instance.GetSkillLevelConfig(own.Key.Skill, own.Key.Level)!, (IEnumerable<string>)own.Value)));
        ProjectTables.Save(EditedRows.Effects, ProjectTables.Packaged<GameConfigEffect>().Root,
            ownEffects.Values.Select(effect => ((IMessage)effect, (IEnumerable<string>)EditedRows.Effects.Fields)));
    }

    /// <summary>The packaged rows belong to all who run in this process, as the local server.</summary>
    private static void TakeOwnRows()
    {
        foreach (var levels in SkillManager.Instance.GetSkillDic().Values)
        {
            foreach (var row in levels.Values.ToList())
                levels[row.Level] = row.Clone();
        }
        foreach (var effect in ViewManager.Instance.GetEffectDic().Values.ToList())
            ViewManager.Instance.SetEffectEntity(effect.Clone());
    }

    /// <summary>A sound that only this machine has would be silent for everybody else.</summary>
    private static string? LooseSoundOf(SkillLevelEntity skill)
    {
        IEnumerable<Sound?> sounds = skill.SkillSound is { } all ? [.. all.PrepareSound, .. all.AttackSound, all.BeAttackSound] : [];
        return sounds.OfType<Sound>().FirstOrDefault(sound =>
            sound.SoundName != "" && ResourceManager.Instance.Load<AudioClip>(sound.SoundName) is null)
            is { } loose ? LanguageTool.GetText("skill_loose_sound", skill.SkillId, skill.Level, loose.SoundName) : null;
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
