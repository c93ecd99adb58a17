namespace Sixways.Game.Battle;

/// <summary>
/// Frames a replay: as near as all who stand allow, and nearer to those who have a moment of their own: in the light, or as winners.
/// </summary>
public sealed class PvpCameraman
{
    private const float Nearest = 1.7f, NearestInTheLight = 1.8f, Haste = 2, HasteToAMoment = 6;

    /// <summary>
    /// What a figure takes up beside its feet, below them, and above with its bar and its numbers. Beside a lord there is whoever strikes
    /// him.
    /// </summary>
    private const float Beside = 74, BesideALord = 100, Below = 52, Above = 124;

    /// <summary>What the plates at the upper edge cover.</summary>
    private const float PlatesHeight = 110;

    /// <summary>So near to a lord, a hero of the others brings him into the picture.</summary>
    private const float Meeting = 7;

    /// <summary>So many frames before a lord falls, the picture has room for him.</summary>
    private const int BeforeAFall = 6;

    /// <summary>The picture closes in on so many at most, the caster among them.</summary>
    private const int MostInAMoment = 3;

    /// <summary>In these first frames nobody has set out yet.</summary>
    private const int Opening = 10;

    private Vector2 focus;
    private float zoom = 1;
    private int returns;

    /// <summary>Back to the whole field at once.</summary>
    public void Reset()
    {
        (focus, zoom) = (default, 1);
        Camera.Main?.CloseIn(focus, zoom);
    }

    public void Update(PvpViewBattleManager view, float step)
    {
        if (Camera.Main is not { } camera)
            return;
        var lit = view.Light.Lit;
        var (attackers, defenders) = (view.GetActionCamp(PvpCampType.Attack), view.GetActionCamp(PvpCampType.Defend));
        var (least, most) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        // A cast on many is seen from where all are seen: going back and forth would cut off the others.
        var isMoment = lit.Count is > 0 and <= MostInAMoment;
        for (var i = 0; isMoment && i < lit.Count; i++)
            Include(lit[i]);
        if (!isMoment && view.Winners is { } winners)
        {
            IncludeStanding(winners, withLord: false);
        }
        else if (!isMoment && attackers.Players.Count > 0 && defenders.Players.Count > 0)
        {
            IncludeStanding(attackers, withLord: true);
            IncludeStanding(defenders, withLord: true);
        }
        var (wanted, middle) = least.X > most.X ? (1, default) : Around(least, most, isMoment ? NearestInTheLight : Nearest);
        // Nobody who still fights stays outside the picture for long.
        var isUrgent = isMoment || view.Winners is not null || wanted < zoom;
        // Who is back at the start in no time is seen there as soon.
        var share = view.Returns != returns ? 1 : 1 - MathF.Exp(-step * (isUrgent ? HasteToAMoment : Haste));
        returns = view.Returns;
        (zoom, focus) = (float.Lerp(zoom, wanted, share), Vector2.Lerp(focus, middle, share));
        camera.CloseIn(focus, zoom);

        void IncludeStanding(PvpActionCamp camp, bool withLord)
        {
            for (var i = 0; i < camp.Players.Count; i++)
            {
                if (camp.Players[i] is { IsDead: false, Ctrl: { } unit } player && (!player.IsLord || (withLord && IsMet(player))))
                    Include(unit);
            }
        }

        bool IsMet(PvpActionPlayer lord)
        {
            var others = (lord.IsAttacker ? defenders : attackers).Players;
            var isMet = view.FrameIndex < Opening || (lord.Player.FellIn > 0 && view.FrameIndex >= lord.Player.FellIn - BeforeAFall);
            // A query would make garbage in every frame.
            for (var i = 0; i < others.Count && !isMet; i++)
            {
                isMet = others[i] is { IsDead: false, IsLord: false, Ctrl: { } unit }
                    && Vector3.Distance(unit.Transform.Position, lord.Ctrl!.Transform.Position) < Meeting;
            }
            return isMet;
        }

        void Include(PvpActionController unit)
        {
            // Whoever is in the light is seen where a cast takes him.
            var place = camera.InWholePicture(isMoment ? unit.Transform.Position : unit.Stance).AsVector2();
            var beside = unit.Player.IsLord ? BesideALord : Beside;
            (least, most) = (Vector2.Min(least, place - new Vector2(beside, Below)), Vector2.Max(most, place + new Vector2(beside, Above)));
        }
    }

    private static (float Zoom, Vector2 Middle) Around(Vector2 least, Vector2 most, float nearest)
    {
        var size = most - least;
        var zoom = Math.Clamp(MathF.Min(Screen.Width / size.X, (Screen.Height - PlatesHeight) / size.Y), 1, nearest);
        return (zoom, (least + most) / 2 + new Vector2(0, PlatesHeight / 2 / zoom));
    }
}
