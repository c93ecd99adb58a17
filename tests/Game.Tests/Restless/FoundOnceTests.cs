namespace Sixways.Game.Tests.Restless;

/// <summary>What wanderers have found, where a short script is the smallest test that shows it.</summary>
public sealed class FoundOnceTests
{
    [Theory]
    [InlineData("a blessing is kept in the frame in which another one has been bought", """
        console tower 3
        open 27
        quick MagicTowerAttrSelectPanel/DialogFrame/2/sureBtn
        answer MagicTowerAttrSelectPanel/DialogFrame/keepBtn
        """)]
    public void StaysMended(string what, string script)
    {
        var find = Find.Try(["grown 1", .. script.Split('\n')], isStrict: true);
        Assert.True(find == null, $"Again, {what}: {find}");
    }
}
