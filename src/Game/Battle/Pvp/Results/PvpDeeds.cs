namespace Sixways.Game.Battle;

/// <summary>What one hero has dealt and borne in all rounds of a battle.</summary>
public sealed class PvpDeeds(PvpPlayer hero)
{
    public PvpPlayer Hero => hero;

    /// <summary>As the battle's report has it.</summary>
    public long Dealt => hero.Battle.Damage.Of(hero);

    public long Taken { get; private set; }

    /// <summary>What its heals gave back, and what its shields kept off.</summary>
    public long Saved { get; private set; }

    /// <summary>The seconds of the round after which the hero fell; null for one who never did.</summary>
    public float? FellAfter { get; private set; }

    /// <summary>Whole seconds, as the battle's clock counts them.</summary>
    public static string Told(float seconds) => $"{MathF.Ceiling(MathF.Round(seconds, 3)):0}";

    /// <summary>Of every hero of a camp, the strongest first.</summary>
    public static List<PvpDeeds> Of(PvpBattleManager battle, PvpCampType camp)
    {
        var deeds = new OrderedDictionary<string, PvpDeeds>();
        var (frame, roundBegan) = (0, new List<int>());
        foreach (var entry in battle.RoundQueue)
        {
            frame = Math.Max(frame, entry.Index);
            if (entry.ActionFrameList.Any(action => action.FrameActionState == PvpFrameActionState.ShowBattleCampInfo))
                roundBegan.Add(frame);
            foreach (var action in entry.ActionFrameList.Where(action => action.FrameActionState == PvpFrameActionState.AddModel))
            {
                foreach (var unit in action.PlayerList)
                    Find(unit);
            }
            foreach (var (unit, damage) in HarmOf(entry.AttackFrameList).Concat(HarmOf(entry.DefendFrameList)))
                Find(unit)?.Taken += damage;
            foreach (var (unit, health) in HelpOf(entry.AttackFrameList).Concat(HelpOf(entry.DefendFrameList)))
                Find(unit)?.Saved += health;
        }
        foreach (var deed in deeds.Values.Where(deed => deed.Hero.FellIn > 0))
            deed.FellAfter = (deed.Hero.FellIn - roundBegan.LastOrDefault(began => began < deed.Hero.FellIn)) * battle.Field.FrameTime;
        return [.. deeds.Values.OrderByDescending(deed => deed.Dealt)];

        PvpDeeds? Find(PvpPlayerBase unit)
        {
            if (unit.CampType != camp || unit is not PvpPlayer hero)
                return null;
            if (!deeds.TryGetValue(hero.UUID, out var found))
                deeds[hero.UUID] = found = new(hero);
            return found;
        }
    }

    /// <summary>Whom the casts of a camp have struck, and what its units have lost to buffs.</summary>
    private static IEnumerable<(PvpPlayerBase Unit, long Damage)> HarmOf(PvpPlayerFrame? camp) =>
        camp?.PlayerList.Values.SelectMany(frames => frames).SelectMany(frame => frame switch
        {
            PvpSkillFrame cast =>
                cast.DamagePlayerInfoList.Select(result => (result.Player, result.DamageValues.Sum(value => Math.Max(0, value)))),
            PvpBuffFrame { FrameEffect: { SkillActionType: PvpSkillActionType.DecHp } harm } => [(harm.Player, harm.Value)],
            _ => [],
        }) ?? [];

    /// <summary>Whose buffs have spared a camp how much.</summary>
    private static IEnumerable<(PvpPlayerBase Unit, long Health)> HelpOf(PvpPlayerFrame? camp) =>
        camp?.PlayerList.Values.SelectMany(frames => frames).OfType<PvpBuffFrame>().Select(frame => frame.FrameEffect).Select(effect =>
            (effect.Buff.TriggerPlayer, effect.SkillActionType switch
            {
                PvpSkillActionType.CureHp when effect.IsAddHp => (long)effect.CureHp,
                PvpSkillActionType.AbsorbHarm => Math.Abs(effect.Value),
                _ => 0,
            })) ?? [];
}
