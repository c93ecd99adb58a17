namespace Sixways.Game.Ui;

/// <summary>One line on a small sign as wide as it needs, such as stands above a hero in battle.</summary>
public sealed class ContentWnd : CaptionedBlock
{
    private const int SignHeight = 34, SideRoom = 14;

    public void Init(string str) => Text = str;

    protected override void Compose()
    {
        var ground = Cover("ground", "ground_tip");
        ground.Size = new(Write("caption", Text, Lettering.Strong(16), 0, 0).Width + 2 * SideRoom, SignHeight);
    }
}
