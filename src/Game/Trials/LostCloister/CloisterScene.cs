/*
 * Plays an endless loop in which a stray appears, the lord hops and the stray shrinks away. Meet
 * runs at a fixed interval and puts off Strike by the pause; both work on the one current stray.
 */
namespace Sixways.Game.Trials;

/// <summary>What the lord does in the cloister while the player is away: stray after stray is sent home.</summary>
public sealed class CloisterScene : Component
{
    private const float ModelScale = 62, Pause = 1.1f, HopSeconds = 0.35f, HopHeight = 20, StrikeSeconds = 0.5f, GoSeconds = 0.2f;

    private readonly Dictionary<int, SceneObject?> strays = [];
    private SceneObject lordPos = null!, strayPos = null!, strayShadow = null!;
    private SceneObject? stray;

    protected override void OnStarted()
    {
        if (PlayerManager.Instance.GetCurMainHeroConfig() is { } lord)
            ViewManager.Instance.CreateUIModel(lord.ModelId, lordPos, ModelScale, pathName: "UIHero");
        // One round lasts 1.1 + 0.5 + 0.2 = 1.8 seconds. Strike comes after 1.1, so hop and
        // shrinking end before the next stray.
        Repeat(0, Pause + StrikeSeconds + GoSeconds, Meet);
    }

    private void Meet()
    {
        stray?.Active = false;
        if (GlobalConfig.Instance.endlessCloisterShowHookMonster is not { Count: > 0 } guests)
            return;
        var id = guests[Chance.Int(0, guests.Count)];
        // Models are made once for each id and then reused, and a null result is remembered too.
        if (!strays.TryGetValue(id, out stray))
            strays[id] = stray = ViewManager.Instance.CreateUIModel(id, strayPos, ModelScale, pathName: "UIHero");
        stray?.Active = true;
        // Strike has shrunk a reused model to nothing, so its size is restored, as is the
        // shadow's.
        stray?.Transform.LocalScale = new(ModelScale);
        strayShadow.Transform.LocalScale = Vector3.One;
        After(Pause, Strike);
    }

    private void Strike()
    {
        Motion.Jump(lordPos, lordPos.Transform.LocalPosition, HopSeconds, HopHeight, 1);
        if (stray is not null)
            Motion.Scale(stray, default, GoSeconds);
        Motion.Scale(strayShadow, default, GoSeconds);
    }
}
