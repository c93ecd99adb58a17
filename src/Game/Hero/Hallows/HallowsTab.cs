namespace Sixways.Game.Hero;

/// <summary>One of the six lights in the cave. A hallow that sleeps is grey.</summary>
public sealed class HallowsTab : Widget
{
    private Sprite sIcon = null!;
    private Label nameLab = null!;
    private RedDot redObj = null!;
    private Burst halo = null!;

    public event Action<int>? Chosen;

    public int Camp { get; private set; }

    public void Init(HolyDeviceEntity hallow, bool isAwake, bool isChosen, bool isRed)
    {
        (Camp, nameLab.Text) = (hallow.Camp, LanguageTool.GetText(hallow.Name));
        (sIcon.SpriteName, sIcon.Grey) = ($"SQ_but_{hallow.Camp}", !isAwake);
        (halo.Object.Active, redObj.Object.Active) = (isChosen, isRed);
    }

    private void OnClick() => Chosen.Call(Camp);
}
