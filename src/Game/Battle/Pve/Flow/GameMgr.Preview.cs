namespace Sixways.Game.Battle;

// A recommended line-up, shown on the bases in place of the player's own.
public sealed partial class GameMgr
{
    private SceneObject? preview;

    public void SetEmbattleHero(IReadOnlyList<int> heroIds)
    {
        ResetEmbattleHero();
        Battle.agentManager.HideOrShowHero(show: false);
        preview = SceneObject.Create(nameof(preview), Object);
        foreach (var (slot, bottom) in towerBottomDic)
        {
            if (AgentHero.Lend(heroIds.ElementAtOrDefault(slot)) is not { } hero)
                continue;
            var model = PveResources.Load(hero.templateName)?.Create(preview).Transform;
            model?.Position = bottom.Transform.Position;
            model?.LocalEuler = Agents.HeroFacing;
            model?.LocalScale = new(hero.modelScale);
        }
    }

    public void ResetEmbattleHero()
    {
        preview?.Destroy();
        Battle.agentManager.HideOrShowHero(show: true);
    }
}
