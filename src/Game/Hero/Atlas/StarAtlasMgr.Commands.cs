namespace Sixways.Game.Hero;

// What the player does with the atlases. The records have changed by the time of the callback.
public sealed partial class StarAtlasMgr
{
    /// <summary>Makes a hero's entry in the book, or raises it to the hero's stars.</summary>
    public void RaiseEntry(int heroId, Action done)
    {
        var isNew = !IsHeroActive(heroId);
        var command = new SocketIOCommand(
            done.Target as Component, isNew ? NetProtocol.ON_UNLOCK_HERO_ATLAS : NetProtocol.ON_HERO_ATLAS_LEVEL_UP, _ => done())
        {
            ["heroId"] = heroId,
        };
        if (!isNew)
            command["atlasLevel"] = HeroManager.Instance.GetOwnHero(heroId)!.starLevel;
        command.Send();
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
