namespace Sixways.Game.Battle;

/// <summary>The player or the wave that fights for a camp at the moment, with how many of the camp are left.</summary>
public sealed class PvpCampPlate : Component
{
    private const float TrailASecond = 0.25f, FallenAlpha = 0.45f;
    private const float FallSize = 2, HeadSize = 1.4f, MarkSeconds = .45f;
    private const int FaceSide = 34, FacesWidth = 206;

    private readonly List<(PvpActionPlayer Hero, Sprite Face)> faces = [];
    private Colour ofHeroes;
    private bool isLordAlone;

    private PlayerHeadCtrl head = null!;
    private Label nameLab = null!, sword = null!;
    private Badge left = null!;
    private SceneObject power = null!;
    private Sprite health = null!, trail = null!, lordHealth = null!;
    private SceneObject lordRow = null!;
    private Grid heroes = null!;

    public void Show(PvpTeamFace face, int teamsLeft)
    {
        face.Draw(head);
        (nameLab.Text, sword.Text, power.Active) = (face.Name, face.Line, face.HasPower);
        left.Text = teamsLeft > 1 ? $"x{teamsLeft}" : "";
        (health.Colour, isLordAlone) = (ofHeroes, false);
    }

    /// <summary>Who is on the field now, the fallen grey. Strays, who come one by one, are not worth a face.</summary>
    public void ShowHeroes(PvpActionCamp camp)
    {
        faces.ForEach(shown => shown.Face.Object.DestroyNow());
        faces.Clear();
        foreach (var player in camp.Players.Where(player => player is { IsLord: false, Player.CampHeroInfo: not null }))
        {
            var face = SceneObject.Create("face", heroes.Object).Add<Sprite>();
            (face.SpriteName, face.Size) = (GameUtil.GetHeroIcon(player.Player.ID), new(FaceSide));
            faces.Add((player, face));
        }
        heroes.CellWidth = MathF.Min(FaceSide, (float)(FacesWidth - FaceSide) / Math.Max(1, faces.Count - 1));
        heroes.Arrange();
    }

    /// <summary>
    /// Who has fallen, and how much of the health of all heroes is left, and of their lord's, whose fall decides. After the last hero his
    /// has the large bar.
    /// </summary>
    public void ShowHealth(PvpActionCamp camp)
    {
        foreach (var (hero, face) in faces)
        {
            if (hero.IsDead && !face.Grey)
                MarkFall(face);
        }
        var lord = faces.Count > 0 ? camp.LoneLord : null;
        if (lord is not null && !isLordAlone)
            TurnToTheLord();
        lordRow.Active = lord is null && camp.Lord is not null;
        lordHealth.Fill = camp.Lord is { } behind ? behind.CurHp / behind.MaxHp : 0;
        var share = lord is null ? camp.Health : lord.CurHp / lord.MaxHp;
        health.Fill = share;
        trail.Fill = trail.Fill > share ? MathF.Max(share, trail.Fill - TrailASecond * Clock.Step) : share;
    }

    protected override void OnCreated() => ofHeroes = health.Colour;

    private void TurnToTheLord()
    {
        (isLordAlone, health.Colour, left.Text) = (true, Palette.Honey, LanguageTool.GetText("suzerain"));
        Shrink(head.Object, HeadSize);
    }

    /// <summary>In the crowd on the field a fall is easily missed.</summary>
    private static void MarkFall(Sprite face)
    {
        (face.Grey, face.Alpha) = (true, FallenAlpha);
        Shrink(face.Object, FallSize);
    }

    /// <summary>From so many times its size to its own.</summary>
    private static void Shrink(SceneObject marked, float size)
    {
        marked.Transform.LocalScale = new(size, size, 1);
        Motion.Scale(marked, Vector3.One, MarkSeconds);
    }
}
