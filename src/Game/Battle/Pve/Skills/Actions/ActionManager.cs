namespace Sixways.Game.Battle;

/// <summary>The skills that are under way in one battle.</summary>
public sealed class ActionManager
{
    private readonly List<ActionBase> actList = [];

    public IReadOnlyList<ActionBase> Actions => actList;

    /// <summary>Newest first; an action that has ended is dropped in the frame after.</summary>
    public void OnUpdate(float deltaTime)
    {
        // A hit may end the battle, and so empty the list under the walk.
        for (var i = actList.Count - 1; i >= 0; i = Math.Min(i, actList.Count) - 1)
        {
            if (actList[i].IsEnd())
                actList.RemoveAt(i);
            else
                actList[i].Update(deltaTime);
        }
    }

    /// <summary>An attack that nobody aimed: it starts at the caster, turned like it.</summary>
    public void CreatAmmoObj(SkillLevelEntity skill, Agents caster, Agents? target) =>
        CreatAmmoObj(skill, caster.Position, caster, caster.Transform, target);

    /// <summary>Starts the action of a skill with its main effect at a place. A row that its kind cannot use starts nothing.</summary>
    public void CreatAmmoObj(SkillLevelEntity skill, Vector3 position, Agents caster, Transform? rotationSource, Agents? target)
    {
        if (skill.SkillEffect.Count == 0)
        {
            WQDebug.LogCG($"Skill {skill.SkillId}, level {skill.Level}, has no effect of attack.");
            return;
        }
        if (ActionKind.Of(skill.Kind) is not { } kind || !caster.IsOnField || (kind.NeedsTarget && target is null))
            return;
        if (kind.FindLack(skill) is { } lack)
        {
            Log.Error($"Level {skill.Level} of skill {skill.SkillId} cannot be cast: it lacks {lack}.");
            return;
        }
        if (CalculateManager.LoadEntity(ViewManager.Instance.GetPathById(skill.SkillEffect[0]), position, rotationSource) is not { } effect)
            return;
        var action = CalculateManager.CreatActionObj(skill)!;
        action.Init(skill, effect, caster, target);
        actList.Add(action);
    }

    /// <summary>Ends every action without a further hit.</summary>
    public void Clear()
    {
        foreach (var action in actList)
            action.SetEnd();
        actList.Clear();
    }
}
