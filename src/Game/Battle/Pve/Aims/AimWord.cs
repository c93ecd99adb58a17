namespace Sixways.Game.Battle;

/// <summary>Says above the pointer that nobody would be hit there.</summary>
internal sealed class AimWord
{
    public const string NobodyThere = "aim_nobody_there";

    private const float AbovePointer = 46;

    /// <summary>Where all of it is still in the picture.</summary>
    private static readonly Vector2 Farthest = new(530, 330);

    private ContentWnd? sign;

    public void Show(bool isOn)
    {
        if (!isOn)
        {
            sign?.Object.Destroy();
            sign = null;
            return;
        }
        if (sign is null)
        {
            sign = PveResources.Load(ConstantPrefab.ContentWnd)!.Create(BattleManager.Instance.HpParent).Get<ContentWnd>()!;
            sign.Init(LanguageTool.GetText(NobodyThere));
        }
        var place = Interface.ToWorld(Pointer.Position) + new Vector2(0, AbovePointer);
        sign.Transform.LocalPosition = new(Vector2.Clamp(place, -Farthest, Farthest), 0);
    }
}
