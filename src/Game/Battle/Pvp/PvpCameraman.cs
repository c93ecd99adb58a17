namespace Sixways.Game.Battle;

/// <summary>
/// Frames a replay: as near as all who stand allow, whatever happens to some of them. Nobody who fights is cut off, or behind what covers
/// the screen.
/// </summary>
public sealed class PvpCameraman
{
    private const float Haste = 2, HasteToAMoment = 4, HasteAfterSomebody = 15;

    /// <summary>What a figure takes up beside its feet, and its ring below them, as shares of its height.</summary>
    private const float Beside = 0.55f, Below = 0.2f;

    /// <summary>So much of that must never be cut off; the rest is air.</summary>
    private const float Flesh = 0.65f;

    /// <summary>What the bar takes up over a head, whatever the picture's size.</summary>
    private const float BarHeight = 12;

    /// <summary>So near to a lord, a hero of the others brings him into the picture.</summary>
    private const float Meeting = 7;

    /// <summary>So many frames before a lord falls, the picture has room for him.</summary>
    private const int BeforeAFall = 6;

    /// <summary>In these first frames nobody has set out yet.</summary>
    private const int Opening = 6;

    private readonly PvpFraming all = new(), heroes = new();
    private Vector3 frame = PvpFraming.Whole;
    private int arrivals;

    /// <summary>Back to the whole field at once.</summary>
    public void Reset()
    {
        frame = PvpFraming.Whole;
        Camera.Main?.CloseIn(default, 1);
    }

    public void Update(PvpViewBattleManager view, float step)
    {
        if (Camera.Main is not { } camera)
            return;
        var (attackers, defenders) = (view.GetActionCamp(PvpCampType.Attack).Players, view.GetActionCamp(PvpCampType.Defend).Players);
        all.Clear(camera.Beside);
        heroes.Clear(camera.Beside);
        Include(attackers);
        Include(defenders);
        var wanted = attackers.Count > 0 && defenders.Count > 0 ? all.Nearest() : PvpFraming.Whole;
        var share = ShareIn(step, view.Winners is not null || wanted.Z > frame.Z ? HasteToAMoment : Haste);
        share = MathF.Max(share, MathF.Min(heroes.ShareOfWay(frame, wanted), ShareIn(step, HasteAfterSomebody)));
        // Who has come in no time is seen as soon.
        share = view.Arrivals == arrivals ? share : 1;
        arrivals = view.Arrivals;
        frame = Vector3.Lerp(frame, wanted, share);
        camera.CloseIn(frame.AsVector2(), 1 / frame.Z);

        void Include(IReadOnlyList<PvpActionPlayer> players)
        {
            for (var i = 0; i < players.Count; i++)
            {
                if (players[i] is not { Ctrl: { } unit } player || !IsSeen(player, unit))
                    continue;
                Add(all, unit, unit.Stance);
                Add(all, unit, unit.Transform.Position);
                if (unit.Quarry is { } quarry)
                    Add(all, quarry, quarry.Transform.Position);
                if (!player.IsLord)
                    Add(heroes, unit, unit.Transform.Position, Flesh);
            }
        }

        // Whoever falls is seen until he has gone.
        bool IsSeen(PvpActionPlayer player, PvpActionController unit) =>
            player.IsDead ? unit.Object.Active : !player.IsLord || (view.Winners is null && IsMet(player));

        bool IsMet(PvpActionPlayer lord)
        {
            var others = lord.IsAttacker ? defenders : attackers;
            var isMet = view.FrameIndex < Opening || (lord.Player.FellIn > 0 && view.FrameIndex >= lord.Player.FellIn - BeforeAFall);
            // A query would make garbage in every frame.
            for (var i = 0; i < others.Count && !isMet; i++)
            {
                isMet = others[i] is { IsDead: false, IsLord: false, Ctrl: { } unit }
                    && Vector3.Distance(unit.Transform.Position, lord.Ctrl!.Transform.Position) < Meeting;
            }
            return isMet;
        }

        void Add(PvpFraming framing, PvpActionController unit, Vector3 place, float share = 1)
        {
            var feet = camera.InWholePicture(place).AsVector2();
            var height = camera.InWholePicture(place + unit.Overhead - unit.Transform.Position).Y - feet.Y;
            framing.Include(
                feet - new Vector2(0, height * Below * share), feet + new Vector2(0, height + BarHeight * share), height * Beside * share);
        }
    }

    private static float ShareIn(float seconds, float haste) => 1 - MathF.Exp(-seconds * haste);
}
