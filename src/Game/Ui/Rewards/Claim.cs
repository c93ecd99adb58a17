namespace Sixways.Game.Ui;

/// <summary>A reward that stands ready.</summary>
/// <param name="Id">Tells it from all others of its page.</param>
/// <param name="Send">Sends what its own press sends.</param>
public sealed record Claim(object Id, Action Send);

/// <summary>
/// A screen or a page of one on which several rewards can stand ready at once. While they do, <see cref="ClaimAll"/> stands beside its
/// title.
/// <code>public IEnumerable&lt;Claim&gt; Claims => chests.Claims;</code>
/// </summary>
public interface IHasClaims
{
    /// <summary>What could be claimed now, on all its tabs: nothing that costs, that takes a key or that is to be chosen.</summary>
    IEnumerable<Claim> Claims { get; }
}
