/*
 * Turns the events of a battle into lines of text, which Write puts out at once under the battle's
 * current frame number. Units call it through Battle.Trace?., so without a trace neither the call
 * nor its arguments are evaluated, and nothing in them may matter to the battle. Names are given
 * when a unit is first mentioned and then kept, which makes the order of the calls part of the
 * output. Round has to come before the units of its round, since it starts the count of the wave
 * units again.
 */
namespace Sixways.Rules;

/// <summary>
/// Writes a battle down, a line for each event. Every line begins with the number of its logic frame. A unit is called by its camp and
/// team, then by its slot, L for a lord, or w and its place in a wave: A0.7, D1.L, D0.w3.
/// </summary>
public sealed class PvpTrace(PvpBattleManager battle, TextWriter output)
{
    /// <summary>
    /// A unit keeps its first name for the whole battle, also when it fights several rounds.
    /// </summary>
    private readonly Dictionary<PvpPlayerBase, string> names = [];
    private int rounds;
    /// <summary>
    /// Wave units named so far in this round.
    /// </summary>
    private int waveUnits;

    internal void Round(PvpBattleCampPlayerInfo attackers, PvpBattleCampPlayerInfo defenders)
    {
        waveUnits = 0;
        Write($"round {++rounds} {Name(attackers)} {Name(defenders)}");
    }

    internal void Add(PvpPlayerBase unit) => Write($"add {Name(unit)} {unit.ID} life {unit.CurHp} anger {unit.TotalAngerRecover}"
        + $" interval {unit.SkillAttackIntervalTime} at {unit.CurPos.X} {unit.CurPos.Y} {unit.CurPos.Z}");

    /// <summary>
    /// A dash stands for an empty list, so that the line never ends after its first word.
    /// </summary>
    internal void Entry(List<PvpRoundFrameAction> actions) =>
        Write($"entry {(actions.Count == 0 ? "-" : string.Join(", ", actions.Select(Told)))}");

    internal void Draw(float drawn) => Write($"draw {drawn}");

    internal void Draw(int drawn, int n) => Write($"draw {drawn}/{n}");

    internal void Walk(PvpPlayer unit) => Write($"walk {Name(unit)} {unit.PathIndex}");

    /// <summary>
    /// The name before the colon is the enemy aimed at, those after it are all targets. Units write
    /// this before they build the frame, and a hero before its talents answer, so the consequences
    /// follow the cast.
    /// </summary>
    internal void Cast(PvpPlayerBase unit, SkillLevelEntity skill, PvpPlayerBase target, List<PvpPlayerBase> targets) =>
        Write($"cast {Name(unit)} {skill.SkillId} at {Name(target)}: {string.Join(' ', targets.Select(Name))}"
            + $" anger {unit.TotalAngerRecover}");

    /// <summary>
    /// The dash stands for an event without an opponent, such as ENTER_ARENA or INTERVAL_TIME.
    /// </summary>
    internal void Talent(PvpPlayerBase unit, SkillLevelEntity talent, PvpPlayerBase? named) =>
        Write($"talent {Name(unit)} {talent.SkillId} {(named is null ? "-" : Name(named))}");

    internal void Buff(PvpBuffBase buff, PvpPlayerBase holder, bool isKept) =>
        Write($"{(isKept ? "gain" : "refuse")} {Told(buff, holder)}");

    internal void Lose(PvpBuffBase buff) => Write($"lose {Told(buff, buff.TargetPlayer)}");

    internal void Anger(PvpPlayerBase unit) => Write($"anger {Name(unit)} {unit.TotalAngerRecover}");

    internal void Heal(PvpBuffBase buff, PvpPlayerBase unit, float fitting) =>
        Write($"heal {Name(unit)} {buff.BuffId} {unit.CurHp}: {fitting}");

    internal void Hit(PvpDamagePlayerInfo result)
    {
        // Damages and outcomes are paired by position, and what one list has more than the other
        // is dropped. A critical 120 and a plain 95 that leave 880 life read "880: 120c 95".
        var hits = result.DamageValues.Zip(result.SkillActionTypes, (damage, outcome) => $" {damage}{MarkOf(outcome)}");
        Write($"hit {Name(result.Player)} {result.Player.CurHp}:{string.Concat(hits)}");
    }

