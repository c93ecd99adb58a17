/*
 * Draws one battle as a plate on the map and reports a click on it. ChaosStoryPanel calls Init at
 * each redraw, which sets anew all that depends on the battle's state, so an item may be given
 * another battle at any time.
 */
namespace Sixways.Game.Trials;

/// <summary>A battle of the chaotic realm on its island.</summary>
public sealed class ChaosStoryWaveItem : Component
{
    private const int PlateWidth = 118, LockedPlateWidth = 48, NumberAt = -38;

    private Card plate = null!;
    private Sprite icon = null!;
    private Label nameLab = null!;
    private Stars stars = null!;
    private Action? callBack;

    private static ChaosStoryManager Chaos => ChaosStoryManager.Instance;

    public void Init(ChaoticRealmWaveEntity wave, bool isChosen, Action<ChaoticRealmWaveEntity> chosen)
    {
        var (won, isOpen) = (Chaos.StarsOf(wave), Chaos.IsReached(wave));
        // A battle that is not reached gets no callback, which is how OnClick comes to do nothing
        // for it.
        callBack = isOpen ? () => chosen(wave) : null;
        icon.SpriteName = won > 0 ? "story_sign" : isOpen ? "story_sign_empty" : "sign_lock";
        (plate.Chosen, plate.Width) = (isChosen, isOpen ? PlateWidth : LockedPlateWidth);
        nameLab.Transform.LocalPosition = new(isOpen ? NumberAt : 0, 0, 0);
        (nameLab.Text, nameLab.Colour) = ($"{wave.Id}", isOpen ? Palette.Ivory : Palette.Mist);
        (stars.Object.Active, stars.Lit) = (isOpen, won);
    }

    private void OnClick() => callBack?.Invoke();
}
