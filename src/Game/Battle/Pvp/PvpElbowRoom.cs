namespace Sixways.Game.Battle;

/// <summary>
/// Those who fight for the same spot don't stand in one another: whoever is too close gives way, and is back in place when there is room
/// again. Only the picture knows of it.
/// </summary>
public static class PvpElbowRoom
{
    /// <summary>What a figure takes up to its sides. Seen from above, a step into the depth parts two figures less.</summary>
    private const float Room = 1.75f, RoomForABoss = 2.5f, Depth = 0.6f;

    /// <summary>Of two at the same spot, whoever began further back steps back; and few steps lead off the road.</summary>
    private const float Order = 0.25f, OffTheRoad = 0.5f;

    private const float Haste = 4, Pull = 0.4f, Farthest = 1.9f, LongestStep = 0.05f;

    public static void Update(PvpViewBattleManager view, float step)
    {
        step = MathF.Min(step, LongestStep);
        MakeRoom(PvpCampType.Attack);
        MakeRoom(PvpCampType.Defend);

        void MakeRoom(PvpCampType camp)
        {
            var players = view.GetActionCamp(camp).Players;
            for (var i = 0; i < players.Count; i++)
            {
                if (players[i] is not { IsDead: false, IsLord: false, Ctrl: { } unit })
                    continue;
                var push = PushOf(view.GetActionCamp(PvpCampType.Attack), unit) + PushOf(view.GetActionCamp(PvpCampType.Defend), unit);
                var aside = unit.Aside + (push - unit.Aside * Pull) * Haste * step;
                unit.Aside = aside.Length() > Farthest ? aside * (Farthest / aside.Length()) : aside;
            }
        }
    }

    private static Vector3 PushOf(PvpActionCamp camp, PvpActionController unit)
    {
        var push = Vector3.Zero;
        for (var i = 0; i < camp.Players.Count; i++)
        {
            if (camp.Players[i] is not { IsDead: false, Ctrl: { } other } || other == unit)
                continue;
            var way = (unit.Transform.Position - other.Transform.Position) * new Vector3(1, 0, Depth);
            if (unit.Player.IsAttacker == other.Player.IsAttacker)
                way += unit.Ahead * (other.Player.Row - unit.Player.Row) * Order;
            var (distance, room) = (way.Length(), unit.Player.IsBoss || other.Player.IsBoss ? RoomForABoss : Room);
            if (distance > 0 && distance < room)
                push += way / distance * (room - distance);
        }
        return push * new Vector3(1, 0, OffTheRoad);
    }
}
