using static BaseEntity.Types;

namespace Sixways.Game.Tools;

/// <summary>The battle in which a skill is tried.</summary>
public abstract class SkillStage
{
    public const int FirstHero = 70018;

    protected const int HeroLevel = 30;

    /// <summary>The part of the screen that the editor leaves to it.</summary>
    public static readonly Box Window = new(16, 156, 880, 495);

    /// <summary>Whether this kind of battle knows such skills.</summary>
    public abstract bool Uses(SkillTypeEnum type);

    /// <param name="built">Is called once the map and those who wait there are in place.</param>
    public abstract void Build(Action built);

    /// <summary>Replaces the hero who casts.</summary>
    public abstract void Load(int heroId);

    /// <summary>False when there is nobody to cast at.</summary>
    public abstract bool Cast(SkillLevelEntity skill);

    /// <summary>Ends the casts that are under way: the rows that they go by have changed.</summary>
    public virtual void Halt() { }
}
