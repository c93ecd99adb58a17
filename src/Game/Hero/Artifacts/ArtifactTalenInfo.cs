using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>One talent of an artifact: it raises an attribute of the wearer, or a skill by one level.</summary>
public sealed record ArtifactTalenInfo(int talentId, bool isActivate)
{
    /// <summary>The forge level that opens it.</summary>
    public int unLockLevel { get; init; }

    public ArtifactTalentEntity config { get; } = ArtifactManager.Instance.Growth.Talents.GetValueOrDefault(talentId) ?? new();

    /// <summary>Null for a talent that raises a skill.</summary>
    public AddBattleProp? prop => config.AddBattleProp.FirstOrDefault();

    public bool isSkill => prop == null;
}
