namespace Sixways.Game.Story;

/// <summary>Bends a list that scrolls sideways: the further an item is from the middle, the higher it sits and the smaller it is.</summary>
public sealed class SelectStoryItem : Component
{
    /// <summary>An item this far from the middle has shrunk by <see cref="scaleFloat"/>: half the screen's height.</summary>
    private const float Reach = 360;

    public float yFloat = 0.2f, scaleFloat = 0.05f;
    public ScrollView mScroll = null!;
    public SceneObject[] items = [];

    protected override void OnStarted()
    {
        mScroll.Panel.ClipMoved += _ => Bend();
        Bend();
    }

    private void Bend()
    {
        var middle = mScroll.Transform.ToWorld(new(mScroll.Panel.LocalRect.Centre, 0)).X;
        foreach (var item in items.Select(item => item.Transform))
        {
            var distance = Math.Abs(item.Position.X - middle);
            item.Position = item.Position with { Y = distance * yFloat };
            item.LocalScale = new(1 - distance / Reach * scaleFloat);
        }
    }
}
