namespace Sixways.Game.Hero;

/// <summary>One of the six lights in the cave. A hallow that sleeps is grey.</summary>
public sealed class HallowsTab : Widget
{
    private Sprite sIcon = null!;
    private RedDot redObj = null!;
    private Burst halo = null!;

    public event Action<int>? Chosen;

    public int Camp { get; private set; }

    public void Init(int camp, bool isAwake, bool isChosen, bool isRed)
    {
        Camp = camp;
        (sIcon.SpriteName, sIcon.Grey) = ($"SQ_but_{camp}", !isAwake);
        (halo.Object.Active, redObj.Object.Active) = (isChosen, isRed);
    }

    private void OnClick() => Chosen.Call(Camp);
}
