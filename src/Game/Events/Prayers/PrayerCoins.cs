/*
 * Plays the throw of coins that precedes a prayer's request. Throw launches the coins one after
 * another, the last to land calls Answer, and Answer lights the target and runs the caller's
 * action. AreFlying is true from the throw until then, and callers check it before they throw
 * again.
 */
namespace Sixways.Game.Events;

/// <summary>Coins fly from the buttons to whoever is prayed to, and a light answers.</summary>
public sealed class PrayerCoins : Component
{
    private const float FlySeconds = .55f, Pause = .08f, Arc = 130, LightSeconds = 1.2f, Start = -300;

    private SceneObject[] coins = [];
    private SceneObject light = null!;

    public bool AreFlying { get; private set; }

    /// <param name="height">Where they arrive, above the middle.</param>
    /// <param name="arrived">Follows the last coin.</param>
    public void Throw(float height, int count, Action arrived)
    {
        AreFlying = true;
        // A price above the number of coin objects shows just those there are; with 10 objects, a
        // price of 50 throws 10.
        var thrown = Math.Min(count, coins.Length);
        foreach (var (place, coin) in coins.Take(thrown).Index())
        {
            coin.Transform.LocalPosition = new(0, Start, 0);
            coin.Active = true;
            Motion.Jump(coin, new(0, height, 0), FlySeconds, Arc).After(place * Pause).Then(() =>
            {
                coin.Active = false;
                if (place == thrown - 1)
                    Answer(height, arrived);
            });
        }
        AudioManager.Instance.PlaySound(thrown > 1 ? "coins_many" : "coins");
    }

    private void Answer(float height, Action arrived)
    {
        AreFlying = false;
        AudioManager.Instance.PlaySound("lot_good");
        light.Transform.LocalPosition = new(0, height, 0);
        light.Active = true;
        // A Dim left from an earlier throw would cut this light short: with arrivals .8 seconds
        // apart, after .4 seconds instead of 1.2.
        Cancel(Dim);
        After(LightSeconds, Dim);
        arrived();
    }

    private void Dim() => light.Active = false;
}
