using Sixways.Protocol;

namespace Sixways.Rules;

/// <summary>
/// What would have won a lost battle. Nothing is guessed: the same teams fight again, each time with other luck, as they stood, with two
/// heroes in each other's places, with somebody on an open road, and with more power.
/// </summary>
public sealed class PvpHindsight
{
    /// <summary>The most power that is tried, in per cent more.</summary>
    public const int MostPower = 30;

    /// <summary>What a change has to bring before anybody is advised to make it.</summary>
    private const int MostFights = 7, Worthwhile = 3;

    private const int InTen = 10, Glances = 4, Promising = 2, LuckStep = 7_919;

    private static readonly int[] Steps = [5, 10, 20, MostPower];

    private readonly PvpBattleManager battle;
    private readonly PvpCampType own;
    private readonly JsonValue document;

    /// <param name="canPlace">The player has placed all heroes of the team.</param>
    public PvpHindsight(PvpBattleManager battle, PvpCampType own, bool canPlace)
    {
        (this.battle, this.own, document) = (battle, own, battle.Info.Document.DeepCopy());
        AsItWas = Wins(InTen - 1);
        if (canPlace)
            Better = FindPlaces();
        if (Better is null)
            Power = Steps.Cast<int?>().FirstOrDefault(more => WinsWith(more!.Value) >= MostFights);
    }

    /// <summary>So many of ten such fights the team wins without any change; the lost one is the tenth.</summary>
    public int AsItWas { get; }

    /// <summary>The best other place for somebody, if it wins most fights; null if none does.</summary>
    public PvpOtherPlace? Better { get; }

    /// <summary>So many per cent more power win most fights; null if even <see cref="MostPower"/> don't.</summary>
    public int? Power { get; }

    private JsonValue Camp => document[own == PvpCampType.Attack ? "attack" : "defend"];

    private PvpOtherPlace? FindPlaces()
    {
        var team = Camp["playerList"][0];
        var stood = team["teamHeros"];
        var best = Changes([.. stood]).OrderByDescending(change => With(change.Team, Glances)).Take(Promising)
            .Select(change => (change.Team, Place: change.Place with { InTen = With(change.Team, InTen) }))
            .OrderByDescending(change => change.Place.InTen).Take(1)
            .Where(change => change.Place.InTen >= Math.Max(MostFights, AsItWas + Worthwhile));
        // The best of many had luck as well, so it has to win again with other luck.
        return best.Select(change => change.Place with { InTen = With(change.Team, InTen, after: InTen) })
            .FirstOrDefault(place => place.InTen >= Math.Max(MostFights, Wins(InTen, after: InTen) + Worthwhile));

        int With(IEnumerable<JsonValue> heroes, int fights, int after = 0)
        {
            team["teamHeros"] = JsonValue.Array(heroes);
            var wins = Wins(fights, after);
            team["teamHeros"] = stood;
            return wins;
        }
    }

    /// <summary>Two who change places; and where only the others had somebody, anybody to meet them in front.</summary>
    private IEnumerable<(PvpOtherPlace Place, List<JsonValue> Team)> Changes(List<JsonValue> stood)
    {
        for (var first = 0; first < stood.Count; first++)
        {
            for (var second = first + 1; second < stood.Count; second++)
            {
                // Units are ranked in the order of the list, so whoever takes a place takes its turn, too.
                List<JsonValue> team = [.. stood];
                (team[first], team[second]) = (At(stood[second], SlotOf(stood[first])), At(stood[first], SlotOf(stood[second])));
                yield return (
                    new(HeroOf(stood[first]), HeroOf(stood[second]), SlotOf(stood[first]), SlotOf(stood[second]), InTen: 0), team);
            }
        }
        var rivals = battle.Info.GetCampInfoList(own == PvpCampType.Attack ? PvpCampType.Defend : PvpCampType.Attack)[0];
        var held = battle.Info.GetCampInfoList(own)[0].GetHeroInfoDic().Values.Select(hero => hero.RoadIndex);
        foreach (var road in rivals.GetHeroInfoDic().Values.Select(rival => rival.RoadIndex).Except(held))
        {
            foreach (var hero in stood)
            {
                var front = (road - 1) * PvpBattleCampPlayerInfo.SlotsOnARoad;
                yield return (new(HeroOf(hero), With: 0, SlotOf(hero), front, InTen: 0),
                    [.. stood.Except([hero]).Append(At(hero, front)).OrderBy(SlotOf)]);
            }
        }

        static int SlotOf(JsonValue hero) => hero.GetInt("index");

        static int HeroOf(JsonValue hero) => hero.GetInt("heroId");

        static JsonValue At(JsonValue hero, int slot)
        {
            var moved = hero.DeepCopy();
            moved["index"] = slot;
            return moved;
        }
    }

    private int WinsWith(int morePower)
    {
        var stood = Camp["playerList"];
        var stronger = stood.DeepCopy();
        foreach (var team in stronger)
            PvpTeamDocument.Strengthen(team, 1 + morePower / 100.0);
        Camp["playerList"] = stronger;
        var wins = Wins(InTen);
        Camp["playerList"] = stood;
        return wins;
    }

    private int Wins(int fights, int after = 0) => Enumerable.Range(after + 1, fights).Count(luck =>
    {
        document["battleSeed"] = (long)luck * LuckStep;
        var again = new PvpBattleManager(new(document, _ => battle.Play), battle.Tables, battle.Field);
        again.OnStart();
        return again.IsAttackWin == (own == PvpCampType.Attack);
    });
}

/// <summary>A hero in another place, and how many of ten fights that wins.</summary>
/// <param name="With">Who takes the old one in return; 0 for nobody, where the hero goes to an open road.</param>
/// <param name="From">The hero's place in the lost battle, from 0.</param>
public sealed record PvpOtherPlace(int Hero, int With, int From, int To, int InTen)
{
    /// <summary>From 1.</summary>
    public int Road => RoadOf(To) + 1;

    /// <summary>Both still stand as in the lost battle.</summary>
    /// <param name="lineUp">A hero's id or 0 for each place.</param>
    public bool Fits(IReadOnlyList<int> lineUp) => (lineUp[From], lineUp[To]) == (Hero, With);

    /// <inheritdoc cref="Fits"/>
    public bool IsFollowed(IReadOnlyList<int> lineUp) => With == 0
        ? lineUp.Index().Any(place => place.Item == Hero && RoadOf(place.Index) == RoadOf(To))
        : (lineUp[To], lineUp[From]) == (Hero, With);

    private static int RoadOf(int place) => place / PvpBattleCampPlayerInfo.SlotsOnARoad;
}
