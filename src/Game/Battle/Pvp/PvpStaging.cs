namespace Sixways.Game.Battle;

/// <summary>
/// Gives everybody a spot where he can be told from all others. On each road the camps face each other, one fighter behind the other;
/// whoever strikes by hand steps up to his target and back again. Only the picture knows of it.
/// </summary>
public sealed class PvpStaging
{
    private const int Roads = 3, MiddleRoad = 2;

    /// <summary>What a fighter has to himself on his road: so much that those on the next road are seen beside him.</summary>
    private const float Room = 2.7f;

    /// <summary>The spots of the middle road lie in the gaps of the others.</summary>
    private const float Stagger = 0.25f;

    /// <summary>Where all have stood so long, they take those spots. On the way there everybody walks evenly.</summary>
    private const float SecondsToSettle = 0.4f;

    /// <summary>So far from the middle the outer roads run.</summary>
    private const float DepthOfARoad = 4;

    /// <summary>The outer roads end beside the lords, where there must be room between them as well.</summary>
    private const float LeastDepth = 2.4f;

    /// <summary>On the same point, those who shoot stand behind, and of two alike whoever began further back.</summary>
    private const float BehindByRange = 0.02f, BehindByRow = 0.01f;

    /// <summary>From so near one strikes.</summary>
    private const float Reach = 2.3f, ReachOfTheLarge = 2.7f;

    /// <summary>Figures as near as this hide one another: beside each other, and one behind the other.</summary>
    private const float WidthSeen = 1.8f, DepthSeen = 4.6f;

    /// <summary>Beyond it one would leave the picture.</summary>
    private const float MostDepth = 5;

    private const float CostOfADetour = 0.05f;

    private const float HasteToStrike = 13, HasteBack = 10, HasteInLine = 4;

    /// <summary>Nobody moves a lord.</summary>
    private const float WeightOfALord = 1000;

    /// <summary>From where one may come up to a target, the straight way first.</summary>
    private static readonly (float Angle, float Far)[] Ways =
    [
        (0, 1), (-0.5f, 1), (0.5f, 1), (-1, 1.1f), (1, 1.1f), (0, 1.6f), (-0.5f, 1.6f), (0.5f, 1.6f), (-1, 1.6f), (1, 1.6f),
    ];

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
        FindApproaches(attackers, defenders);
        FindApproaches(defenders, attackers);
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
        var room = Room * Width(road);
        groups.Clear();
        for (var i = 0; i < file.Count; i++)
        {
            var weight = file[i].Player.IsLord ? WeightOfALord : 1;
            var group = (Sum: weight * (file[i].Place.X - i * room), Weight: weight, Count: 1);
            while (groups.Count > 0 && groups[^1] is var before && before.Sum / before.Weight > group.Sum / group.Weight)
            {
                group = (group.Sum + before.Sum, group.Weight + before.Weight, group.Count + before.Count);
                groups.RemoveAt(groups.Count - 1);
            }
            groups.Add(group);
        }
        var settled = 1f;
        foreach (var unit in file)
            settled = unit.Player.IsLord ? settled : Math.Clamp(unit.StoodFor / SecondsToSettle, 0, settled);
        var (next, lastSpot) = (0, int.MinValue);
        foreach (var group in groups)
        {
            for (var member = 0; member < group.Count; member++, next++)
            {
                var unit = file[next];
                var (across, depth) = (group.Sum / group.Weight + next * room, unit.Place.Z);
                if (unit.Player.IsLord)
                {
                    unit.Stance = unit.Place with { X = across };
                    continue;
                }
                lastSpot = Math.Max(lastSpot + 1, (int)MathF.Floor(across / room + 0.5f));
                across = float.Lerp(across, lastSpot * room, settled);
                unit.Stance = new(
                    across + room * (road == MiddleRoad ? Stagger : -Stagger), unit.Place.Y,
                    road == MiddleRoad ? depth : MathF.CopySign(MathF.Max(MathF.Abs(depth), LeastDepth), depth));
            }
        }
    }

    /// <summary>How much wider a road must be than the middle one to look as wide: from afar everything seems to stand closer.</summary>
    private float Width(int road)
    {
        if (Camera.Main is not { } camera || file.Count == 0)
            return 1;
        var depth = road == MiddleRoad ? 0 : MathF.CopySign(DepthOfARoad, MiddleRoad - road);
        return camera.InWholePicture(Vector3.UnitX).X / camera.InWholePicture(new(1, 0, depth)).X;
    }

    private static void FindApproaches(IReadOnlyList<PvpActionPlayer> players, IReadOnlyList<PvpActionPlayer> others)
    {
        for (var i = 0; i < players.Count; i++)
        {
            if (players[i].Ctrl is { Foe: { } foe, Approach: null } unit)
                unit.Approach = FreeSpotBefore(foe, unit, players, others);
        }
    }

    /// <summary>
    /// Whoever steps up to a target comes from his own side, and stands where he hides the fewest and is seen best himself.
    /// </summary>
    private static Vector3 FreeSpotBefore(
        PvpActionController foe, PvpActionController unit, IReadOnlyList<PvpActionPlayer> players, IReadOnlyList<PvpActionPlayer> others)
    {
        var reach = foe.Player.IsLord || foe.Player.IsBoss ? ReachOfTheLarge : Reach;
        var (best, least) = (-unit.Ahead * reach, float.MaxValue);
        foreach (var (angle, far) in Ways)
        {
            var way = new Vector3(-unit.Ahead.X * MathF.Cos(angle), 0, MathF.Sin(angle)) * (reach * far);
            var spot = foe.Transform.Position + way;
            if (MathF.Abs(spot.Z) > MostDepth)
                continue;
            var cost = (MathF.Abs(angle) + far) * CostOfADetour + Crowd(players, spot, unit) + Crowd(others, spot, unit);
            if (cost < least)
                (best, least) = (way, cost);
        }
        return best;
    }

    /// <summary>How much of a figure on that spot and of the others would be hidden.</summary>
    private static float Crowd(IReadOnlyList<PvpActionPlayer> players, Vector3 spot, PvpActionController but)
    {
        var sum = 0f;
        for (var i = 0; i < players.Count; i++)
        {
            if (players[i] is not { IsDead: false, Ctrl: { } other } || other == but)
                continue;
            var place = other == but.Foe ? other.Transform.Position : other.Approach is null ? null : other.Sortie;
            var way = (place ?? other.Stance) - spot;
            sum += MathF.Max(0, 1 - MathF.Abs(way.X) / WidthSeen) * MathF.Max(0, 1 - MathF.Abs(way.Z) / DepthSeen);
        }
        return sum;
    }

    private static void Move(IReadOnlyList<PvpActionPlayer> players, float step)
    {
        for (var i = 0; i < players.Count; i++)
        {
            if (players[i] is not { IsLord: false, Ctrl: { } unit })
                continue;
            var (goal, haste) = unit.Sortie is { } spot ? (spot, HasteToStrike) : (unit.Stance, unit.IsReturning ? HasteBack : HasteInLine);
            // Whom it follows may have gone astray himself.
            goal.Z = Math.Clamp(goal.Z, -MostDepth, MostDepth);
            unit.Aside += (goal - unit.Place - unit.Aside).OnGround() * (1 - MathF.Exp(-haste * step));
        }
    }
}
