namespace Sixways.Game.Battle;

public static partial class CalculateManager
{
    private const float OverTheHead = 0.2f;

    /// <summary>A pooled effect as good as new: at a place, turned like the source, at scale 1 and its own speed.</summary>
    public static SceneObject? LoadEntity(string path, Vector3 position, Transform? rotationSource = null, SceneObject? parent = null)
    {
        if (EntityMgr.LoadEntity(path) is not { } effect)
            return null;
        effect.Name = path;
        effect.Get<EffectLifeTime>()?.Disarm();
        effect.Get<ParticaleAnimator>()?.Stop();
        ChangeEffectPlaySpeed(effect, 1);
        effect.SetParent(parent);
        effect.Transform.Position = position;
        effect.Transform.Rotation = rotationSource?.Rotation ?? Quaternion.Identity;
        effect.Transform.LocalScale = Vector3.One;
        return effect;
    }

    /// <summary>A pooled effect at the place of an object, which it does not follow.</summary>
    public static SceneObject? LoadEntity(string path, SceneObject? at) => LoadEntity(path, at?.Transform.Position ?? default);

    /// <summary>An effect that goes back to the pool by itself after its row's life time.</summary>
    public static SceneObject? PlayEffect(EffectEntity row, Vector3 position)
    {
        var effect = LoadEntity(row.Path, position);
        effect?.Lasts(row.LifeTime);
        return effect;
    }

    /// <summary>Lets a pooled effect go back by itself, after so many seconds of the battle.</summary>
    public static void Lasts(this SceneObject effect, float seconds) => effect.GetOrAdd<EffectLifeTime>().Init(seconds);

    /// <summary>Gives an effect back under its name, and frees it from its bearer so that it outlives it.</summary>
    public static void ReclaimEffect(SceneObject? effect)
    {
        if (!effect.Alive())
            return;
        EntityMgr.ReclaimObject(effect.Name, effect);
        effect.SetParent(null, Keep.Local);
    }

    /// <summary>Where an effect sits on a model, from its feet.</summary>
    public static Vector3 SetEffectPos(ModelEntity? model, int offsetType) => SetEffectPos(model, (EffectOffsetType)offsetType);

    public static Vector3 SetEffectPos(ModelEntity? model, EffectOffsetType at) => (at, model?.BuffEffectMiddleOffset) switch
    {
        (EffectOffsetType.UP, [var x, var y, var z, ..]) => new(x, 2 * y + OverTheHead, z),
        (EffectOffsetType.MIDDLE, [var x, var y, var z, ..]) => new(x, y, z),
        _ => default,
    };

    /// <summary>Sets the speed of the effect and of all that is shown below it.</summary>
    public static void ChangeEffectPlaySpeed(SceneObject? effect, float speed)
    {
        if (effect is null)
            return;
        ChangeEffectPlaySpeed(effect.Transform, speed);
        for (var i = 0; i < effect.Children.Count; i++)
        {
            if (effect.Children[i].Active)
                ChangeEffectPlaySpeed(effect.Children[i], speed);
        }
    }

    public static void ChangeEffectPlaySpeed(Transform single, float speed)
    {
        single.Object.Get<Animator>()?.Speed = speed;
        single.Object.Get<Particles>()?.Speed = speed;
    }
}