    internal void Show(PvpBuffFrameEffect effect)
    {
        // A value of 0 is left out, so an effect that goes on with -50 reads " effect -50" and one
        // with 0 just " effect".
        var marks = (effect.IsEffect ? " effect" : "") + (effect.IsEnd ? " end" : "") + (effect.Value != 0 ? $" {effect.Value}" : "");
        Write($"show {Name(effect.Player)} {effect.BuffId} {effect.SkillActionType}{marks}");
    }

    internal void Dead(PvpPlayerBase unit) => Write($"dead {Name(unit)}");

    internal void Over() => Write($"over {Winner()}{Lives()}");

    internal void End()
    {
        foreach (var camp in new[] { PvpCampType.Attack, PvpCampType.Defend })
        {
            // A camp whose players did no damage gets no line.
            if (battle.Damage.Of(camp).Count > 0)
                Write($"damage {camp}{string.Concat(battle.Damage.Of(camp).Select(player => $" {player.Key}={player.Value}"))}");
        }
        // Index is one ahead of the frames counted here: the line that begins with 101 says
        // "frames 100".
        Write($"end {Winner()} frames {battle.Index - 1} draws {battle.Draws} seconds {battle.GetTaskTime()}{Lives()}");
    }

    private static string MarkOf(PvpSkillActionType outcome) => outcome switch
    {
        PvpSkillActionType.Crit => "c",
        PvpSkillActionType.Dodge => "d",
        _ => "",
    };

    private static string Name(PvpBattleCampPlayerInfo team) => $"{team.CampType.ToString()[0]}{team.Index}";

    private string Name(PvpPlayerBase unit)
    {
        if (!names.TryGetValue(unit, out var name))
        {
            // Wave units are told by the None camp of their hero info and numbered in the order in
            // which they are first named, not by their slot. The first one named after Round is
            // w1, even if it is only named by Lives.
            var place = unit is not PvpPlayer hero ? "L"
                : hero.CampHeroInfo.CampType == PvpCampType.None ? $"w{++waveUnits}"
                : $"{hero.Index}";
            names[unit] = name = $"{unit.CampType.ToString()[0]}{unit.TeamIndex}.{place}";
        }
        return name;
    }

    private string Names(IEnumerable<PvpPlayerBase> units) => string.Concat(units.Select(unit => $" {Name(unit)}"));

    private string Told(PvpBuffBase buff, PvpPlayerBase holder) => $"{Name(holder)} {buff.BuffId} {Name(buff.TriggerPlayer)}";

    /// <summary>
    /// The two states with forced values need both sides set, or naming them throws. Other states
    /// list their camp and units, and the lord only if there is one.
    /// </summary>
    private string Told(PvpRoundFrameAction action) => action.FrameActionState switch
    {
        PvpFrameActionState.ShowBeforeBattleCampInfo => "ShowBeforeBattleCampInfo",
        PvpFrameActionState.ShowBattleCampInfo => $"ShowBattleCampInfo {Name(action.AttackPlayerInfo!)} {Name(action.DefendPlayerInfo!)}",
        PvpFrameActionState.ShowKillTip => $"ShowKillTip {Name(action.AttackShowTipInfo!.Team)} {Name(action.DefendShowTipInfo!.Team)}",
        _ => $"{action.FrameActionState} {action.CampType}{Names(action.PlayerList)}{(action.Lord is null ? "" : $" {Name(action.Lord)}")}",
    };

    private string Winner() => battle.IsAttackWin ? "attack" : "defend";

    /// <summary>
    /// Attackers come first, each unit with a leading space: " A0.1=350 D0.L=0".
    /// </summary>
    private string Lives() => string.Concat(battle.GetAttackCamp().GetCampPlayers().Concat(battle.GetDefendCamp().GetCampPlayers())
        .Select(unit => $" {Name(unit)}={unit.CurHp}"));

    private void Write(string line) => output.WriteLine($"{battle.Index} {line}");
}
