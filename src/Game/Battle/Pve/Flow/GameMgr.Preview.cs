namespace Sixways.Game.Battle;

// A recommended line-up, shown on the bases in place of the player's own.
public sealed partial class GameMgr
{
    private SceneObject? preview;

    public bool ShowsRecommended => preview.Alive();

    public void SetEmbattleHero(IReadOnlyList<int> heroIds)
    {
        ResetEmbattleHero();
        Battle.agentManager.HideOrShowHero(show: false);
        preview = SceneObject.Create(nameof(preview), Object);
        foreach (var (slot, bottom) in towerBottomDic)
        {
            var figure = AgentHero.Lend(heroIds.ElementAtOrDefault(slot))?.CreateLikeness(preview);
            figure?.Transform.Position = bottom.Transform.Position;
        }
        // The others have won: after a defeat the lord stands there again, too.
        if (Battle.agentManager.mainHeroAgent is { } lord && lord.IsDie())
            lord.CreateLikeness(preview)?.Transform.Position = lord.birthPos;
    }

    public void ResetEmbattleHero()
    {
        preview?.Destroy();
        Battle.agentManager.HideOrShowHero(show: true);
    }
}
