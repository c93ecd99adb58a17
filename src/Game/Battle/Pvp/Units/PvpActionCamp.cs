namespace Sixways.Game.Battle;

/// <summary>One side of a replay: whom it shows, by the ids of the computation's units.</summary>
public sealed class PvpActionCamp(PvpViewBattleManager view)
{
    private readonly Dictionary<string, PvpActionPlayer> byId = [];
    private readonly List<PvpActionPlayer> players = [];

    /// <summary>In the order in which they came, the fallen too.</summary>
    public IReadOnlyList<PvpActionPlayer> Players => players;

    /// <summary>The share of its heroes' health that is left.</summary>
    public float Health
    {
        get
        {
            var (left, most) = (0f, 0f);
            for (var i = 0; i < players.Count; i++)
            {
                if (!players[i].IsLord)
                    (left, most) = (left + players[i].CurHp, most + players[i].MaxHp);
            }
            return most > 0 ? left / most : 0;
        }
    }

    /// <summary>Null in plays without lords.</summary>
    public PvpActionPlayer? Lord => players.Find(static player => player.IsLord);

    /// <summary>The lord, once none of his heroes is left: then his fall is what decides.</summary>
    public PvpActionPlayer? LoneLord => players.TrueForAll(static player => player.IsLord || player.IsDead) ? Lord : null;

    public bool IsBeaten => players.TrueForAll(player => player.IsDead);

    public PvpActionPlayer? GetPlayerById(string uuid) => byId.GetValueOrDefault(uuid);

    public void Add(PvpPlayerBase unit)
    {
        Remove(unit);
        var player = byId[unit.UUID] = new(view, unit);
        players.Add(player);
    }

    public void Remove(PvpPlayerBase unit)
    {
        if (!byId.Remove(unit.UUID, out var player))
            return;
        players.Remove(player);
        player.End();
    }

    /// <summary>Sends a unit back to the place where its road begins.</summary>
    public void ResetPosition(PvpPlayerBase unit) => GetPlayerById(unit.UUID)?.Ctrl?.ReturnToStart();

    public void Clear()
    {
        players.ForEach(player => player.End());
        players.Clear();
        byId.Clear();
    }

    /// <summary>Whoever has fallen by now falls.</summary>
    public void Settle()
    {
        for (var i = 0; i < players.Count; i++)
            players[i].Settle();
    }

    /// <summary>Plays what the units of this camp did in one logic frame.</summary>
    public void OnAction(PvpPlayerFrame? frames)
    {
        if (frames is null)
            return;
        for (var i = 0; i < players.Count; i++)
        {
            var player = players[i];
            if (!frames.PlayerList.TryGetValue(player.Player.UUID, out var own))
                continue;
            // What buffs did comes first, the newest first.
            for (var newest = own.Count - 1; newest >= 0; newest--)
            {
                if (own[newest] is PvpBuffFrame buff)
                    view.PlayBuff(player, buff);
            }
            if (own.Count > 0)
                view.Play(player, own[^1]);
        }
    }
}
