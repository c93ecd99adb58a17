namespace Sixways.Game.Hero;

// What the player does with the atlases. The records have changed by the time of the callback.
public sealed partial class StarAtlasMgr
{
    /// <summary>The heroes whose entries can be made or raised.</summary>
    public List<int> WaitingHeroes => [.. HeroManager.Instance.GetHeroInfo().Keys.Where(IsHeroCanStarUp)];

    /// <summary>The same for all of these, one after the other.</summary>
    public void RaiseEntries(List<int> heroes, Action done)
    {
        if (heroes is [var first, .. { } others])
            RaiseEntry(first, () => RaiseEntries(others, done));
        else
            done.Call();
    }

    /// <summary>
    /// Raises a hero's entry in the book to the hero's stars, and makes it first if there is none. Whoever closes the book between the two
    /// gets both.
    /// </summary>
    public void RaiseEntry(int heroId, Action done)
    {
        if (IsHeroActive(heroId))
            Raise(refused: null);
        else
            new SocketIOCommand(NetProtocol.ON_UNLOCK_HERO_ATLAS, _ => GoOn()) { ["heroId"] = heroId }.Send();

        void GoOn()
        {
            if (IsHeroCanStarUp(heroId))
                Raise(refused: done);
            else
                done.Call();
        }

        void Raise(Action? refused) =>
            new SocketIOCommand(NetProtocol.ON_HERO_ATLAS_LEVEL_UP, _ => done.Call(), _ => refused.Call())
            {
                ["heroId"] = heroId,
                ["atlasLevel"] = HeroManager.Instance.GetOwnHero(heroId)!.starLevel,
            }.Send();
    }

    /// <param name="withOthers">Also lights the dark stars on the way.</param>
    public void Light(StarPositionEntity star, bool withOthers, Action done) =>
        new SocketIOCommand(done.Target as Component, NetProtocol.ON_UNLOCK_STAR_POSITION, _ => done())
        {
            ["starAtlasId"] = star.StarAtlasId,
            ["positionId"] = star.StarPositionId,
            ["oneKey"] = withOthers ? 1 : 0,
        }.Send();

    public void Reset(int page) => new SocketIOCommand(NetProtocol.ON_RESET_START_ATLAS) { ["starAtlasId"] = page }.Send();
}
