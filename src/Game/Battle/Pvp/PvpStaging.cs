namespace Sixways.Game.Battle;

/// <summary>
/// Gives everybody a spot where he can be told from all others. On each road the camps face each other, one fighter behind the other;
/// whoever strikes by hand steps up to his target and back again. Only the picture knows of it.
/// </summary>
public sealed class PvpStaging
{
    private const int Roads = 3, MiddleRoad = 2;
    private const float Room = 1.9f, RoomForABoss = 2.6f, Front = 2.3f;

    /// <summary>The middle road is shifted, so that its fighters stand in the gaps of the others.</summary>
    private const float Stagger = 0.5f;

    /// <summary>The outer roads end beside the lords, where there must be room between them as well.</summary>
    private const float LeastDepth = 2.4f;

    /// <summary>On the same point, those who shoot stand behind, and of two alike whoever began further back.</summary>
    private const float BehindByRange = 0.02f, BehindByRow = 0.01f;

    private const float HasteToStrike = 13, HasteBack = 7, HasteInLine = 4;

    /// <summary>Nobody moves a lord.</summary>
    private const float WeightOfALord = 1000;

    private readonly List<PvpActionController> file = [];
    private readonly List<(float Sum, float Weight, int Count)> groups = [];

    public void Update(PvpViewBattleManager view, float step)
    {
        var (attackers, defenders) = (view.GetActionCamp(PvpCampType.Attack).Players, view.GetActionCamp(PvpCampType.Defend).Players);
        for (var road = 1; road <= Roads; road++)
        {
            file.Clear();
            Join(attackers, road);
            Join(defenders, road);
            LineUp(road);
        }
        Move(attackers, step);
        Move(defenders, step);
    }

    /// <summary>From the left to the right.</summary>
    private void Join(IReadOnlyList<PvpActionPlayer> players, int road)
    {
        var first = file.Count;
        for (var i = 0; i < players.Count; i++)
        {
            // The fallen keep their spots until they have gone.
            if (players[i] is not { Ctrl: { Object.Active: true } unit } player || !(player.IsLord || player.File == road))
                continue;
            var place = file.Count;
            while (place > first && PlaceOf(unit) < PlaceOf(file[place - 1]))
                place--;
            file.Insert(place, unit);
        }
    }

    private static float PlaceOf(PvpActionController unit) =>
        unit.Place.X - unit.Ahead.X * (unit.Player.Player.AttackRange * BehindByRange + unit.Player.Row * BehindByRow);

    /// <summary>
    /// Each as near to his own place as the room between all allows: those who would stand too close are spread around their middle.
    /// </summary>
    private void LineUp(int road)
    {
        groups.Clear();
        var taken = 0f;
        for (var i = 0; i < file.Count; i++)
        {
            taken += RoomBefore(i);
            var weight = file[i].Player.IsLord ? WeightOfALord : 1;
            var aside = road == MiddleRoad ? Stagger : -Stagger;
            var group = (Sum: weight * (file[i].Place.X + (file[i].Player.IsLord ? 0 : aside) - taken), Weight: weight, Count: 1);
            while (groups.Count > 0 && groups[^1] is var before && before.Sum / before.Weight > group.Sum / group.Weight)
            {
                group = (group.Sum + before.Sum, group.Weight + before.Weight, group.Count + before.Count);
                groups.RemoveAt(groups.Count - 1);
            }
            groups.Add(group);
        }
        (var next, taken) = (0, 0);
        foreach (var group in groups)
        {
            for (var member = 0; member < group.Count; member++, next++)
            {
                taken += RoomBefore(next);
                var place = file[next].Place;
                var depth = road == MiddleRoad ? place.Z : MathF.CopySign(MathF.Max(MathF.Abs(place.Z), LeastDepth), place.Z);
                file[next].Stance = new(group.Sum / group.Weight + taken, place.Y, depth);
            }
        }
    }

    private float RoomBefore(int index)
    {
        if (index == 0)
            return 0;
        var (left, right) = (file[index - 1].Player, file[index].Player);
        return left.IsBoss || right.IsBoss ? RoomForABoss : left.IsAttacker != right.IsAttacker ? Front : Room;
    }

    private static void Move(IReadOnlyList<PvpActionPlayer> players, float step)
    {
        for (var i = 0; i < players.Count; i++)
        {
            if (players[i] is not { IsLord: false, Ctrl: { } unit })
                continue;
            var (goal, haste) = unit.Sortie is { } spot ? (spot, HasteToStrike) : (unit.Stance, unit.IsReturning ? HasteBack : HasteInLine);
            unit.Aside += (goal - unit.Place - unit.Aside).OnGround() * (1 - MathF.Exp(-haste * step));
        }
    }
}
