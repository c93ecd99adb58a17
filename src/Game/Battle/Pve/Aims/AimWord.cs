namespace Sixways.Game.Battle;

/// <summary>Says above the pointer that nobody would be hit there.</summary>
internal sealed class AimWord
{
    public const string NobodyThere = "aim_nobody_there";

    private const float AbovePointer = 46;

    private ContentWnd? sign;

    public void Show(bool isOn)
    {
        if (!isOn)
        {
            sign?.Object.Destroy();
            sign = null;
            return;
        }
        sign ??= FieldSign.Create(NobodyThere);
        FieldSign.Put(sign, Interface.ToWorld(Pointer.Position) + new Vector2(0, AbovePointer));
    }
}
