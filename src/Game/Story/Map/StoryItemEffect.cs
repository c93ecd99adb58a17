/*
 * Keeps the lord at the level to play next, remembering its key in levelKey so that StandOn can
 * tell a step forward from any other change.
 */
namespace Sixways.Game.Story;

/// <summary>The lord on the map, below an arrow. When a new level has opened, the lord hops there.</summary>
public sealed class StoryItemEffect : Component
{
    private const float ModelScale = 44, ArrivalDelay = 0.3f, HopSeconds = 0.8f, HopHeight = 26;
    private const int Hops = 3;

    private SceneObject modelPos = null!, effectPos = null!;
    private SceneObject? model;
    private int levelKey;

    public void StandOn(StoryMapChooseItem node)
    {
        var (before, place) = (levelKey, node.Transform.LocalPosition);
        levelKey = node.GetConfig().GetParentId();
        Object.Active = true;
        if (PlayerManager.Instance.GetCurMainHeroConfig() is { } lord)
            model ??= ViewManager.Instance.CreateUIModel(lord.ModelId, modelPos, ModelScale, pathName: "UIHero");
        // Same level as before: a hop that is still under way is left to finish.
        if (levelKey == before)
            return;
        // Ends an earlier hop, which would otherwise go on moving the lord towards its old place.
        Object.StopMotions();
        effectPos.Active = false;
        // From 1104 to 1105 he hops, and the effect shows on landing; from 1104 to 1201, or after
        // Hide has set the key to 0, he is placed at once.
        if (levelKey == before + 1)
            Motion.Jump(Object, place, HopSeconds, HopHeight, Hops).After(ArrivalDelay).Then(ShowOpenEffect);
        else
            Transform.LocalPosition = place;
    }

    public void Hide() => (Object.Active, levelKey) = (false, 0);

    private void ShowOpenEffect() => effectPos.Active = true;
}
