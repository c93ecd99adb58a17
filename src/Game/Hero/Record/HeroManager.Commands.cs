namespace Sixways.Game.Hero;

// Each command keeps a copy of the hero as it was at the sending, and hands it to its callback: whatever a screen shows by the time
// of the reply, before and after belong together.
public sealed partial class HeroManager
{
    public void Recruit(int heroId, Action? joined = null) =>
        new SocketIOCommand(NetProtocol.ON_HERO_RECRUIT, _ => joined.Call()) { ["debrisId"] = heroes[heroId].DebrisId }.Send();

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

    /// <summary>Fills the steps of the star as far as the fragments last, and raises it once all are filled.</summary>
    public void StarUp(HeroInfo hero, HeroRaised done) => Climb(hero, done, from =>
        hero.starLevel > from.starLevel || !hero.isRedStar() ? null
        : new(hero.starStep >= hero.maxStarStep ? NetProtocol.ON_HERO_STAR_UPGRADE : NetProtocol.ON_HERO_STEP_UPGRADE));

    /// <summary>Activates all fates that are ready: those of this hero, who is told of at once, then those of all others.</summary>
    /// <param name="othersDone">Is given how many others have gained. It isn't called when there were none.</param>
    public void ActivateFates(HeroInfo hero, HeroRaised done, Action<int> othersDone)
    {
        var others = 0;
        ActivateFates(hero, done, GoOn);

        void GoOn(HeroInfo last)
        {
            // Whoever still waits was refused, and so would be the next.
            if (!last.IsRedFate() && GetHeroInfoList().Find(static other => other.IsRedFate()) is { } next)
                ActivateFates(next, (_, _) => others++, GoOn);
            else if (others > 0)
                othersDone(others);
        }
    }

    private void ActivateFates(HeroInfo hero, HeroRaised done, Action<HeroInfo> ended) => Climb(
        hero, done,
        _ => GetHeroFateConfigByHeroId(hero.heroId).Values.FirstOrDefault(hero.CanActivate) is { } fate
            ? new(NetProtocol.ON_HERO_FATE_ACTIVE, ("fateId", fate.FateId))
            : null,
        ended);

    /// <summary>Sets runes and passes steps, as far as one press goes.</summary>
    public void GradeUp(HeroInfo hero, HeroRaised done)
    {
        var moves = new Queue<List<RuneInlay>>(new GradeClimb(hero).Moves);
        Climb(hero, done, _ => moves.TryDequeue(out var runes) ? StepOf(runes) : null);

        static Step StepOf(List<RuneInlay> runes) => runes.Count == 0
            ? new(NetProtocol.ON_HERO_UPGRADE_GRADE)
            : new(NetProtocol.ON_HERO_ONE_KEY_INLAY_HERALDRY, ("heraldryInfo", JsonValue.Array(runes.Select(SlotOf))));

        static JsonValue SlotOf(RuneInlay inlay) => new() { ["index"] = inlay.Slot, ["heraldryId"] = inlay.Rune.HeraldryId };
    }

    public void Inlay(HeroInfo hero, RuneInlay inlay, HeroRaised done) =>
        Raise(NetProtocol.ON_HERO_INLAY_HERALDRY, hero, done, ("heraldryId", inlay.Rune.HeraldryId), ("index", inlay.Slot));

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

    /// <summary>
    /// Sends all the steps for which the player has pressed once, each after the answer to the last. They are made though he closes the
    /// page meanwhile, and are told of together; so is what came before a refusal.
    /// </summary>
    /// <param name="next">The hero's next step, or null at the end; it is given the hero as he was at the press.</param>
    /// <param name="ended">Follows in any case, also when nothing was gained or the page is closed.</param>
    private static void Climb(HeroInfo hero, HeroRaised done, Func<HeroInfo, Step?> next, Action<HeroInfo>? ended = null)
    {
        var (from, hasRisen) = (new HeroInfo(hero), false);
        GoOn();

        void GoOn()
        {
            if (next(from) is { } step)
                Command(null, step, hero, OnRisen, Tell).Send();
            else
                Tell();
        }

        void OnRisen()
        {
            hasRisen = true;
            GoOn();
        }

        void Tell()
        {
            if (hasRisen && done.Alive())
                done(from, hero);
            ended.Call(hero);
        }
    }

    private static void Raise(int code, HeroInfo hero, HeroRaised done, params (string Name, JsonValue Value)[] fields)
    {
        var before = new HeroInfo(hero);
        Command(done.Target as Component, new(code, fields), hero, () => done(before, hero)).Send();
    }

    private static SocketIOCommand Command(Component? screen, Step step, HeroInfo hero, Action done, Action? refused = null)
    {
        var command = new SocketIOCommand(screen, step.Code, _ => done(), _ => refused.Call()) { ["heroId"] = hero.heroId };
        foreach (var (name, value) in step.Fields)
            command[name] = value;
        return command;
    }

    private sealed record Step(int Code, params (string Name, JsonValue Value)[] Fields);
}
