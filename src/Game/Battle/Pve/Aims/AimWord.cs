namespace Sixways.Game.Battle;

/// <summary>Says above the pointer that a release would do nothing, would have to wait for somebody, or helps friends.</summary>
internal sealed class AimWord
{
    public const string NobodyThere = "aim_nobody_there", TooFar = "aim_too_far", OutOfReach = "aim_out_of_reach",
        NobodyYet = "aim_nobody_yet", SomebodyComes = "aim_somebody_comes", Shielded = "aim_shielded",
        HelpsAll = "aim_helps_all", ForAFriend = "aim_for_a_friend",
        CrossesField = "aim_crosses_field";

    private const float AbovePointer = 46;

    private ContentWnd? sign;
    private string? said;

    /// <param name="key">Null for nothing.</param>
    public void Show(string? key)
    {
        if (key != said)
        {
            sign?.Object.Destroy();
            (sign, said) = (key is null ? null : FieldSign.Create(key), key);
        }
        if (sign is not null)
            FieldSign.Put(sign, Interface.ToWorld(Pointer.Position) + new Vector2(0, AbovePointer));
    }
}
