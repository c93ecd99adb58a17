namespace Sixways.Game.Hero;

// Each command keeps a copy of the hero as it was at the sending, and hands it to its callback: whatever a screen shows by the time
// of the reply, before and after belong together.
public sealed partial class HeroManager
{
    public void Recruit(int heroId) =>
        new SocketIOCommand(NetProtocol.ON_HERO_RECRUIT) { ["debrisId"] = heroes[heroId].DebrisId }.Send();

    /// <summary>Breaks fragments down, each kind by its own count.</summary>
    public void Decompose(IEnumerable<KeyValuePair<int, int>> fragments, Action<JsonValue> done)
    {
        var heaps = fragments.Select(heap => new JsonValue { ["type"] = heap.Key, ["num"] = heap.Value });
        new SocketIOCommand(NetProtocol.HERO_FRAGMENT_DECOMPOSE, done) { ["exchangeInfo"] = JsonValue.Array(heaps) }.Send();
    }

    /// <summary>Pays for fragments of an owned hero.</summary>
    public void ExchangeFragments(int fragment, int count) =>
        new SocketIOCommand(NetProtocol.HERO_FRAGMENT_DECOMPOSE_EXCHANGE) { ["type"] = fragment, ["num"] = count }.Send();

    /// <summary>Takes the mark off a new hero.</summary>
    public void MarkSeen(HeroInfo hero) =>
        new SocketIOCommand(NetProtocol.ON_NEW_HERO_OPEN) { ["heroId"] = hero.heroId, BlockType = BlockType.NoBlock }.Send();

    public void LevelUp(HeroInfo hero, HeroRaised done) => Raise(NetProtocol.ON_HERO_UPGRADE, hero, done);

    public void LevelUp(HeroInfo hero, int targetLevel, HeroRaised done) =>
        Raise(NetProtocol.ON_HERO_ONE_UPGRADE, hero, done, ("targetLevel", targetLevel));

    /// <summary>Fills the next step of the star, or raises the star when all are filled.</summary>
    public void StarUp(HeroInfo hero, HeroRaised done) =>
        Raise(hero.starStep >= hero.maxStarStep ? NetProtocol.ON_HERO_STAR_UPGRADE : NetProtocol.ON_HERO_STEP_UPGRADE, hero, done);

    public void ActivateFate(HeroInfo hero, int fateId, HeroRaised done) =>
        Raise(NetProtocol.ON_HERO_FATE_ACTIVE, hero, done, ("fateId", fateId));

    public void BreakThrough(HeroInfo hero, HeroRaised done) => Raise(NetProtocol.ON_HERO_UPGRADE_GRADE, hero, done);

    public void Inlay(HeroInfo hero, RuneInlay inlay, HeroRaised done) =>
        Raise(NetProtocol.ON_HERO_INLAY_HERALDRY, hero, done, ("heraldryId", inlay.Rune.HeraldryId), ("index", inlay.Slot));

    /// <summary>Fills several slots; runes that the bag lacks are made of their shards.</summary>
    public void Inlay(HeroInfo hero, IEnumerable<RuneInlay> inlays, HeroRaised done)
    {
        var slots = inlays.Select(inlay => new JsonValue { ["index"] = inlay.Slot, ["heraldryId"] = inlay.Rune.HeraldryId });
        Raise(NetProtocol.ON_HERO_ONE_KEY_INLAY_HERALDRY, hero, done, ("heraldryInfo", JsonValue.Array(slots)));
    }

    /// <summary>Makes one rune of its shards, without a popup.</summary>
    public void ComposeRune(int heraldryId, Action made) => new SocketIOCommand(NetProtocol.ON_HERO_COMPOSE_HERALDRY, _ => made.Call())
    {
        ["heraldryId"] = heraldryId,
        ["disPlay"] = 1,
        ["num"] = 1,
    }.Send();

    public void Study(HeroInfo hero, int skillId, HeroRaised done) =>
        Raise(NetProtocol.ON_HERO_UPGRADE_SKILL, hero, done, ("skillId", skillId));

    public void Awaken(HeroInfo hero, int skillId, HeroRaised done) =>
        Raise(NetProtocol.ON_HERO_SKILL_AWAKE, hero, done, ("skillId", skillId));

    public void Wear(HeroInfo hero, IEnumerable<EquipInfo> pieces, HeroRaised done) =>
        Raise(NetProtocol.ON_EQUIP_ONE_WEAR, hero, done, ("equipIds", JsonValue.Array(pieces.Select(piece => (JsonValue)piece.uuid))));

    public void TakeOffAll(HeroInfo hero) => new SocketIOCommand(NetProtocol.ON_EQUIP_ONE_TAKEOFF) { ["heroId"] = hero.heroId }.Send();

    public void Strengthen(HeroInfo hero, IEnumerable<(EquipInfo Piece, int Levels, int Price)> plan, HeroRaised done)
    {
        var entries = plan.Select(entry => new JsonValue { ["id"] = entry.Piece.uuid, ["count"] = entry.Levels });
        Raise(NetProtocol.ON_EQUIP_ONE_SMITHYSTRENG, hero, done, ("equipInfo", JsonValue.Array(entries)));
    }

    private static void Raise(int code, HeroInfo hero, HeroRaised done, params ReadOnlySpan<(string Name, JsonValue Value)> fields)
    {
        var before = new HeroInfo(hero);
        var command = new SocketIOCommand(done.Target as Component, code, _ => done(before, hero)) { ["heroId"] = hero.heroId };
        foreach (var (name, value) in fields)
            command[name] = value;
        command.Send();
    }
}
