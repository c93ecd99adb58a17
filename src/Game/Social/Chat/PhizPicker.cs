namespace Sixways.Game.Social;

/// <summary>The faces that one can write into a line.</summary>
public sealed class PhizPicker : Component
{
    private Grid grid = null!;
    private IconButton pattern = null!;

    /// <summary>Gets the number of the face.</summary>
    public event Action<int>? Chosen;

    // The faces are made when they are first looked at.
    protected override void OnStarted()
    {
        foreach (var face in ChatManager.Instance.GetPhizList())
        {
            var button = pattern.Object.Copy(grid.Object).Get<IconButton>()!;
            (button.Icon, button.Object.Name, button.Object.Active) = (face.Icon, face.Id.ToString(), true);
            button.SetClick(() => Chosen.Call(face.Id));
        }
        grid.Arrange();
    }
}
