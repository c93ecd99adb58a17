namespace Sixways.Game.Social;

/// <summary>The faces that one can write into a line.</summary>
public sealed class PhizPicker : Component
{
    private Tip ground = null!;
    private Grid grid = null!;
    private IconButton pattern = null!;

    public Field Line { get; set; } = null!;

    /// <summary>So much of what stands behind them they hide; nothing while they are put away.</summary>
    public int Covers => Object.Active ? ground.Height : 0;

    // The faces are made when they are first looked at.
    protected override void OnStarted()
    {
        foreach (var face in ChatManager.Instance.GetPhizList())
        {
            var button = pattern.Object.Copy(grid.Object).Get<IconButton>()!;
            (button.Icon, button.Object.Name, button.Object.Active) = (face.Icon, face.Id.ToString(), true);
            button.SetClick(() => Write($"[{face.Id}]"));
        }
        grid.Arrange();
    }

    /// <summary>Half a face would be mere signs.</summary>
    private void Write(string face)
    {
        if (TypedText.Width(Line.Value + face) <= Line.MostWidth)
            Line.Input.Insert(face);
    }
}
