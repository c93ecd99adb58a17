namespace Sixways.Game.Battle;

/// <summary>The bar over a unit: health in the colour of its camp, with the last loss still to be seen, and its rage below.</summary>
public sealed class PvpHpBar : Component
{
    public const string Path = "GUI/PvpBattle/PvpHpBar";

    private const float TrailASecond = 0.8f, LordScale = 1.7f, HeroScale = 1.2f, ReadyPulse = 7;

    /// <summary>With the signs beside it.</summary>
    private const float HalfWidth = 44;

    private const float LeavingPace = 3;

    /// <summary>Whoever has less than this share left may fall with the next blow, and his bar throbs.</summary>
    private const float NearlyBeaten = 0.25f, Throb = 11;

    private static readonly Colour Attacker = Colour.Bytes(72, 168, 255), Defender = Colour.Bytes(255, 92, 72);
    private static readonly Colour Gathering = Colour.Bytes(255, 190, 40), Ready = Colour.Bytes(255, 250, 170);

    private PvpActionController? unit;
    private float left, shown;
    private bool isReady;

    public Sprite health { get; set; } = null!;

    /// <summary>The health that was there a moment ago.</summary>
    public Sprite trail { get; set; } = null!;

    public Sprite anger { get; set; } = null!;

    /// <summary>Something helps the unit.</summary>
    public SceneObject boon { get; set; } = null!;

    /// <summary>Something harms or holds it.</summary>
    public SceneObject bane { get; set; } = null!;

    /// <summary>The health in figures, for whoever edits skills.</summary>
    public Label hpValueLab { get; set; } = null!;

    public static Colour ColourOf(PvpActionPlayer player) => player.IsAttacker ? Attacker : Defender;

    public static PvpHpBar Create(PvpActionController unit)
    {
        var bar = Overlay.Take<PvpHpBar>(Path);
        bar.unit = unit;
        (bar.health.Colour, bar.shown) = (ColourOf(unit.Player), 1);
        bar.Transform.LocalScale = new(unit.Player.IsLord ? LordScale : HeroScale);
        bar.anger.Object.Active = !unit.Player.IsLord;
        bar.hpValueLab.Object.Active = SVSceneManager.GetInstance().GetCurrentScene().GetSceneType() == SVSceneType.BattleEditorScene;
        bar.Object.Active = true;
        bar.MarkBuffs(false, false);
        return bar;
    }

    public void Refresh()
    {
        if (unit is null)
            return;
        (left, isReady) = (unit.Player.CurHp / unit.Player.MaxHp, unit.Player.AngerShare >= 1);
        Stretch(health, left);
        Stretch(anger, unit.Player.AngerShare);
        anger.Colour = isReady ? Ready : Gathering;
        if (hpValueLab.Object.Active)
            hpValueLab.Text = $"{unit.Player.CurHp:0}/{unit.Player.MaxHp:0}";
    }

    public void MarkBuffs(bool isHelped, bool isHarmed) => (boon.Active, bane.Active) = (isHelped, isHarmed);

    public void Release()
    {
        if (unit is null)
            return;
        unit = null;
        Overlay.Return(Path, Object);
    }

    protected override void OnLateFrame()
    {
        if (unit is null)
            return;
        var feet = unit.Transform.Position;
        Transform.LocalPosition = Whole(MapManger.PlaceAbove(feet, unit.Overhead - feet));
        shown = shown > left ? MathF.Max(left, shown - TrailASecond * Clock.Step) : left;
        Stretch(trail, shown);
        health.Alpha = left < NearlyBeaten ? 0.65f + 0.35f * MathF.Sin((float)Clock.Game * Throb) : 1;
        if (isReady)
            anger.Alpha = 0.7f + 0.3f * MathF.Sin((float)Clock.Game * ReadyPulse);
    }

    /// <summary>Where all of it is seen for as long as its unit stands on the screen. It leaves with him, and faster.</summary>
    private Vector3 Whole(Vector3 place)
    {
        var edge = Screen.Size.X / 2;
        var room = edge - HalfWidth * Transform.LocalScale.X + MathF.Max(0, MathF.Abs(place.X) - edge) * LeavingPace;
        return place with { X = Math.Clamp(place.X, -room, room) };
    }

    /// <summary>Unlike another fill, another scale paints nothing anew, and dozens of bars change in every frame.</summary>
    private static void Stretch(Sprite bar, float share) => bar.Transform.LocalScale = new(share, 1, 1);
}
