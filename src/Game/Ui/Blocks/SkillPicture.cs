/*
 * Composes a skill's sprite from its properties, adding padlock, selection frame and caption only
 * where they apply.
 */
namespace Sixways.Game.Ui;

/// <summary>A skill in its octagon, with its level or what unlocks it below.</summary>
public sealed class SkillPicture : CaptionedBlock
{
    public SkillPicture() => Size = new(84);

    [SpriteName]
    public string Picture { get; set => Set(ref field, value); } = "";

    public bool Locked { get; set => Set(ref field, value); }

    public bool Selected { get; set => Set(ref field, value); }

    protected override void Compose()
    {
        Cover("picture", Picture, Locked);
        // At the default side of 84 the padlock, about 29 wide, reaches 39.5 of the 42 from middle
        // to edge.
        if (Locked)
            DrawSquare("lock", "sign_lock", Width * .3f, -Height * .3f, Height * .34f);
        if (Selected)
            Cover("selected", "selected");
        // Stands 16 below the box's foot, so a layout must leave room there.
        if (Text != "")
            Write("caption", Text, Lettering.Count(16).In(Locked ? Palette.Mist : Palette.Ivory), 0, Bottom - 16, Width + 16);
    }
}
